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
  constexpr float Slowest = 1, Fastest = 5;  // flashes a second
  _beat += engine::Lerp(Fastest, Slowest, left / calmTime) * engine::Time::Delta();
  if (_beat >= 1) {
    _beat -= 1;
    if (left < ticksTime) sound->PlayOneShot(tick, 0.5f);
  }
  lamp->alpha = engine::Lerp(1, 0.25f, _beat);
  glow->alpha = 1 - _beat;
}

}  // namespace classic
