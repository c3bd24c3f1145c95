// Calculates the spin that turns a body to a new rotation.
#pragma once
#include "engine/math.h"

namespace engine {

/// Returns the spin in rad/s that turns a body from `now` to `wanted` in this time.
inline Vector3 SpinToward(Quaternion now, Quaternion wanted, float seconds) {
  const Quaternion turn = wanted * glm::conjugate(now);
  const Vector3 axis{turn.x, turn.y, turn.z};
  const float angle = 2 * std::atan2(Length(axis), std::abs(turn.w)) * Sign(turn.w);
  return Normalized(axis) * (angle / seconds);
}

}  // namespace engine
