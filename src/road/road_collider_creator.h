// Builds the solid ground of a road or a ramp from the points of its middle line. The ground is a
// single strip, so that wheels feel no joints. A ramp can have sloping borders, so that bikes can
// ride up from the side.
#pragma once
#include <vector>

#include "engine/math.h"

namespace engine {
class SceneObject;
}
namespace game {

struct RoadColliderCreator {
  struct Border {
    float width = 0;  // width of a ramp's sloping border, m
    float drop = 0;   // m by which the border's outer edge is lower than its inner edge
  };

  float halfWidth = 2;  // half the width of the ground without its borders, m
  Border leftBorder, rightBorder;

  /// Adds solid ground to `road`. `points` is the middle line of the ground, relative to `road`.
  void CreateRoadColliders(engine::SceneObject& road,
                           const std::vector<engine::Vector3>& points) const;
};

}  // namespace game
