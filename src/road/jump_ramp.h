// A ramp of planks that makes bikes jump. Its size must match the 3D model jump_ramp.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/math.h"

namespace game {

struct JumpRamp {
  static constexpr float Length = 14, Height = 0.5f, HalfWidth = 1.7f;  // size of the ramp, m

  /// Returns the height of the ramp, m, at `way` metres from its start. The ramp gets steeper
  /// toward its end.
  static float HeightAt(float way) {
    const float share = way / Length;
    return Height * (share < 1 ? share * share : 2 * share - 1);
  }
  /// Returns the height, m, of a fast bike at `way` metres from the ramp's start. Behind the ramp
  /// the bike flies and falls.
  static float FlightAt(float way) {
    constexpr float Speed = 65;       // speed of the bike, m/s
    constexpr float Gravity = 9.81f;  // m/s²
    const float time = std::max(0.f, way - Length) / Speed;
    return HeightAt(way) - Gravity * time * time / 2;
  }
  /// Returns points along the middle of the ramp. The ramp's ground is built from these points.
  static std::vector<engine::Vector3> Points() {
    std::vector<engine::Vector3> points;
    for (float way = 0; way <= Length; ++way) points.push_back({0, HeightAt(way), way});
    return points;
  }
};

}  // namespace game
