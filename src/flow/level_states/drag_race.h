// The state of the duel on the tachometer. The bikes wait on the start line until the duel is over.
// Then load_race.h prepares the race.
#pragma once
#include <functional>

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
  // If true, the countdown waits until the player has found the green zone.
  bool isTutorial = false;
};

class DuelSetUp {
 public:
  DuelSetUp(RaceBeginning& beginning, RunLevelService& runs, GameFactory& factory,
            StaticDataService& staticData, GameService& game, ILoadingCurtain& curtain,
            InternetAccessCheckService& internet, ILoadConductorService& conductor)
      : _beginning(beginning),
        _runs(runs),
        _factory(factory),
        _staticData(staticData),
        _game(game),
        _curtain(curtain),
        _internet(internet),
        _conductor(conductor) {}

  /// Starts the duel. Calls `then` when the duel is over and the bikes may ride.
  void Begin(int level, DuelKind kind, std::function<void()> then);

 private:
  engine::Task<> Build(int level, DuelKind kind, std::function<void()> then);

  RaceBeginning& _beginning;
  RunLevelService& _runs;
  GameFactory& _factory;
  StaticDataService& _staticData;
  GameService& _game;
  ILoadingCurtain& _curtain;
  InternetAccessCheckService& _internet;
  ILoadConductorService& _conductor;
};

/// The state of a duel. `Self` is its name in core/states.h, such as DragRace. Other code enters
/// the state by this name: Enter<DragRace>(level). `Race` is the state that follows.
template <class Self, class Race, DuelKind Kind = DuelKind{}>
class Duel final : public IPayloadedState<int> {
 public:
  Duel(DuelSetUp& setUp, LevelStateMachine& machine, GameService& game)
      : _setUp(setUp), _machine(machine), _game(game) {}

  void Enter(int level) override {
    _setUp.Begin(level, Kind, [this, level] { _machine.Enter<Race>(level); });
  }
  void Exit() override { _game.StabilizationAllowed = true; }

 private:
  DuelSetUp& _setUp;
  LevelStateMachine& _machine;
  GameService& _game;
};

}  // namespace LevelStates
}  // namespace game
