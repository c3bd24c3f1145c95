// Makes mistakes in a copy of the game's data, one at a time, and shows which of them the game does
// not name:
//
//   build/tool_mistakes                 every field of every kind of file, some 6000 mistakes
//   build/tool_mistakes Levels/         only files with this text in their path
//   build/tool_mistakes Levels/ 10      only every tenth mistake in them
//   build/tool_mistakes Levels/ 10 2    the same with two processes at a time
//
// Each field is left out, misspelt, doubled, swapped, emptied, set to 0, -1, 1e9 or to a value of
// another type. The check of --assets should refuse the mistake and name the file. If it does not,
// the tool plays the part of the game that uses the file, and looks for crashes, endless loops and
// errors in the log. A mistake that nobody can mean, such as a misspelt name, counts as silent if
// nothing names it.
//
// out/mistakes.txt has a line for each mistake. The tool returns 1 if a mistake crashes, hangs or
// only logs an error, or if more than 1 in 100 are silent or reported without the file's name.
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <numeric>
#include <set>
#include <thread>

#include <fmt/format.h>

#include "../tests/support/folder.h"
#include "app/asset_check.h"
#include "app/game.h"
#include "app/pilot.h"
#include "data/odd_values.h"
#include "engine/content/json.h"
#include "engine/device/files.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/interface.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace fs = std::filesystem;
using engine::Json;

namespace {

struct Mistake {
  std::string file;   // path in assets/
  std::string field;  // place in the file, such as "Cars[0].Speed"
  std::string what;   // for example "is -1"
  bool isCertain;     // true if nobody can mean this
  std::string text;   // the file with the mistake
};

// --- making mistakes

/// Makes all mistakes in a set of files. Files of the same kind have the same fields. Each field is
/// spoilt only once.
class MistakeMaker {
 public:
  std::vector<Mistake> all;

  void Read(const std::string& file) {
    _files.emplace_back(file, engine::ParseJson(*engine::ReadWholeFile("assets/" + file), file));
    Learn(_files.back().second, "");
  }
  void MakeAll() {
    for (auto& [file, json] : _files) {
      _file = &file;
      _root = &json;
      Spoil(json, "", KindOf(file));
    }
  }

 private:
  /// Returns the folder of the file if all files there have the same fields, else the file.
  static std::string KindOf(const std::string& file) {
    static const std::set<std::string> mixed{"", "StaticData", "StaticData/Balance",
                                             "StaticData/Classic", "texts"};
    const std::string folder = fs::path(file).parent_path();
    return mixed.contains(folder) ? file : folder;
  }
  /// Returns the field's name without those before it.
  static std::string NameIn(const std::string& kind) {
    const std::string name = kind.substr(kind.rfind('.') + 1);
    return name.substr(0, name.find('['));
  }
  /// True for a language, in which headings and translated texts can be anything.
  bool IsTranslation() const { return _file->starts_with("texts/"); }
  /// True if the names in the file are free, such as those of icons. A few of them are enough.
  bool HasFreeNames() const { return IsTranslation() || _file->starts_with("interface/"); }

  /// Remembers which fields can be below 0. A field such as "Turn" can be so in all files.
  void Learn(const Json& value, const std::string& name) {
    if (value.IsArray())
      for (const Json& element : value.AsArray()) Learn(element, name);
    if (value.IsObject())
      for (const auto& [field, member] : value.AsObject()) Learn(member, field);
    if (value.IsNumber() && value.AsNumber() < 0) _signed.insert(name);
  }

  void Add(const std::string& field, std::string what, bool isCertain) {
    all.push_back({*_file, field, std::move(what), isCertain, _root->ToText(1)});
  }
  /// Replaces a value for one mistake.
  void Try(Json& value, Json wrong, const std::string& field, const char* what, bool isCertain) {
    if (value == wrong) return;
    std::swap(value, wrong);
    Add(field, what, isCertain);
    std::swap(value, wrong);
  }

