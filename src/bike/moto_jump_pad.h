// On some levels nitro makes ramps of the cars in the left lanes: while the player's burns, who
// comes from behind rides up over their roofs. A level says so with HasNitroRamps.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;
class LevelDescriptionService;
class Race;

/// On a car of the traffic.
class MotoJumpPad : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  engine::Ref<engine::Collider> pad;       // the way up
  engine::Ref<engine::Collider> body;      // what one runs into
  engine::Ref<engine::SceneObject> light;  // shows where the way up is
  float jumpPadDisableDelay = 0.5f;        // s; nobody falls through a roof as nitro ends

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
