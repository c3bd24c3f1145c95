// Starts Corvanta 3D.
#include <fcntl.h>
#include <signal.h>
#include <unistd.h>

#include <fmt/core.h>

#include "app/asset_check.h"
#include "app/classic_watch.h"
#include "app/game.h"
#include "app/game_loop.h"
#include "app/level_watch.h"
#include "app/message.h"
#include "app/options.h"
#include "app/pilot.h"
#include "app/race_watch.h"
#include "app/report.h"
#include "app/ridden_lines.h"
#include "camera/quality_controller.h"
#include "classic/run/run.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_stream.h"
#include "engine/audio/sound_file.h"
#include "engine/content/resources.h"
#include "engine/device/haptics.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/log.h"
#include "engine/render/graphics.h"
#include "engine/ui/interface_painter.h"
#include "race/game_service.h"
#include "race/race.h"

namespace app {
namespace {

engine::audio::Output SoundOutput(const Options& options) {
  using engine::audio::Output;
  if (!options.sound.empty()) return Output::Memory;
  return options.window == engine::WindowMode::Screen ? Output::SoundCard : Output::None;
}

/// Warns if the level from the command line is beyond the last one. The game then repeats earlier
/// levels.
void WarnIfBeyondLastLevel(game::LevelDescriptionService& levels, int asked) {
  if (asked < levels.TotalLevel()) return;
  engine::log::Warning(
      "--level {}: the last level is {}. After it the levels repeat, so this is level {}", asked,
      levels.TotalLevel() - 1, levels.ForLevel(asked).ID);
}

/// Connects the game with the window, the gamepad and the reports.
void Connect(Game& game, engine::Window& window, engine::Input& input, RunReport& report,
             LevelWatch& levels) {
  game.services.AddInstance(window);
  game.services.AddInstance(input);
  game.services.AddInstance(report);
  game.services.Get<game::MultiAnalyticService>().Add(levels);
  game.services.Get<engine::Haptics>() = engine::Haptics(
      [&window](float heavy, float light, float seconds) { window.Rumble(heavy, light, seconds); });
  game.world.KeepAcrossScenes(game.world.Create("RaceWatch", [&](engine::SceneObject& watch) {
    watch.Add<RaceWatch>();
    if (game.services.Has<classic::Run>()) watch.Add<ClassicWatch>();
  }));
}

/// Chooses how much the game draws: as asked on the command line, or as this computer can.
void ChooseQuality(const Options& options, const engine::Window& window, Game& game,
                   GameLoop& loop) {
  loop.graphics = &game.services.Get<engine::Graphics>();
  const bool isDrawnByProcessor = window.CanDraw() && engine::IsDrawnByProcessor();
  if (options.quality)
    loop.graphics->quality =
        isDrawnByProcessor ? options.quality->ForProcessor() : *options.quality;
  else if (window.CanDraw())
    (loop.quality = &game.services.Get<game::QualityController>())->Start(isDrawnByProcessor);
}

/// Tells the player that the saves were replaced while the game ran.
void TellOutdated(engine::Window& window, engine::Input& input) {
  engine::audio::SetPaused(true);
  Message outdated(window, input, "START THE GAME AGAIN",
                   "Your saved game was replaced by another one.");
  while (outdated.Show()) {
  }
}

int Run(const Options& options) {
  engine::log::PrintAll(options.isDebugMode);
  if (!options.assets.empty()) RefuseBrokenAssets(options.assets);
  if (options.seed) engine::random::Seed(*options.seed);
  RunReport report(options.report);
  LevelWatch levels(report.values);
  if (options.window != engine::WindowMode::Headless) {
    engine::Resources::FindFolder(options.assets);
    engine::InterfacePainter::Begin();
    engine::Renderer::Begin();
  }
  engine::Window window({.title = "Corvanta 3D", .mode = options.window});
  engine::Input input;
  input.isDebugMode = options.isDebugMode;
  engine::audio::Open(SoundOutput(options));

  const bool hasPlayer = options.window == engine::WindowMode::Screen;
  const auto waitForOtherWindow = [&](const std::function<bool()>& isFree) {
    Message message(window, input, "ALREADY OPEN", "Close the other window to play here.");
    while (message.Show())
      if (isFree()) return true;
    return false;
  };
  Game game({.assets = options.assets,
             .data = options.data,
             .level = options.level,
             .trial = options.trial,
             .hasNetwork = options.hasNetwork,
             .scene = options.scene,
             .remoteValues = options.remoteValues,
             .wait = hasPlayer ? waitForOtherWindow : engine::SaveFolder::Wait()});
  if (window.WantsToClose()) return 0;
  for (const Fetch& fetch : options.fetches)
    game.catalogue.PretendRemote(
        fetch.address,
        {.seconds = fetch.seconds, .fails = !options.hasNetwork, .breaks = fetch.breaks});
  if (options.level)
    WarnIfBeyondLastLevel(game.services.Get<game::LevelDescriptionService>(), *options.level);
  Connect(game, window, input, report, levels);
  game.services.Get<game::GameService>().IsDebug = options.isDebugMode;
  std::optional<RiddenLines> lines;
  if (!options.lines.empty()) lines.emplace(game.services, options.lines);
  game.Start();
  GameLoop loop(options, window, input, game.world, report);
  std::optional<Pilot> pilot;
  if (options.hasPilot) loop.pilot = &pilot.emplace(game.services);
  if (options.isCurious) pilot->manner = Pilot::Manner::Curious;
  ChooseQuality(options, window, game, loop);
  if (hasPlayer) loop.saves = &game.saves;
  loop.Run();
  // Ends a race that is still running. Otherwise its time would not count for missions.
  game.services.Get<game::Race>().Clear();
  if (hasPlayer && game.saves.GetState() == engine::SaveFolder::State::IsOutdated)
    TellOutdated(window, input);
  if (!options.sound.empty())
    engine::WriteWav(options.sound, engine::audio::TakeRecording(), 2,
                     engine::AudioStream::SampleRate);
  return engine::log::ErrorCount() == 0 ? 0 : 1;
}

/// Keeps the program running if its log is closed, or if a file becomes larger than the system
/// allows. Only the writing then fails.
void GoOnAfterFailedWrites() {
  signal(SIGPIPE, SIG_IGN);
  signal(SIGXFSZ, SIG_IGN);
  // Opens standard input, output and error if they are closed. Otherwise the log could be written
  // into the next file that the game opens, perhaps a saved game.
  int file = 0;
  while (file >= 0 && file <= STDERR_FILENO) file = open("/dev/null", O_RDWR);
  if (file >= 0) close(file);
}

}  // namespace
}  // namespace app

int main(int count, char** arguments) {
  app::GoOnAfterFailedWrites();
  try {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const app::Options options = app::ReadOptions(words);
    if (options.wantsHelp) {
      fmt::print("{}", app::OptionHelp());
      return 0;
    }
    return app::Run(options);
  } catch (const app::OptionError& error) {
    std::fputs(fmt::format("{}\n--help lists the options.\n", error.what()).c_str(), stderr);
    return 2;
  } catch (const std::exception& error) {
    engine::log::Error("the game had to stop: {}", error.what());
    return 1;
  }
}
