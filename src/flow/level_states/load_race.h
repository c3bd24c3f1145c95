// Starts the race: lets the bikes ride, creates the traffic and enters RaceLoop. Finish, HUD and
// things on the road then set themselves up (finish/race_gate.h, hud/race_hud.h,
// road/race_pickables.h). If there was no duel, it also builds the bikes.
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

/// Lets the bikes ride. The player may now use nitro and hit rivals. All bikes keep their lane at
/// first.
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

/// `Self` is the name under which other code enters the state.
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
