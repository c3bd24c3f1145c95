// The state of a running race. In each frame it updates the race's clock and adds cars to the road
// ahead of the player.
#pragma once
#include "core/state_machine.h"
#include "traffic/traffic_streams.h"

namespace game {

class BattleService;
class Race;
class TimerService;

namespace LevelStates {

class RaceLoop final : public IState, public IUpdatable {
 public:
  // A new car appears when the last car is less than this far ahead of the player, m.
  static constexpr float SpawnDistanceToPlayer = 300;

  RaceLoop(Race& race, TimerService& timer, BattleService& battle, TrafficFactory& traffic)
      : _race(race), _timer(timer), _battle(battle), _traffic(traffic) {}

  void Enter() override {}
  void Update() override;
  /// Removes the display of the duel if it is still there, for example after a very early crash.
  void Exit() override;

 private:
  void KeepSpawning(ITraffic& stream, float playerAt) const;

  Race& _race;
  TimerService& _timer;
  BattleService& _battle;
  TrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
