// Scenery that wakes as the player comes near: a door opens, a balloon rises. It plays once; each
// race puts its things up anew, so the next one finds it asleep.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class Race;

class OnTriggerAnimation : public engine::Component {
 public:
  // Set by the template.
  engine::Animation<"Triggered"> animation;
  float distanceToActivate = 300;  // m ahead of the player

  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  bool _isPlayed = false;
};

}  // namespace game
