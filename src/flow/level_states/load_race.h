// Starts the race: releases the bikes, creates the traffic and enters RaceLoop. The finish, the HUD
// and the items on the road then prepare themselves (finish/race_gate.h, hud/race_hud.h,
// road/race_pickables.h). If there was no duel, this state also creates the bikes.
#pragma once
#include "core/game_state_machine.h"
#include "flow/level_loader.h"
#include "race/race.h"

namespace game {

class GameService;
class ILoadConductorService;
class InternetAccessCheckService;
class RaceBeginning;
class RunLevelService;
class StaticDataService;
class TrafficFactory;

/// Lets the bikes ride after the duel. For the first metres, all bikes keep their lane. The player
/// may use nitro and hit rivals.
void LetBikesRide(const Race& race);

namespace LevelStates {

class RaceSetUp {
 public:
  RaceSetUp(LevelStateMachine& machine, RaceBeginning& beginning, RunLevelService& runs, Race& race,
            LevelDescriptionService& levels, StaticDataService& staticData, GameService& game,
            TrafficFactory& traffic, InternetAccessCheckService& internet, ILoadingCurtain& curtain,
            ILoadConductorService& conductor)
      : _machine(machine),
        _beginning(beginning),
        _runs(runs),
        _race(race),
        _levels(levels),
        _staticData(staticData),
        _game(game),
        _traffic(traffic),
        _internet(internet),
        _curtain(curtain),
        _conductor(conductor) {}

  void Begin(int level, RaceKind kind);

 private:
  engine::Task<> Build(int level, RaceKind kind);
  engine::Task<> CheckInternetAccess();

  LevelStateMachine& _machine;
  RaceBeginning& _beginning;
  RunLevelService& _runs;
  Race& _race;
  LevelDescriptionService& _levels;
  StaticDataService& _staticData;
  GameService& _game;
  TrafficFactory& _traffic;
  InternetAccessCheckService& _internet;
  ILoadingCurtain& _curtain;
  ILoadConductorService& _conductor;
};

/// A state that starts a race. `Self` is its name in core/states.h, such as LoadRace. Other code
/// enters the state by this name: Enter<LoadRace>(level).
template <class Self, RaceKind Kind = RaceKind{}>
class SetUp final : public IPayloadedState<int> {
 public:
  explicit SetUp(RaceSetUp& setUp) : _setUp(setUp) {}
  void Enter(int level) override { _setUp.Begin(level, Kind); }

 private:
  RaceSetUp& _setUp;
};

}  // namespace LevelStates
}  // namespace game