  void Spoil(Json& value, const std::string& field, const std::string& kind) {
    const bool isNew = _spoilt.insert(kind).second;
    if (value.IsObject()) {
      Members(value, field, kind);
      if (isNew) Pairs(value, field);
    } else if (value.IsArray()) {
      if (isNew) List(value, field, kind);
      auto& list = value.AsArray();
      for (size_t i = 0; i < list.size(); ++i)
        Spoil(list[i], fmt::format("{}[{}]", field, i), kind + "[]");
    } else if (isNew && value.IsNumber()) {
      const bool isSeed = field.find("Seed") != std::string::npos;
      Try(value, 0, field, "is 0", false);
      Try(value, -1, field, "is -1", !isSeed && !_signed.contains(NameIn(kind)));
      Try(value, 1'000'000'000, field, "is 1e9", !isSeed);
    } else if (isNew && value.IsText()) {
      Try(value, "", field, "is empty", false);
      Try(value, "no_such_thing", field, "is unknown", !value.AsText().empty() && !IsTranslation());
    }
    if (isNew)
      Try(value, value.IsText() ? Json(999) : Json("seven"), field, "has a wrong type", true);
  }

  void Members(Json& object, const std::string& field, const std::string& kind) {
    constexpr size_t FreeNames = 3;
    for (size_t i = 0; i < object.AsObject().size() && !(HasFreeNames() && i >= FreeNames); ++i) {
      auto& members = object.AsObject();
      const std::string name = members[i].first, place = field.empty() ? name : field + "." + name;
      if (!_spoilt.contains(kind + "." + name)) {
        members[i].first += "x";
        Add(place, "is misspelt", !(IsTranslation() && field.empty()));
        members[i].first = name;
        // ToText would leave out a name that stands there twice, so the first one has a mark.
        constexpr std::string_view Mark = "@twice";
        members.emplace(members.begin() + static_cast<long>(i), name + std::string(Mark),
                        Json(members[i].second));
        Add(place, "stands there twice", true);
        std::string& text = all.back().text;
        text.erase(text.find(Mark), Mark.size());
        members.erase(members.begin() + static_cast<long>(i));
        Json::Object less = members;
        less.erase(less.begin() + static_cast<long>(i));
        Try(object, std::move(less), place, "is missing", false);
      }
      Spoil(object.AsObject()[i].second, place, kind + "." + name);
    }
  }

  /// Swaps the two ends of a range.
  void Pairs(Json& object, const std::string& field) {
    for (const auto& [low, high] : {std::pair("Min", "Max"),
                                    {"min", "max"},
                                    {"Start", "End"},
                                    {"StartHour", "EndHour"},
                                    {"x", "y"}}) {
      Json swapped = object;
      Json *const first = swapped.Find(low), *const second = swapped.Find(high);
      if (!first || !second || object.Find("z")) continue;
      std::swap(*first, *second);
      Try(object, swapped, field, "is swapped", true);
    }
  }

  void List(Json& list, const std::string& field, const std::string& kind) {
    const Json::Array& old = list.AsArray();
    if (old.empty()) return;
    Try(list, Json::Array(), field, "is empty", false);
    Json::Array changed = old;
    changed.insert(changed.begin(), old.front());
    Try(list, changed, field, "has an entry twice",
        old.front().IsObject() && !game::CanHaveEqualEntries(NameIn(kind)));
    changed = old;
    changed.pop_back();
    Try(list, changed, field, "has one entry too few", false);
    changed = old;
    std::swap(changed.front(), changed.back());
    Try(list, changed, field, "has swapped entries", false);
  }

  std::vector<std::pair<std::string, Json>> _files;
  const std::string* _file = nullptr;
  Json* _root = nullptr;
  std::set<std::string> _spoilt, _signed;
};

// --- playing

/// The part of the game that uses a file.
struct Part {
  std::optional<int> level = {};
  std::string trial = {}, scene = {};
};

/// Returns the first level in which the field has a value that begins with this text.
std::optional<int> FindLevel(const char* field, const std::string& begin) {
  for (const auto& file : fs::directory_iterator("assets/StaticData/Levels")) {
    const Json level = engine::ParseJson(*engine::ReadWholeFile(file.path()), "");
    const Json* const value = level.Find(field);
    if (value && value->AsText().starts_with(begin)) return level.At("ID").AsWhole();
  }
  return {};
}

Part PartOf(const Mistake& mistake) {
  constexpr int UsualLevel = 12;
  static const std::map<std::string, std::string> modes{
      {"Races", "/Race"},   {"Knockouts", "/RaceKnockout"}, {"Cyber", "/Cyber"},
      {"Heists", "/Heist"}, {"Endless", "/Endless"},        {"EndlessObjects", "/Endless"},
      {"Police", "/Heist"}, {"Campaign", "/Normal"}};
  const fs::path file = mistake.file;
  const std::string name = file.stem(), folder = file.parent_path();
  if (folder == "levels/trials") return {.trial = name};
  if (folder == "levels/decor") return {.level = FindLevel("Decor", name).value_or(UsualLevel)};
  if (folder == "levels/roads") {
    const auto level = FindLevel("SceneName", name);
    return {.level = level ? level : FindLevel("SceneName", name.substr(0, name.find('_')))};
  }
  if (folder == "StaticData/Levels")
    return {.level = engine::ParseJson(*engine::ReadWholeFile("assets/" + mistake.file), "")
                         .At("ID")
                         .AsWhole()};
  if (folder == "StaticData/Classic" || folder.empty()) {
    const auto mode = modes.find(name);
    return {.scene = "ClassicSplash" + (mode == modes.end() ? "" : mode->second)};
  }
  if (folder == "StaticData/Balance" || folder == "StaticData/TrafficAssets")
    return {.level = UsualLevel};
  return {};  // the menus
}

/// Plays for some time. Returns how far the player rode, m, or nothing in a menu.
std::optional<float> Play(const Part& part) {
  app::Game game({.assets = "assets",
                  .level = part.level,
                  .trial = part.trial,
                  .hasNetwork = false,
                  .scene = part.scene});
  engine::Input input;
  game.services.AddInstance(input);
  auto& progress = game.services.Get<game::PersistenceProgressService>();
  const bool isMenu = !part.level && part.trial.empty();
  if (isMenu)
    progress.Loaded.Add(&game, [&] {
      progress.Player().Progress.Level = 12;
      progress.Player().Progress.Money = 1'000'000;
    });
  game.Start();
  app::Pilot pilot(game.services);
  if (isMenu && part.scene.empty()) pilot.manner = app::Pilot::Manner::Curious;
  const game::Race& race = game.services.Get<game::Race>();
  std::optional<float> farthest;
  for (double left = isMenu ? 45 : 20; left > 0; left -= engine::Time::RealDelta()) {
    pilot.Act();
    input.NextFrame();
    game.world.System<engine::Interface>().TakeInput(input);
    game.world.Frame(false);
    if (race.player && !isMenu)
      farthest = std::max(farthest.value_or(0), race.player->transform.Position().z);
  }
  return farthest;
}

// --- judging

enum class Outcome { Named, Harmless, Misnamed, Silent, LogOnly, Crash, Hang };
constexpr const char* Outcomes[]{"named",    "harmless", "misnamed", "silent",
                                 "log only", "crash",    "hang"};

struct Verdict {
  Outcome outcome = Outcome::Crash;
  std::string words;  // what the game said
};

/// Checks the folder "assets", and plays if nothing was found. Runs in a process of its own.
Verdict Judge(const Mistake& mistake, const Part& part) {
  const auto problems = app::FindAssetProblems("assets");
  if (!problems.empty()) {
    const std::string all = fmt::format("{}", fmt::join(problems, "; "));
    const bool isNamed = all.find(fs::path(mistake.file).stem()) != all.npos;
    return {isNamed ? Outcome::Named : Outcome::Misnamed, all};
  }
  const engine::log::Capture log;
  std::optional<float> way;
  try {
    way = Play(part);
  } catch (const std::exception& error) {
    return {Outcome::Crash, error.what()};
  }
  if (const std::string errors = log.Errors(); !errors.empty())
    return {Outcome::LogOnly, errors.substr(0, errors.find('\n'))};
  constexpr float LeastWay = 500;  // m; whoever rides less has a broken bike or a closed road
  const bool isPlayable = !way || *way > LeastWay;
  return {mistake.isCertain || !isPlayable ? Outcome::Silent : Outcome::Harmless,
          way ? fmt::format("{:.0f} m", *way) : "no ride"};
}

/// A folder with a copy of the assets, and a process that judges one mistake in it.
class Desk {
 public:
  Desk() {
    for (const auto& entry : fs::recursive_directory_iterator("assets")) {
      const fs::path copy = _folder.path / entry.path();
      if (entry.is_directory())
        fs::create_directories(copy);
      else
        fs::create_symlink(fs::absolute(entry.path()), copy);
    }
  }

