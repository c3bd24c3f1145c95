// The state of a running race. Each frame it advances the clock and adds cars to each stream of
// traffic, as far as the player can see.
#pragma once
#include "core/state_machine.h"
#include "traffic/traffic_streams.h"

namespace game {

class BattleService;
class ITimerService;
class Race;

namespace LevelStates {

class RaceLoop final : public IPayloadedState<TrafficStreams>, public IUpdatable {
 public:
  static constexpr float SpawnDistanceToPlayer = 300;  // m

  RaceLoop(Race& race, ITimerService& timer, BattleService& battle)
      : _race(race), _timer(timer), _battle(battle) {}

  void Enter(TrafficStreams streams) override { _traffics = std::move(streams); }
  void Update() override;
  /// Removes what is left of the duel's display.
  void Exit() override;

 private:
  void KeepSpawning(ITraffic& stream, float playerAt) const;

  Race& _race;
  ITimerService& _timer;
  BattleService& _battle;
  TrafficStreams _traffics;
};

}  // namespace LevelStates
}  // namespace game
