#include "effects/fall_sound.h"

#include "riders/ragdoll.h"

namespace game {

using engine::Time;

void FallSound::OnStart() {
  ragdoll->Struck.Add(this, &FallSound::Thump);
}

/// Plays a thump when the rider hits the road. Arms and legs that hit the road just afterwards make
/// no sound.
void FallSound::Thump(float speed) {
  // A fall slower than `Softest` makes no sound. At `Hardest`, the thump has full volume. In m/s.
  constexpr float Softest = 2, Hardest = 12;
  constexpr float Pause = 0.15f;  // for this many seconds after a thump, there is no other
  if (speed < Softest || Time::Now() - _lastThump < Pause) return;
  _lastThump = Time::Now();
  const float strength = engine::InverseLerp(0, Hardest, speed);
  source->pitch = engine::Lerp(1.2f, 0.85f, strength) * engine::looks::Range(0.95f, 1.05f);
  source->PlayOneShot("sounds/Thump.ogg", engine::Lerp(0.45f, 1, strength));
}

}  // namespace game
