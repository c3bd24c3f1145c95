// An axis-aligned bounding box. With it, the game tells quickly whether two objects can touch, or
// whether an object can be visible.
#pragma once
#include "engine/math.h"

namespace engine {

struct Bounds {
  Vector3 min{0, 0, 0}, max{0, 0, 0};

  /// Returns a box that contains no point yet. It grows with each Add.
  static Bounds Empty() {
    return {{INFINITY, INFINITY, INFINITY}, {-INFINITY, -INFINITY, -INFINITY}};
  }
  bool IsEmpty() const { return min.x > max.x; }

  Vector3 Center() const { return (min + max) * 0.5f; }
  Vector3 Size() const { return max - min; }
  Vector3 ClosestPoint(Vector3 point) const { return glm::clamp(point, min, max); }
  bool Contains(Vector3 point) const { return ClosestPoint(point) == point; }
  bool Touches(const Bounds& other) const {
    return min.x <= other.max.x && max.x >= other.min.x && min.z <= other.max.z &&
           max.z >= other.min.z && min.y <= other.max.y && max.y >= other.min.y;
  }

  void Add(Vector3 point) {
    min = glm::min(min, point);
    max = glm::max(max, point);
  }
  void Add(const Bounds& other) {
    min = glm::min(min, other.min);
    max = glm::max(max, other.max);
  }
  /// Moves, turns and scales the box. Returns the axis-aligned box around the result.
  Bounds Moved(const Matrix4& pose) const {
    if (IsEmpty()) return *this;
    const Vector3 center = Vector3(pose * Vector4(Center(), 1)), half = Size() * 0.5f;
    const Vector3 reach = glm::abs(Vector3(pose[0])) * half.x + glm::abs(Vector3(pose[1])) * half.y +
                          glm::abs(Vector3(pose[2])) * half.z;
    return {center - reach, center + reach};
  }
};

}  // namespace engine
