#include "effects/fall_sound.h"

#include "riders/ragdoll.h"

namespace game {

using engine::Time;

void FallSound::OnStart() {
  ragdoll->Struck.Add(this, &FallSound::Thump);
}

/// Plays a thump when the rider hits the road. Ignores arms and legs that hit the road shortly
/// afterwards.
void FallSound::Thump(float speed) {
  // Speeds of the quietest and the loudest thump, m/s.
  constexpr float Softest = 2, Hardest = 12;
  constexpr float Pause = 0.15f;  // least time between two thumps, s
  if (speed < Softest || Time::Now() - _last < Pause) return;
  _last = Time::Now();
  const float strength = engine::InverseLerp(0, Hardest, speed);
  source->pitch = engine::Lerp(1.2f, 0.85f, strength) * engine::random::Range(0.95f, 1.05f);
  source->PlayOneShot("sounds/Thump.ogg", strength);
}

}  // namespace game
