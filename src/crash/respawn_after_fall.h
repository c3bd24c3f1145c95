// Some levels lead over a bridge, or over broken planks. Whoever falls there is put back on the
// road at once, without a crash: where the stretch begins, before the ramp, so that he has a
// run-up.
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

  /// Nobody is put back beyond this place, z.
  float LastPlace() const { return _isFalling ? _bridge.x : INFINITY; }

 protected:
  /// Without a bridge in the level it switches itself off.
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
  engine::Vector2 _bridge{0, 0};   // z from and to
  std::optional<float> _rampLane;  // x
  float _timeBelow = 0;            // s
  bool _isFalling = false;
};

}  // namespace game
