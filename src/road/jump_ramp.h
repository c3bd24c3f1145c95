// A ramp of planks on the road: whoever rides up it flies. The model jump_ramp has the same
// measures.
#pragma once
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
  /// Of its middle line, to make its ground from.
  static std::vector<engine::Vector3> Points() {
    std::vector<engine::Vector3> points;
    for (float way = 0; way <= Length; ++way) points.push_back({0, HeightAt(way), way});
    return points;
  }
};

}  // namespace game
