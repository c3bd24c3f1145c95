// Turns cars in the left lanes into ramps while the player's nitro burns. Bikes that come from
// behind ride over the roofs of these cars. Only used on levels with HasNitroRamps.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;
class LevelDescriptionService;
class Race;

/// Makes one traffic car a ramp. Part of every traffic car.
class MotoJumpPad : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  engine::Ref<engine::Collider> pad;       // the ramp
  engine::Ref<engine::Collider> body;      // the car's usual collider
  engine::Ref<engine::SceneObject> light;  // shown while the car is a ramp
  // The ramp stays this long after nitro ends, so that bikes stay on the roof, s.
  float jumpPadDisableDelay = 0.5f;

  void Constructor(Race& race, LevelDescriptionService& levels);

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void Switch(bool isPad);

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  double _lastNitro = -10;
};

}  // namespace game
