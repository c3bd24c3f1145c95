// Sets up a run on a loaded level: the bikes at the start, the parts of the run, and the traffic.
// Then it hides the loading screen, waits for a shop or a countdown, and releases the bikes. After
// that, the states of the main game run the race.
#pragma once
#include "core/state_machine.h"
#include "engine/async/task.h"

namespace game {
class GameFactory;
class GameService;
class ILoadingCurtain;
class LevelDescriptionService;
class LevelLoader;
class LevelStateMachine;
class Race;
class RaceBeginning;
class RunLevelService;
class TrafficFactory;
}  // namespace game

namespace classic {

class Run;

class SetUpRun final : public game::IPayloadedState<int> {
 public:
  /// Address of the template that creates all parts of a run (see scenes/run.cpp).
  static constexpr const char* Address = "Classic/Run";

  SetUpRun(Run& run, game::Race& race, game::RaceBeginning& beginning, game::RunLevelService& runs,
           game::GameFactory& factory, game::GameService& game, game::TrafficFactory& traffic,
           game::LevelDescriptionService& levels, game::ILoadingCurtain& curtain,
           game::LevelLoader& loader, game::LevelStateMachine& machine)
      : _run(run),
        _race(race),
        _beginning(beginning),
        _runs(runs),
        _factory(factory),
        _game(game),
        _traffic(traffic),
        _levels(levels),
        _curtain(curtain),
        _loader(loader),
        _machine(machine) {}

  void Enter(int level) override;
  /// Releases the held bikes if the player leaves before the start.
  void Exit() override;

 private:
  engine::Task<> Build(int level);
  void Hold();
  engine::Task<> WaitForStart();

  Run& _run;
  game::Race& _race;
  game::RaceBeginning& _beginning;
  game::RunLevelService& _runs;
  game::GameFactory& _factory;
  game::GameService& _game;
  game::TrafficFactory& _traffic;
  game::LevelDescriptionService& _levels;
  game::ILoadingCurtain& _curtain;
  game::LevelLoader& _loader;
  game::LevelStateMachine& _machine;
  // Changes when the player enters or leaves this state. If it has changed while a run was loading,
  // the player has left that run, so it must not start.
  int _visit = 0;
};

}  // namespace classic
