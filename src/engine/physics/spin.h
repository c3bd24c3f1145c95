// Calculates the spin that turns a body to a new rotation.
#pragma once
#include "engine/math.h"

namespace engine {

/// Spin in rad/s that reaches `wanted` after so many seconds.
inline Vector3 SpinToward(Quaternion now, Quaternion wanted, float seconds) {
  const Quaternion turn = wanted * glm::conjugate(now);
  const Vector3 axis{turn.x, turn.y, turn.z};
  const float angle = 2 * std::atan2(Length(axis), std::abs(turn.w)) * Sign(turn.w);
  return Normalized(axis) * (angle / seconds);
}

}  // namespace engine
