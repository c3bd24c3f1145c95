// Checks that players cannot lose progress, whatever happens. Kills the program while it saves,
// damages its files, fills the disk, puts other saves into its folder, and sends wrong remote
// values and levels.
//
//   build/tool_saves          1000 trials of each kind
//   build/tool_saves 50 7     50 trials of each kind, with seed 7
//
// In each trial, the player rides and buys in numbered steps. After step 12, the player has twelve
// bikes, 12,000 coins and so on. So the tool can tell at which step each value was saved. It
// returns 1 if anything was lost or paid twice.
#include <fcntl.h>
#include <signal.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <climits>
#include <cstdio>
#include <functional>
#include <random>

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include "classic/bikes/car_storage.h"
#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "data/string_compressor.h"
#include "engine/content/resources.h"
#include "engine/device/files.h"
#include "engine/log.h"
#include "save/player_data.h"
#include "save/save_load_service.h"
#include "start/remote_config.h"
#include "start/remote_import.h"

namespace fs = std::filesystem;

// --- a simulated disk that can fail; these functions replace those of the system

namespace {

// Number of system calls until the program is killed. If below 0, it is not killed.
int callsUntilTheEnd = -1;
int percentFull = 0;  // share of all writes that fail because the disk is full, %
// Called once in the middle of a save, after this number of other saves.
std::function<void()> meanwhile;
int savesBefore = 0;

/// Counts a system call. Returns false if the program must be killed now.
bool IsAlive() {
  if (callsUntilTheEnd < 0 || callsUntilTheEnd-- > 0) return true;
  return false;
}
void End() {
  kill(getpid(), SIGKILL);
}

}  // namespace

extern "C" ssize_t write(int file, const void* bytes, size_t count) {
  if (!IsAlive()) {
    syscall(SYS_write, file, bytes, count / 2);
    End();
  }
  if (percentFull > 0 && std::rand() % 100 < percentFull) {
    errno = ENOSPC;
    return -1;
  }
  return syscall(SYS_write, file, bytes, count);
}
extern "C" int rename(const char* from, const char* to) noexcept {
  if (!IsAlive()) End();
  return static_cast<int>(syscall(SYS_renameat, AT_FDCWD, from, AT_FDCWD, to));
}
// Writes nothing to the disk. This only matters if the power fails, which never happens here.
extern "C" int fsync(int) {
  if (!IsAlive()) End();
  if (meanwhile && savesBefore-- <= 0) std::exchange(meanwhile, nullptr)();
  return 0;
}

namespace {

using engine::SaveFolder;

constexpr int GemsAtStart = 1'000'000;

/// The services of the game. They are created again at each start.
struct Launch {
  SaveFolder saves;
  game::legacy::DataProvider files{saves};
  engine::SettingsStore settings{saves};
  classic::Archive archive{files, settings};

  explicit Launch(const fs::path& folder) : saves(folder) {}

  void Live(int step) {
    game::PlayerData player;
    player.Progress.Money = 1000 * step;
    player.Progress.Level = step;
    player.Moto.Bought.resize(static_cast<size_t>(step));
    settings.SetText(game::SaveLoadService::ProgressKey, engine::ToJson(player));
  }
  void Classic(int step) {
    if (step % 3 == 0) archive.WriteFiles();  // as behind a loading screen
    const auto together = archive.SaveTogether();
    archive.Save(classic::PlayerStatsData{.RegularCurrency = GemsAtStart - 100 * step});
    classic::CarsData_List cars;
    cars.carsDATA.resize(static_cast<size_t>(step));
    archive.Save(cars);
    archive.SetInt("Progress", step);
  }
};

/// What the game finds after a restart. Each number is the `step` in which this value was saved.
struct Found {
  int live;                  // the main game; -1 if its values were not saved in the same step
  int gems, cars, progress;  // parts of the classic game

