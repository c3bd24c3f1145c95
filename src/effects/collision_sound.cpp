/*
 * Picks the object's sound once and spaces out its hits.
 */
#include "effects/collision_sound.h"

namespace game {

using engine::Time;

void CollisionSound::OnStart() {
  _selected = static_cast<size_t>(engine::looks::Range(0, static_cast<int>(sounds.size())));
}

float CollisionSound::Level() {
  // Ignored hits leave _last alone, so they don't prolong the silence.
  if (Time::Now() - _last < cooldown) return 0;
  _last = Time::Now();
  return soundLevel;
}

}  // namespace game
