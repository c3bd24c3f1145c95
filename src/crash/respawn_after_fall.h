// Puts a bike back on the road at once, without a crash, when it falls off a bridge or through
// broken planks. The bike starts again before the ramp, so that it has a run-up.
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

  /// Bikes are only put back before this z.
  float LastPlace() const { return _isFalling ? _bridge.x : INFINITY; }

 protected:
  /// Switches the component off in levels without a bridge.
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsBelowRoad() const;
  bool MeetsEdge() const;
  void PutBack();

  LevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  LevelRoadService* _road = nullptr;
  engine::Physics* _physics = nullptr;
  engine::Vector2 _bridge{0, 0};   // z of the start and end
  std::optional<float> _rampLane;  // x of the ramp
  float _timeBelow = 0;            // seconds below the road
  bool _isFalling = false;
};

}  // namespace game
