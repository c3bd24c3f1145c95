/*
 * Turns command-line arguments into an Options value with the help of one table, which also
 * supplies the help text. ReadOptions splits off each name, looks up its table row with Find,
 * settles where the value comes from and calls the row's reader, which parses the value and stores
 * it. Wrong input ends in an OptionError: the readers word the complaint without the option's
 * name, and ReadOptions puts the name in front. Rules that involve several options or a default
 * wait until all arguments are read.
 */
#include "app/options.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <climits>

#include "engine/device/files.h"
#include "engine/device/save_folder.h"

namespace app {
namespace {

using engine::WindowMode;

/// Reads a number from 0 to `most`.
template <class Number>
Number ReadNumber(const std::string& text, const char* wanted, Number most = Number(1e18)) {
  Number number{};
  // from_chars skips no spaces and accepts no leading plus, and for an unsigned type no minus
  // either. Requiring `end` to be the end of the text also rejects trailing characters, such as in
  // "3x". Empty text gives an error.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool isNumber = error == std::errc() && end == text.data() + text.size();
  // Written as a negated range so that a NaN, which from_chars can read into a double, fails as
  // well: each comparison with it is false.
  if (!isNumber || !(number >= 0 && number <= most))
    throw OptionError(fmt::format("should be {}, not '{}'", wanted, text));
  return number;
}
// Reads into 64 bits with INT_MAX as the limit, so the cast can't change the number. For example,
// 3000000000 is refused instead of turning negative.
int ReadCount(const std::string& text, const char* wanted) {
  return static_cast<int>(ReadNumber<uint64_t>(text, wanted, INT_MAX));
}

void SetWindow(Options& options, WindowMode mode) {
  // Screen is the default and stands for "not chosen yet". Repeating the same mode is accepted;
  // only two different modes clash.
  if (options.window != WindowMode::Screen && options.window != mode)
    throw OptionError("can't be combined: choose --offscreen or --headless");
  options.window = mode;
}

Shot ReadShot(const std::string& text) {
  const size_t colon = text.find(':');
  // The 6 stands for the colon, at least one character of file name and ".png". "2:a.png" has its
  // colon at 1 and 7 characters, so it just passes; "2:.png" has 6 and fails.
  if (colon == std::string::npos || !text.ends_with(".png") || text.size() < colon + 6)
    throw OptionError(fmt::format("should be SECOND:FILE.png, not '{}'", text));
  return {ReadNumber<double>(text.substr(0, colon), "a number of seconds before the colon"),
          text.substr(colon + 1)};
}

/// Adds a screenshot to the list, which is sorted by time.
void AddShot(std::vector<Shot>& shots, Shot shot) {
  // upper_bound finds the position after shots of the same second, so these stay in the order in
  // which they were added.
  const auto next = std::ranges::upper_bound(shots, shot.second, {}, &Shot::second);
  shots.insert(next, std::move(shot));
}

Fetch ReadFetch(const std::string& text) {
  // For "road:3:2", `first` is 4 and `second` is 6. Without any colon, `first + 1` wraps around to
  // 0, which is harmless because the next check throws.
  const size_t first = text.find(':'), second = text.find(':', first + 1);
  if (first == std::string::npos || first == 0)
    throw OptionError(
        fmt::format("should be ADDRESS:SECONDS or ADDRESS:SECONDS:FAILURES, not '{}'", text));
  // Without a second colon, `second` is npos and the length becomes huge; substr then stops at the
  // end of the text. "road:3" thus gives 3 seconds, and `breaks` keeps its 0.
  const auto seconds = ReadNumber<double>(text.substr(first + 1, second - first - 1),
                                          "a number of seconds after the colon");
  Fetch fetch{.address = text.substr(0, first), .seconds = static_cast<float>(seconds)};
  if (second != std::string::npos)
    fetch.breaks = ReadCount(text.substr(second + 1), "a number of failures at the end");
  return fetch;
}

engine::Quality ReadQuality(const std::string& text) {
  if (text == "full") return engine::Quality::FullAndSmooth();
  if (text == "lightest") return engine::Quality::Lightest();
  throw OptionError(fmt::format("should be full or lightest, not '{}'", text));
}

struct Option {
  const char* name;
  // What the help text shows for an option's value, such as the "N" of "--seed=N". Null if the
  // option has no value.
  const char* value;
  const char* meaning;
  // Gets an empty string if the option has no value. May throw an OptionError whose text continues
  // a sentence that starts with the option's name.
  void (*read)(Options& options, const std::string& value);
};

using Text = const std::string&;
// The order here is the order in the help text. Repeating an option that simply assigns its field
// replaces the earlier value, while --shot and --fetch collect theirs.
constexpr Option All[] = {
    {"--offscreen", nullptr, "draw into memory instead of a window",
     [](Options& o, Text) { SetWindow(o, WindowMode::Offscreen); }},
    {"--headless", nullptr, "draw nothing and run as fast as possible",
     [](Options& o, Text) { SetWindow(o, WindowMode::Headless); }},
    {"--level", "N", "start a race on this level; the first is 0",
     [](Options& o, Text value) { o.level = ReadCount(value, "a level, 0 or more"); }},
    {"--trial", "NAME", "start a race on a test level from assets/levels/trials; nothing is saved",
     [](Options& o, Text value) { o.trial = value; }},
    {"--scene", "NAME", "start with this scene; ClassicSplash is the classic game",
     [](Options& o, Text value) { o.scene = value; }},
    {"--seed", "N", "seed for random numbers, to repeat a game",
     [](Options& o, Text value) { o.seed = ReadNumber<uint64_t>(value, "a whole number"); }},
    {"--seconds", "S", "stop after S seconds of game time",
     [](Options& o, Text value) { o.seconds = ReadNumber<double>(value, "a number of seconds"); }},
    {"--pilot", nullptr, "let the computer play", [](Options& o, Text) { o.hasPilot = true; }},
    {"--curious", nullptr, "let the computer play and press any button it sees",
     [](Options& o, Text) { o.hasPilot = o.isCurious = true; }},
    {"--shot", "S:FILE.png", "save a picture of the screen at second S; may be repeated",
     [](Options& o, Text value) { AddShot(o.shots, ReadShot(value)); }},
    {"--sound", "FILE.wav", "save the sound to a file instead of playing it",
     [](Options& o, Text value) { o.sound = value; }},
    {"--quality", "STEP", "graphics: full or lightest; by default, the game chooses",
     [](Options& o, Text value) { o.quality = ReadQuality(value); }},
    {"--data", "DIR", "save progress in this folder",
     [](Options& o, Text value) { o.data = value; }},
    {"--report", "FILE.json", "write a report of the game to this file",
     [](Options& o, Text value) {
       // Checked while reading the options, so the mistake is reported before any report is
       // written.
       if (engine::SaveFolder::IsSave(value))
         throw OptionError(fmt::format("would overwrite the saved game {}", value));
       o.report = value;
     }},
    {"--keep-lines", "FILE.json",
     "add the path of each won race to this file; rivals ride the paths in "
     "LevelPlayerPathStaticData.json",
     [](Options& o, Text value) { o.lines = value; }},
    {"--assets", "DIR",
     "read models, sounds and data from this folder; if they have mistakes, the game won't start",
     [](Options& o, Text value) { o.assets = value; }},
    {"--remote-values", "FILE.json", "use these values as if the publisher had set them remotely",
     [](Options& o, Text value) { o.remoteValues = value; }},
    {"--fetch", "ADDRESS:S[:N]",
     "download this road or bike first, which takes S seconds and fails N times; may be "
     "repeated",
     [](Options& o, Text value) { o.fetches.push_back(ReadFetch(value)); }},
    {"--no-network", nullptr, "run as if offline", [](Options& o, Text) { o.hasNetwork = false; }},
    {"--debug", nullptr,
     "print what happens and allow debug keys: F1 slow, F2 fast, S brake, B push, J 900 m ahead, "
     "K crash, C next camera, T fewer cars, Y faster cars, L trailer, I knock rivals down, V drive "
     "the car ahead, F5 and F6 save and load the rider's pose",
     [](Options& o, Text) { o.isDebugMode = true; }},
    {"--help", nullptr, "show this help", [](Options& o, Text) { o.wantsHelp = true; }},
};

const Option& Find(const std::string& name) {
  for (const Option& option : All)
    if (name == option.name) return option;
  throw OptionError(fmt::format("there is no option '{}'", name));
}

}  // namespace

Options ReadOptions(std::span<const std::string> arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    // Splits at the first equals sign, so a value may itself contain more of them.
    const size_t equals = arguments[i].find('=');  // supports both --level=3 and --level 3
    const bool isJoined = equals != std::string::npos;
    const Option& option = Find(arguments[i].substr(0, equals));
    std::string value = isJoined ? arguments[i].substr(equals + 1) : "";
    // Moving `i` on consumes the next argument, so the loop doesn't take it for an option.
    if (option.value && !isJoined && i + 1 < arguments.size()) value = arguments[++i];
    // Catches a missing value, an empty one as in "--level=", and a following option: "--level
    // --pilot" complains about --level instead of using "--pilot" as its value.
    if (option.value && (value.empty() || value.starts_with("--")))
      throw OptionError(fmt::format("{} needs {} after it", option.name, option.value));
    if (!option.value && isJoined) throw OptionError(fmt::format("{} takes no value", option.name));
    try {
      option.read(options, value);
    } catch (const OptionError& error) {
      // Joins name and complaint, for example "--level should be a level, 0 or more, not 'x'".
      throw OptionError(fmt::format("{} {}", option.name, error.what()));
    }
  }
  // Has to follow the loop, because the two options may come in either order.
  if (!options.shots.empty() && options.window == WindowMode::Headless)
    throw OptionError("--shot doesn't work with --headless: use --offscreen");
  // Empty means that --data was not given, since an empty value is refused above.
  if (options.data.empty()) options.data = engine::DefaultDataFolder();
  return options;
}

std::string OptionHelp() {
  std::string help;
  // The name column is 25 wide, which "--remote-values FILE.json" fills exactly. A longer entry
  // would push its meaning out of line.
  for (const Option& option : All)
    help += fmt::format("  {:<25} {}\n",
                        fmt::format("{} {}", option.name, option.value ? option.value : ""),
                        option.meaning);
  return help;
}

}  // namespace app
