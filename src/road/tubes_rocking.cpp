#include "road/tubes_rocking.h"

namespace game {

float TubesRocking::Angle(bool isRocking, float time) {
  // `Turning`: degrees a second; `Rocking`: degrees; `Period`: s.
  constexpr float Turning = 14, Rocking = 17, Period = 5;
  return isRocking ? Rocking * std::sin(time * 2 * engine::Pi / Period)
                   : std::fmod(time * Turning, 360.f);
}

void TubesRocking::OnUpdate() {
  const float phase = transform.Position().z;
  const float angle = Angle(isRocking, static_cast<float>(engine::Time::Now()) + phase);
  transform.SetLocalEuler({0, 0, angle});
}

}  // namespace game
