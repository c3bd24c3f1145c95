// Puts a bike back on the road when it falls off a bridge or through broken planks. This does not
// count as a crash. The bike starts again far enough before the ramp to gain speed.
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

  /// Returns the largest z at which a bike may be put back.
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
