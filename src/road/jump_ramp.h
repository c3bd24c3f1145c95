// A ramp of planks on the road: whoever rides up it flies. The model jump_ramp has the same
// measures.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/math.h"

namespace game {

struct JumpRamp {
  static constexpr float Length = 14, Height = 0.5f, HalfWidth = 1.7f;  // m

  /// Above the road, so many metres after its beginning. It gets steeper all the way; behind its
  /// end fast riders fly straight on.
  static float HeightAt(float way) {
    const float share = way / Length;
    return Height * (share < 1 ? share * share : 2 * share - 1);
  }
  /// Where somebody is who rides over it at a good speed: behind its end he falls.
  static float FlightAt(float way) {
    constexpr float Speed = 65, Gravity = 9.81f;  // m/s, m/s2
    const float time = std::max(0.f, way - Length) / Speed;
    return HeightAt(way) - Gravity * time * time / 2;
  }
  /// Of its middle line, to make its ground from.
  static std::vector<engine::Vector3> Points() {
    std::vector<engine::Vector3> points;
    for (float way = 0; way <= Length; ++way) points.push_back({0, HeightAt(way), way});
    return points;
  }
};

}  // namespace game
