#include "road/on_trigger_animation.h"

#include "content/game_factory.h"

namespace game {

void OnTriggerAnimation::OnUpdate() {
  const auto& player = _factory->Player;
  if (_isPlayed || !player) return;
  const float way = transform.Position().z - player->transform.Position().z;
  if (way < 0 || way > distanceToActivate) return;
  _isPlayed = true;
  animation.Play("Triggered");
}

}  // namespace game
