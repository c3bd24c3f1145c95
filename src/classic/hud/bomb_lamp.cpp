#include "classic/hud/bomb_lamp.h"

#include "classic/gates/run_clock.h"

namespace classic {

void BombLamp::OnUpdate() {
  const float left = _clock->Timer;
  lamp->color = colors.GetColor(left);
  glow->color = lamp->color.WithAlpha(0.5f);
  if (left > calmTime || left <= 0) {
    lamp->alpha = glow->alpha = left > 0 ? 1 : 0;
    return;
  }
  constexpr float Slowest = 1, Fastest = 5;  // flashes of the lamp per second
  _beat += engine::Lerp(Fastest, Slowest, left / calmTime) * engine::Time::Delta();
  if (_beat >= 1) _beat -= 1;
  Tick(left);
  lamp->alpha = engine::Lerp(1, 0.25f, _beat);
  glow->alpha = 1 - _beat;
}

/// Plays a tick once a second, and twice a second at the end. Plays none when a gate adds time.
void BombLamp::Tick(float left) {
  constexpr float FastTickTime = 2;  // at the end, the bomb ticks twice a second for this long, s
  // Pitch of the last ticks, in semitones above normal. The first value belongs to the very last
  // tick.
  constexpr std::array Semitones{12, 8, 5, 3, 0};
  const float ticks = left < FastTickTime ? 2 * left : left + FastTickTime;
  const int before = std::exchange(_ticksLeft, static_cast<int>(ticks));
  if (_ticksLeft >= before || left > ticksTime) return;
  const size_t step = std::min<size_t>(static_cast<size_t>(_ticksLeft), Semitones.size() - 1);
  sound->pitch = std::exp2(static_cast<float>(Semitones[step]) / 12);
  sound->PlayOneShot(tick, 0.5f);
}

}  // namespace classic