  explicit Found(const fs::path& folder) {
    Launch start(folder);
    game::PlayerData player;
    const std::string text = start.settings.GetText(game::SaveLoadService::ProgressKey);
    if (!engine::ReadWhatFits(player, text, "progress").complaints.empty() && !text.empty())
      player.Progress.Money = -1;
    live = player.Progress.Level;
    if (player.Progress.Money != 1000 * live || static_cast<int>(player.Moto.Bought.size()) != live)
      live = -1;
    classic::PlayerStatsData stats{.RegularCurrency = GemsAtStart};
    start.archive.TryLoad(stats);
    gems = (GemsAtStart - stats.RegularCurrency) / 100;
    classic::CarsData_List owned;
    start.archive.TryLoad(owned);
    cars = static_cast<int>(owned.carsDATA.size());
    progress = start.archive.GetInt("Progress");
  }
  bool IsOneSave() const { return gems == cars && cars == progress; }
  bool IsWithin(int least, int most) const {
    for (const int step : {live, gems, cars, progress})
      if (step < least || step > most) return false;
    return true;
  }
  std::string Text() const {
    return fmt::format("live {}, gems {}, bikes {}, levels {}", live, gems, cars, progress);
  }
};

class Trials {
 public:
  Trials(int count, unsigned seed) : _count(count), _random(seed) {
    std::string name = fs::temp_directory_path() / "corvanta-saves-XXXXXX";
    _folder = mkdtemp(name.data());
  }
  ~Trials() { fs::remove_all(_folder); }

  void Kills() { KillAll(false); }
  void KillsOnFullDisks() { KillAll(true); }
  void Damages();
  void FullDisks();
  void OtherSaves();
  void RemoteDocuments();
  int failures = 0;

 private:
  int Below(int count) { return static_cast<int>(_random() % static_cast<unsigned>(count)); }
  void Begin() {
    fs::remove_all(_folder);
    fs::create_directories(_folder);
  }
  void Fail(const char* what, int trial, const std::string& text) {
    if (++failures <= 20) fmt::print("{} {}: {}\n", what, trial, text);
  }
  void KillAll(bool isFull);
  std::string Spoil(std::string text);

