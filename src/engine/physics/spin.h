// The spin that turns a body from here to there.
#pragma once
#include "engine/math.h"

namespace engine {

/// rad/s, to be there after so many seconds.
inline Vector3 SpinToward(Quaternion now, Quaternion wanted, float seconds) {
  const Quaternion turn = wanted * glm::conjugate(now);
  const Vector3 axis{turn.x, turn.y, turn.z};
  const float angle = 2 * std::atan2(Length(axis), std::abs(turn.w)) * Sign(turn.w);
  return Normalized(axis) * (angle / seconds);
}

}  // namespace engine