  bool IsFree() const { return _process == 0; }
  bool Has(pid_t process) const { return _process == process; }
  const Mistake& Taken() const { return *_mistake; }

  void Begin(const Mistake& mistake) {
    _mistake = &mistake;
    const Part part = PartOf(mistake);
    fs::remove(Changed());
    std::ofstream(Changed()) << mistake.text;
    _process = fork();
    if (_process != 0) return;
    Limit(RLIMIT_CPU, MostSeconds);
    Limit(RLIMIT_AS, MostMemory);
    Limit(RLIMIT_CORE, 0);
    alarm(20 * MostSeconds);
    fs::current_path(_folder.path);
    const Verdict verdict = Judge(mistake, part);
    std::ofstream("verdict") << static_cast<int>(verdict.outcome) << ' ' << verdict.words;
    _exit(0);
  }
  Verdict End(int status) {
    _process = 0;
    fs::remove(Changed());
    fs::create_symlink(fs::absolute("assets/" + _mistake->file), Changed());
    const fs::path file = _folder.path / "verdict";
    const std::string text = engine::ReadWholeFile(file).value_or("");
    fs::remove(file);
    if (WIFEXITED(status) && text.size() > 1)
      return {static_cast<Outcome>(text[0] - '0'), text.substr(2)};
    const int signal = WIFSIGNALED(status) ? WTERMSIG(status) : 0;
    if (signal == SIGXCPU || signal == SIGALRM || signal == SIGKILL) return {Outcome::Hang, ""};
    return {Outcome::Crash, fmt::format("signal {}", signal)};
  }

