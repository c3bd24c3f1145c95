// The start of a race with a duel on the tachometer. The bikes stand on the line until it is over;
// then the race itself is set up (load_race.h).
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
  bool isTutorial = false;  // the countdown waits until the player has found the green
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

  /// `then` is called as the bikes are let go.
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

/// `Self` is the state as others enter it, `Race` the one that follows.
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
