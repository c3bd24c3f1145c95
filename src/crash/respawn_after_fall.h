// Puts a bike back on the road when it has fallen off a bridge or through broken planks. Such a
// fall does not count as a crash. The bike starts again before the bridge.
#pragma once
#include <cmath>

#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "road/level_road_service.h"

namespace game {

class LevelDescriptionService;
class MotoRevive;
class Race;

class RespawnAfterFall : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  engine::Ref<MotoRevive> revive;

  void Constructor(LevelDescriptionService& levels, Race& race, LevelRoadService& road,
                   engine::Physics& physics);

  /// Returns the largest z at which MotoRespawn may put the bike. After a fall, that is the start
  /// of the bridge.
  float LastPlace() const { return _isReturning ? _bridge.x : INFINITY; }

 protected:
  /// Switches the component off in levels without a bridge.
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool Falls();
  bool IsBelowRoad() const;
  bool MeetsEdge() const;
  void PutBack();

  LevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  LevelRoadService* _road = nullptr;
  engine::Physics* _physics = nullptr;
  engine::Vector2 _bridge{0, 0};   // z of the start and the end of the bridge
  std::optional<float> _rampLane;  // x of the lane with the ramp; not set if there is none
  float _timeBelow = 0;            // time for which the bike has been below the road, s
  float _fallingFor = 0;           // time since the bike left the road, s
  bool _isReturning = false;
};

}  // namespace game
