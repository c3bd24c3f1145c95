#include "app/options.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/device/files.h"
#include "engine/device/save_folder.h"

namespace app {
namespace {

using engine::WindowMode;

template <class Number>
Number ReadNumber(const std::string& text, const char* wanted) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool isWhole = error == std::errc() && end == text.data() + text.size();
  if (!isWhole || number < 0 || !(number < 1e18))
    throw OptionError(fmt::format("should be {} but is '{}'", wanted, text));
  return number;
}

void SetWindow(Options& options, WindowMode mode) {
  if (options.window != WindowMode::Screen && options.window != mode)
    throw OptionError("cannot stand beside the other way to run without a screen");
  options.window = mode;
}

Shot ReadShot(const std::string& text) {
  const size_t colon = text.find(':');
  if (colon == std::string::npos || !text.ends_with(".png") || text.size() < colon + 6)
    throw OptionError(fmt::format("should be SECOND:FILE.png but is '{}'", text));
  return {ReadNumber<double>(text.substr(0, colon), "a number of seconds before the colon"),
          text.substr(colon + 1)};
}

Fetch ReadFetch(const std::string& text) {
  const size_t first = text.find(':'), second = text.find(':', first + 1);
  if (first == std::string::npos || first == 0)
    throw OptionError(
        fmt::format("should be ADDRESS:SECONDS or ADDRESS:SECONDS:BREAKS but is '{}'", text));
  Fetch fetch{.address = text.substr(0, first),
              .seconds = ReadNumber<float>(text.substr(first + 1, second - first - 1),
                                           "a number of seconds after the colon")};
  if (second != std::string::npos)
    fetch.breaks = ReadNumber<int>(text.substr(second + 1), "a number of tries at the end");
  return fetch;
}

engine::Quality ReadQuality(const std::string& text) {
  if (text == "full") return engine::Quality::FullAndSmooth();
  if (text == "lightest") return engine::Quality::Lightest();
  throw OptionError(fmt::format("should be full or lightest but is '{}'", text));
}

struct Option {
  const char* name;
  const char* value;  // name of the value in the help text; null for a switch without a value
  const char* meaning;
  void (*read)(Options& options, const std::string& value);
};

using Text = const std::string&;
constexpr Option All[] = {
    {"--offscreen", nullptr, "draw into memory instead of a window",
     [](Options& o, Text) { SetWindow(o, WindowMode::Offscreen); }},
    {"--headless", nullptr, "do not draw at all, run as fast as it goes",
     [](Options& o, Text) { SetWindow(o, WindowMode::Headless); }},
    {"--level", "N", "race on this level at once; the first is 0",
     [](Options& o, Text value) { o.level = ReadNumber<int>(value, "a level, 0 or more"); }},
    {"--trial", "NAME",
     "race on a level that players do not meet: one of assets/levels/trials; nothing is saved",
     [](Options& o, Text value) { o.trial = value; }},
    {"--scene", "NAME", "open this scene first: ClassicSplash is the classic game",
     [](Options& o, Text value) { o.scene = value; }},
    {"--seed", "N", "make chance repeatable",
     [](Options& o, Text value) { o.seed = ReadNumber<uint64_t>(value, "a whole number"); }},
    {"--seconds", "S", "stop after so much game time",
     [](Options& o, Text value) { o.seconds = ReadNumber<double>(value, "a number of seconds"); }},
    {"--pilot", nullptr, "ride by itself", [](Options& o, Text) { o.hasPilot = true; }},
    {"--curious", nullptr, "ride by itself, and press any button on the way",
     [](Options& o, Text) { o.hasPilot = o.isCurious = true; }},
    {"--shot", "S:FILE.png", "save what is on screen at second S; may be repeated",
     [](Options& o, Text value) { o.shots.push_back(ReadShot(value)); }},
    {"--sound", "FILE.wav", "save all that would be heard, in game time, and play nothing",
     [](Options& o, Text value) { o.sound = value; }},
    {"--quality", "STEP", "how the picture is drawn: full or lightest; else what suits the machine",
     [](Options& o, Text value) { o.quality = ReadQuality(value); }},
    {"--data", "DIR", "where progress is kept", [](Options& o, Text value) { o.data = value; }},
    {"--report", "FILE.json", "write what happened",
     [](Options& o, Text value) {
       if (engine::SaveFolder::IsSave(value))
         throw OptionError(fmt::format("would replace the player's save {}", value));
       o.report = value;
     }},
    {"--keep-lines", "FILE.json",
     "add the line of each race that is won; rivals ride those of LevelPlayerPathStaticData.json",
     [](Options& o, Text value) { o.lines = value; }},
    {"--assets", "DIR",
     "take models, sounds and data from here; a mistake in levels, bikes or lists stops the start",
     [](Options& o, Text value) { o.assets = value; }},
    {"--remote-values", "FILE.json", "try values that the publisher would set from afar",
     [](Options& o, Text value) { o.remoteValues = value; }},
    {"--fetch", "ADDRESS:S[:N]",
     "this road or bike has to be downloaded, which takes S seconds and fails N times; may be "
     "repeated",
     [](Options& o, Text value) { o.fetches.push_back(ReadFetch(value)); }},
    {"--no-network", nullptr, "behave as if there were no network",
     [](Options& o, Text) { o.hasNetwork = false; }},
    {"--debug", nullptr,
     "say what happens; keys: F1 slow, F2 fast, S brake, B push, J 900 m ahead, K crash, T fewer "
     "cars, Y faster ones, L trailer, I rivals fall, V drive the car ahead, F5 and F6 write "
     "and read how the rider sits",
     [](Options& o, Text) { o.isDebugMode = true; }},
    {"--help", nullptr, "show this", [](Options& o, Text) { o.wantsHelp = true; }},
};

const Option& Find(const std::string& name) {
  for (const Option& option : All)
    if (name == option.name) return option;
  throw OptionError(fmt::format("there is no option '{}'; --help lists them all", name));
}

}  // namespace

Options ReadOptions(std::span<const std::string> arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const size_t equals = arguments[i].find('=');  // allows both --level=3 and --level 3
    const bool isJoined = equals != std::string::npos;
    const Option& option = Find(arguments[i].substr(0, equals));
    std::string value = isJoined ? arguments[i].substr(equals + 1) : "";
    if (option.value && !isJoined && i + 1 < arguments.size()) value = arguments[++i];
    if (option.value && (value.empty() || value.starts_with("--")))
      throw OptionError(fmt::format("{} needs {} after it", option.name, option.value));
    if (!option.value && isJoined) throw OptionError(fmt::format("{} takes no value", option.name));
    try {
      option.read(options, value);
    } catch (const OptionError& error) {
      throw OptionError(fmt::format("{} {}", option.name, error.what()));
    }
  }
  if (!options.shots.empty() && options.window == WindowMode::Headless)
    throw OptionError("--shot needs something drawn: use --offscreen instead of --headless");
  std::sort(options.shots.begin(), options.shots.end(),
            [](const Shot& a, const Shot& b) { return a.second < b.second; });
  if (options.data.empty()) options.data = engine::DefaultDataFolder();
  return options;
}

std::string OptionHelp() {
  std::string help;
  for (const Option& option : All)
    help += fmt::format("  {:<22} {}\n",
                        fmt::format("{} {}", option.name, option.value ? option.value : ""),
                        option.meaning);
  return help;
}

}  // namespace app
