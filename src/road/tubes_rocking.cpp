#include "road/tubes_rocking.h"

namespace game {

float TubesRocking::Angle(bool isRocking, float time) {
  constexpr float TurningSpeed = 14;  // speed of parts that turn all the way round, degrees/s
  constexpr float RockingAngle = 17;  // greatest angle of a rocking part to either side, degrees
  constexpr float RockingPeriod = 5;  // s in which a part rocks there and back
  return isRocking ? RockingAngle * std::sin(time * 2 * engine::Pi / RockingPeriod)
                   : std::fmod(time * TurningSpeed, 360.f);
}

void TubesRocking::OnUpdate() {
  const float phase = transform.Position().z;
  const float angle = Angle(isRocking, static_cast<float>(engine::Time::Now()) + phase);
  transform.SetLocalEuler({0, 0, angle});
}

}  // namespace game
