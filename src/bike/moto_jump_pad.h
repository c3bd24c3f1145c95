// Turns cars in the left lanes into ramps while the player's nitro burns. Bikes that come from
// behind ride over the roofs of these cars. Only used on levels with HasNitroRamps.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;
class LevelDescriptionService;
class Race;

/// Turns its own car into a ramp while nitro burns. Every traffic car has this component.
class MotoJumpPad : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  engine::Ref<engine::Collider> pad;       // collider in the form of a ramp
  engine::Ref<engine::Collider> body;      // the car's usual collider
  engine::Ref<engine::SceneObject> light;  // shown while the car is a ramp
  // After nitro ends, cars stay ramps for this many seconds, so that a bike on the roof can ride
  // on.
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
