// A ramp of planks that makes bikes jump. Its size must match the 3D model jump_ramp.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/math.h"

namespace game {

struct JumpRamp {
  static constexpr float Length = 14, Height = 0.5f, HalfWidth = 1.7f;  // size of the ramp, m

  /// Returns the height of the ramp, m, at `distance` metres from its start. The ramp gets steeper
  /// toward its end.
  static float HeightAt(float distance) {
    const float share = distance / Length;
    return Height * (share < 1 ? share * share : 2 * share - 1);
  }
  /// Returns the height, m, of a fast bike at `distance` metres from the ramp's start. Past the
  /// ramp, the bike flies and falls.
  static float FlightAt(float distance) {
    constexpr float Speed = 65;       // speed of the bike, m/s
    constexpr float Gravity = 9.81f;  // m/s²
    const float time = std::max(0.f, distance - Length) / Speed;
    return HeightAt(distance) - Gravity * time * time / 2;
  }
  /// Returns points along the middle of the ramp. The ramp's ground is built from these points.
  static std::vector<engine::Vector3> Points() {
    std::vector<engine::Vector3> points;
    for (float distance = 0; distance <= Length; ++distance)
      points.push_back({0, HeightAt(distance), distance});
    return points;
  }
};

}  // namespace game
