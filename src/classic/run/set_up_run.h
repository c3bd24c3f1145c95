// Makes a run of a loaded level: everybody on the line, the parts of the run, traffic. Then the
// curtain rises, whatever comes before the start comes (a shop, a countdown), and the bikes are let
// go. From there the live states lead on: loop, crash, revive, end.
#pragma once
#include "core/state_machine.h"
#include "engine/async/task.h"

namespace game {
class GameFactory;
class GameService;
class GameStateMachine;
class ILoadingCurtain;
class LevelDescriptionService;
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
  /// Of the run's template; see scenes/run.cpp.
  static constexpr const char* Address = "Classic/Run";

  SetUpRun(Run& run, game::Race& race, game::RaceBeginning& beginning, game::RunLevelService& runs,
           game::GameFactory& factory, game::GameService& game, game::TrafficFactory& traffic,
           game::LevelDescriptionService& levels, game::ILoadingCurtain& curtain,
           game::GameStateMachine& gameMachine, game::LevelStateMachine& machine)
      : _run(run),
        _race(race),
        _beginning(beginning),
        _runs(runs),
        _factory(factory),
        _game(game),
        _traffic(traffic),
        _levels(levels),
        _curtain(curtain),
        _gameMachine(gameMachine),
        _machine(machine) {}

  void Enter(int level) override;
  /// Whoever leaves before the start finds the bikes free again.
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
  game::GameStateMachine& _gameMachine;
  game::LevelStateMachine& _machine;
  int _visit = 0;  // counted: one that was left starts nothing any more
};

}  // namespace classic
