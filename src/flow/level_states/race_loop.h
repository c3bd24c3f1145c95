// The race itself. Every frame its clock advances and each stream of traffic is asked for its next
// car, as long as the last one is near enough to be met.
#pragma once
#include "core/state_machine.h"
#include "traffic/traffic_streams.h"

namespace core {
class IGameFactory;
}

namespace riders {
class IBattleService;
}

namespace flow {

class ITimerService;

namespace LevelStates {

class RaceLoop final : public core::IPayloadedState<traffic::TrafficStreams>,
                       public core::IUpdatable {
 public:
  static constexpr float SpawnDistanceToPlayer = 300;  // m

  RaceLoop(core::IGameFactory& factory, ITimerService& timer, riders::IBattleService& battle)
      : _factory(factory), _timer(timer), _battle(battle) {}

  void Enter(traffic::TrafficStreams streams) override { _traffics = std::move(streams); }
  void Update() override;
  /// What is left of the duel's display goes.
  void Exit() override;

 private:
  void KeepSpawning(traffic::ITraffic& stream, float playerAt) const;

  core::IGameFactory& _factory;
  ITimerService& _timer;
  riders::IBattleService& _battle;
  traffic::TrafficStreams _traffics;
};

}  // namespace LevelStates
}  // namespace flow
