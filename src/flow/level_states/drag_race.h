// The state of the duel on the tachometer. The bikes wait on the start line until the duel is over.
// Then load_race.h prepares the race.
#pragma once
#include "core/game_state_machine.h"
#include "flow/level_loader.h"
#include "race/game_service.h"

namespace game {

class ILoadConductorService;
class InternetAccessCheckService;
class RaceBeginning;
class RunLevelService;
class StaticDataService;

namespace LevelStates {

struct DuelKind {
  bool hasOpponents = true;
  // If true, the countdown waits until the player has found the green zone of the tachometer.
  bool isTutorial = false;
};

class DuelSetUp {
 public:
  DuelSetUp(RaceBeginning& beginning, RunLevelService& runs, GameFactory& factory,
            StaticDataService& staticData, GameService& game, ILoadingCurtain& curtain,
            InternetAccessCheckService& internet, ILoadConductorService& conductor,
            LevelStateMachine& machine)
      : _beginning(beginning),
        _runs(runs),
        _factory(factory),
        _staticData(staticData),
        _game(game),
        _curtain(curtain),
        _internet(internet),
        _conductor(conductor),
        _machine(machine) {}

  /// Starts the duel. Enters the state `race` when the duel is over and the bikes may ride.
  void Begin(int level, DuelKind kind, StateName race);
  void End() { _game.StabilizationAllowed = true; }

 private:
  engine::Task<> Build(int level, DuelKind kind, StateName race);

  RaceBeginning& _beginning;
  RunLevelService& _runs;
  GameFactory& _factory;
  StaticDataService& _staticData;
  GameService& _game;
  ILoadingCurtain& _curtain;
  InternetAccessCheckService& _internet;
  ILoadConductorService& _conductor;
  LevelStateMachine& _machine;
};

/// The state of a duel. `Self` is its name in core/states.h, such as DragRace. Other code enters
/// the state by this name: Enter<DragRace>(level). `Race` is the state that follows.
template <class Self, class Race, DuelKind Kind = DuelKind{}>
class Duel final : public IPayloadedState<int> {
 public:
  explicit Duel(DuelSetUp& setUp) : _setUp(setUp) {}
  void Enter(int level) override { _setUp.Begin(level, Kind, engine::KeyOf<Race>()); }
  void Exit() override { _setUp.End(); }

 private:
  DuelSetUp& _setUp;
};

}  // namespace LevelStates
}  // namespace game