 private:
  static constexpr rlim_t MostSeconds = 15;  // of the processor; a check and a ride take 1
  static constexpr rlim_t MostMemory = rlim_t{3} << 30;

  static void Limit(int resource, rlim_t most) {
    const rlimit limit{most, most};
    setrlimit(static_cast<__rlimit_resource>(resource), &limit);
  }
  fs::path Changed() const { return _folder.path / "assets" / _mistake->file; }

  test::Folder _folder;
  const Mistake* _mistake = nullptr;
  pid_t _process = 0;
};

// --- telling

/// Returns the row of the table to which the file belongs.
const char* RowOf(const std::string& file) {
  if (file.starts_with("levels/roads/"))
    return file.find('_') == std::string::npos ? "roads" : "skies";
  for (const auto& [begin, row] : std::initializer_list<std::pair<const char*, const char*>>{
           {"StaticData/Balance/", "balance, riding, driving"},
           {"StaticData/Classic/", "classic game"},
           {"StaticData/Levels/", "levels, trials"},
           {"levels/trials/", "levels, trials"},
           {"levels/decor/", "decor"},
           {"StaticData/Mission", "missions of the main game"},
           {"StaticData/Items/", "bikes, clothes, prices"},
           {"StaticData/Club", "bikes, clothes, prices"},
           {"StaticData/Moto", "bikes, clothes, prices"},
           {"StaticData/", "small lists"},
           {"texts/", "texts, icons"},
           {"interface/", "texts, icons"}})
    if (file.starts_with(begin)) return row;
  return "classic game";  // the lists beside StaticData
}

/// Writes a line for each mistake, and a table at the end.
class Report {
 public:
  Report() {
    fs::create_directories("out");
    _list.open("out/mistakes.txt");
  }

