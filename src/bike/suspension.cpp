#include "bike/suspension.h"

#include "bike/car_control.h"
#include "bike/upgrades.h"

namespace game {

void Suspension::OnStart() {
  const Upgrades& upgrades = *control->upgrades;
  for (size_t i = 0; i < _travel.size(); ++i) {
    engine::WheelCollider& wheel = *control->wheels[i];
    _travel[i] = std::max(leastTravel, wheel.suspensionDistance * upgrades.suspension_length_mul);
    // Keeps the wheel's hub at the same height when its spring becomes shorter.
    engine::Vector3 place = wheel.transform.LocalPosition();
    place.x *= upgrades.suspension_width_mul;
    place.y -= wheel.suspensionDistance - _travel[i];
    wheel.transform.SetLocalPosition(place);
    wheel.suspensionDistance = _travel[i];
    wheel.suspensionSpring.spring *= upgrades.suspension_spring_mul;
    wheel.suspensionSpring.damper *= upgrades.suspension_damping_mul;
  }
}

void Suspension::OnPhysicsStep() {
  for (size_t i = 0; i < _travel.size(); ++i) {
    engine::WheelCollider& wheel = *control->wheels[i];
    if (wheel.IsGrounded())
      wheel.suspensionDistance =
          std::max(leastTravel, _travel[i] + Bump(wheel.transform.Position().z));
  }
}

/// Returns the height of the road's small bumps at `z`, in metres. Adds up long and short waves.
float Suspension::Bump(float z) const {
  const float phase = z * bumpsAlongTheRoad;
  return (std::sin(phase) * std::sin(2.33f * phase) + std::sin(0.33f * phase)) *
         std::sin(0.09f * phase) * microBumps;
}

}  // namespace game
