/*
 * Starts the animation once, when the object is between 0 and distanceToActivate m ahead of the
 * player, measured along z alone.
 */
#include "road/on_trigger_animation.h"

#include "race/race.h"

namespace game {

void OnTriggerAnimation::OnUpdate() {
  const auto& player = _race->player;
  if (_isPlayed || !player) return;
  const float distance = transform.Position().z - player->transform.Position().z;
  if (distance < 0 || distance > distanceToActivate) return;
  _isPlayed = true;
  animation.Play("Triggered");
}

}  // namespace game
