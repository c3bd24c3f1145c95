// Plays an object's animation once when the player comes near. For example, a balloon beside the
// road rises.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class Race;

class OnTriggerAnimation : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Animation<"Triggered"> animation;
  float distanceToActivate = 300;  // the animation starts when the player is this close, m

  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  bool _isPlayed = false;
};

}  // namespace game