  void Add(const Mistake& mistake, const Verdict& verdict) {
    const auto column = static_cast<size_t>(verdict.outcome);
    ++_rows[RowOf(mistake.file)][column];
    ++_sum[column];
    const std::string line = fmt::format("{}: {}: {} {}: {}\n", Outcomes[column], mistake.file,
                                         mistake.field, mistake.what, verdict.words);
    _list << line << std::flush;
    if (verdict.outcome > Outcome::Harmless) fmt::print("{}", line);
  }
  void PrintTable() const {
    fmt::print("\n{:26}{:>9}", "files", "mistakes");
    for (const char* outcome : Outcomes) fmt::print("{:>9}", outcome);
    for (const auto& [row, counts] : _rows) PrintRow(row, counts);
    PrintRow("all", _sum);
    fmt::print("\n");
  }
  bool IsGood() const {
    const auto of = [&](Outcome outcome) { return _sum[static_cast<size_t>(outcome)]; };
    return of(Outcome::LogOnly) + of(Outcome::Crash) + of(Outcome::Hang) == 0 &&
           (of(Outcome::Misnamed) + of(Outcome::Silent)) * 100 <= Sum(_sum);
  }

 private:
  using Counts = std::array<int, std::size(Outcomes)>;

  static int Sum(const Counts& counts) { return std::reduce(counts.begin(), counts.end()); }
  static void PrintRow(const std::string& name, const Counts& counts) {
    fmt::print("\n{:26}{:9}", name, Sum(counts));
    for (const int count : counts) fmt::print("{:9}", count);
  }

  std::ofstream _list;
  std::map<std::string, Counts> _rows;
  Counts _sum{};
};

/// Judges every `step`th mistake, several at the same time.
void JudgeAll(const std::vector<Mistake>& mistakes, size_t step, size_t processes, Report& report) {
  std::vector<Desk> desks(processes);
  size_t next = 0;
  const auto isBusy = [&] { return !std::ranges::all_of(desks, &Desk::IsFree); };
  do {
    for (Desk& desk : desks)
      if (desk.IsFree() && next < mistakes.size()) {
        desk.Begin(mistakes[next]);
        next += step;
      }
    int status = 0;
    const pid_t ended = wait(&status);
    for (Desk& desk : desks)
      if (desk.Has(ended)) report.Add(desk.Taken(), desk.End(status));
  } while (isBusy() || next < mistakes.size());
}

}  // namespace

int main(int count, char** arguments) {
  const std::string part = count > 1 ? arguments[1] : "";
  const size_t step = count > 2 ? std::stoul(arguments[2]) : 1;
  const size_t processes =
      count > 3 ? std::stoul(arguments[3]) : std::max(1u, std::thread::hardware_concurrency());
  std::vector<std::string> files;
  for (const char* folder : {"", "StaticData", "levels", "texts", "interface"}) {
    const fs::path root = fs::path("assets") / folder;
    const auto add = [&](const fs::directory_entry& entry) {
      const std::string file = entry.path().lexically_relative("assets");
      if (entry.path().extension() == ".json" && file.find(part) != std::string::npos)
        files.push_back(file);
    };
    if (*folder == '\0')
      std::ranges::for_each(fs::directory_iterator(root), add);
    else
      std::ranges::for_each(fs::recursive_directory_iterator(root), add);
  }
  std::ranges::sort(files);
  MistakeMaker maker;
  for (const std::string& file : files) maker.Read(file);
  maker.MakeAll();
  Report report;
  JudgeAll(maker.all, step, processes, report);
  report.PrintTable();
  return report.IsGood() ? 0 : 1;
}