  const int _count;
  std::mt19937 _random;
  fs::path _folder;
};

/// Kills the program many times and checks what it has saved. In every second trial, it is killed
/// during a write or between two writes, otherwise at any time. If `isFull`, some writes also fail
/// because the disk is full.
void Trials::KillAll(bool isFull) {
  struct Told {
    int step;
    bool isSafe;  // true if the game has reported that this step is saved
  };
  Begin();
  int lastLive = 0, lastClassic = 0;
  for (int trial = 0; trial < _count; ++trial) {
    const int last = std::max(lastLive, lastClassic);
    int pipe[2];
    if (::pipe(pipe) != 0) return;
    const int calls = trial % 2 ? Below(90) : -1;
    const int full = isFull ? 20 + Below(61) : 0, chance = Below(INT_MAX);
    const pid_t player = fork();
    if (player == 0) {
      std::srand(static_cast<unsigned>(chance));
      percentFull = full;
      Launch launch(_folder);
      callsUntilTheEnd = calls;
      for (int step = last + 1;; ++step) {
        launch.Live(step);
        launch.Classic(step);
        const bool isSaved = launch.settings.Flush();
        const Told told{step, isSaved && launch.saves.GetState() == SaveFolder::State::Keeps};
        syscall(SYS_write, pipe[1], &told, sizeof told);
      }
    }
    close(pipe[1]);
    if (calls < 0) {
      usleep(static_cast<useconds_t>(Below(6000)));
      kill(player, SIGKILL);
    }
    waitpid(player, nullptr, 0);
    int safe = 0, next = last + 1;
    for (Told told; read(pipe[0], &told, sizeof told) > 0; next = told.step + 1)
      if (told.isSafe) safe = told.step;
    close(pipe[0]);
    const Found found(_folder);
    if (!found.IsOneSave() || found.live < std::max(safe, lastLive) || found.live > next ||
        found.gems < std::max(safe, lastClassic) || found.gems > next)
      Fail("kill", trial, fmt::format("step {} was safe, found {}", safe, found.Text()));
    lastLive = found.live;
    lastClassic = found.gems;
    if (last <= 200) continue;
    Begin();  // starts a new saved game, because long ones are slow
    lastLive = lastClassic = 0;
  }
}

std::string Trials::Spoil(std::string text) {
  const auto size = static_cast<int>(text.size());
  const auto at = static_cast<size_t>(Below(size));
  const char* const odd[] = {"-1", "1e308", "null", "[]", "{}", "\"\"", "99999999999", "true", "-"};
  switch (Below(5)) {
    case 0:
      text.resize(at);
      break;
    case 1:
      std::fill(text.begin() + static_cast<int>(at),
                text.begin() + std::min(size, static_cast<int>(at) + 512), '\0');
      break;
    case 2:
      if (const size_t colon = text.find(':', at); colon != text.npos)
        text.replace(colon + 1, text.find_first_of(",}", colon) - colon - 1, odd[Below(9)]);
      break;
    default:
      text[at] = static_cast<char>(text[at] ^ 1 << Below(8));
  }
  return text;
}

void Trials::Damages() {
  constexpr int Steps = 5;
  const char* const files[] = {"settings.store", "PlayerStatsData_.json", "CarsData_List_.json"};
  for (int trial = 0; trial < _count; ++trial) {
    Begin();
    for (int step = 1; step <= Steps; ++step) {
      Launch launch(_folder);
      launch.Live(step);
      launch.settings.Flush();
      launch.Classic(step);
    }
    const fs::path file = _folder / files[Below(3)];
    const std::string whole = engine::ReadWholeFile(file).value(), spoilt = Spoil(whole);
    std::FILE* const damaged = std::fopen(file.c_str(), "w");
    std::fwrite(spoilt.data(), 1, spoilt.size(), damaged);
    std::fclose(damaged);
    for (const char* start : {"first start", "second start"})
      if (const Found found(_folder); !found.IsWithin(Steps - 1, Steps))
        Fail(start, trial, fmt::format("{}, {}", file.filename().string(), found.Text()));
  }
}

void Trials::FullDisks() {
  for (int trial = 0; trial < _count; ++trial) {
    Begin();
    const int steps = 1 + Below(8);
    int lastSafe = 0;
    {
      Launch launch(_folder);
      for (int step = 1; step <= steps; ++step) {
        percentFull = Below(3) * 45;
        launch.Live(step);
        launch.Classic(step);
        if (launch.settings.Flush() && launch.saves.GetState() == SaveFolder::State::Keeps)
          lastSafe = step;
        if (launch.archive.GetInt("Progress") != step)
          Fail("full disk", trial, "the running game lost its progress");
      }
    }
    percentFull = 0;
    const Found found(_folder);
    if (!found.IsOneSave() || !found.IsWithin(lastSafe, steps))
      Fail("full disk", trial, fmt::format("step {} was safe, found {}", lastSafe, found.Text()));
  }
}

/// Puts another save into the folder while the program runs: a copy from before, or the save of
/// another computer. The program must notice it and leave it as it is.
void Trials::OtherSaves() {
  const fs::path other = _folder / "other", own = _folder / "own", former = _folder / "former";
  for (int trial = 0; trial < _count; ++trial) {
    Begin();
    const bool isCopy = Below(2);
    const int saved = isCopy ? 1 + Below(5) : 100, steps = saved % 100 + 1 + Below(5);
    const int way = Below(3);
    const auto putThere = [&] {
      if (way == 0) {  // the whole folder is exchanged
        fs::rename(own, former);
        fs::rename(other, own);
        return;
      }
      for (const auto& entry : fs::directory_iterator(other)) {
        const fs::path file = own / entry.path().filename();
        if (way == 1)
          fs::rename(entry.path(), file);  // as sync programs do
        else
          fs::copy(entry.path(), file, fs::copy_options::overwrite_existing);
      }
    };
    const auto ride = [](Launch& launch, int step) {
      launch.Live(step);
      launch.Classic(step);
      launch.settings.Flush();
    };
    if (!isCopy) {
      Launch elsewhere(other);
      ride(elsewhere, saved);
    }
    {
      Launch launch(own);
      for (int step = 1; step <= steps; ++step) {
        ride(launch, step);
        if (isCopy && step == saved) fs::copy(own, other);
      }
      savesBefore = Below(6);
      if (Below(2))
        meanwhile = putThere;
      else
        putThere();
      ride(launch, steps + 1);
      ride(launch, steps + 2);
      if (launch.saves.GetState() != SaveFolder::State::IsOutdated)
        Fail("other save", trial, "it was not noticed");
    }
    if (const Found found(own); !found.IsWithin(saved, saved))
      Fail("other save", trial, fmt::format("way {}: {} came, found {}", way, saved, found.Text()));
  }
}

/// Returns an object that takes minutes to read if each name is compared with all others.
std::string ManyNames() {
  std::string text = "{";
  for (int i = 0; i < 300'000; ++i) text += fmt::format("\"{}\":0,", i);
  return text + "\"\":0}";
}

/// Sends damaged remote documents. The game's data must stay valid, and the game must not hang.
void Trials::RemoteDocuments() {
  using Json = nlohmann::ordered_json;
  const Json odd[] = {-1,         0,    1e9, -1e9,    1e308,          INT_MAX,
                      INT_MIN,    0.5,  "",  "[[[",   true,           {},
                      99,         "{}", "x", Json{1}, Json::object(), std::string(100'000, '['),
                      ManyNames()};
  const std::vector<std::string> keys = game::RemoteConfig().Keys();
  engine::Resources shippedFiles(CORVANTA_SOURCE_DIR "/assets");
  const game::StaticDataService shipped(shippedFiles);
  for (int trial = 0; trial < _count; ++trial) {
    Json values = Json::object();
    for (int i = 0; i < 5; ++i)
      values[keys[static_cast<size_t>(Below(static_cast<int>(keys.size())))]] =
          odd[static_cast<size_t>(Below(static_cast<int>(std::size(odd))))];
    game::LevelConfigs levels;
    for (int i = 0; i < 3; ++i) levels.Levels.push_back(shipped.ForLevel(Below(60)).ExportData());
    game::MotoConfigs motos;
    motos.Motos.push_back(
        shipped.AllMotoStaticData()[static_cast<size_t>(Below(20))]->ExportData());
    values["json_parameters_level_configs_part1"] =
        game::StringCompressor::CompressString(Spoil(engine::ToJson(levels)));
    values["json_parameters_moto_config"] = Spoil(engine::ToJson(motos));
    std::string text = values.dump(-1, ' ', false, Json::error_handler_t::replace);
    if (trial % 8 == 0) text = Spoil(text);

    engine::Resources files(CORVANTA_SOURCE_DIR "/assets");
    game::StaticDataService data(files);
    const auto start = std::chrono::steady_clock::now();
    game::RemoteConfig config;
    config.Read(text, "remote");
    game::ImportRemoteValues(data.Tables(), files, config);
    // Restores the player's first bike. Remote values may choose any bike, but FindProblems only
    // accepts the first one of the first club.
    data.Tables().balance->Defaults.StartupMoto = shipped.Balance().Defaults.StartupMoto;
    if (const auto problems = FindProblems(data.Tables()); !problems.empty())
      Fail("remote documents", trial, problems.front());
    if (std::chrono::steady_clock::now() - start > std::chrono::seconds(5))
      Fail("remote documents", trial, "they took more than 5 s");
  }
}

}  // namespace

int main(int count, char** words) {
  const int trials = count > 1 ? std::atoi(words[1]) : 1000;
  const int seed = count > 2 ? std::atoi(words[2]) : 1;
  const engine::log::Capture quiet;
  Trials all(trials, static_cast<unsigned>(seed));
  const std::pair<const char*, void (Trials::*)()> kinds[] = {
      {"programs killed", &Trials::Kills},
      {"programs killed while the disk is full now and then", &Trials::KillsOnFullDisks},
      {"files damaged", &Trials::Damages},
      {"full disks", &Trials::FullDisks},
      {"other saves put into the folder", &Trials::OtherSaves},
      {"remote documents", &Trials::RemoteDocuments}};
  for (const auto& [name, run] : kinds) {
    const int before = all.failures;
    (all.*run)();
    fmt::print("{} {}: {} lost something\n", trials, name, all.failures - before);
  }
  return all.failures > 0;
}
