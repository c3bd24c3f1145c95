#include "road/tubes_rocking.h"

namespace game {

float TubesRocking::Angle(bool isRocking, float time) {
  constexpr float Turning = 14;  // speed of a turning part, degrees a second
  constexpr float Rocking = 17;  // greatest angle of a rocking part, degrees
  constexpr float Period = 5;    // s in which a part rocks there and back
  return isRocking ? Rocking * std::sin(time * 2 * engine::Pi / Period)
                   : std::fmod(time * Turning, 360.f);
}

void TubesRocking::OnUpdate() {
  const float phase = transform.Position().z;
  const float angle = Angle(isRocking, static_cast<float>(engine::Time::Now()) + phase);
  transform.SetLocalEuler({0, 0, angle});
}

}  // namespace game
