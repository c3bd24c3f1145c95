// The ground of a road or a ramp, made from the points of its middle line. One smooth strip,
// without joints that wheels could feel. Beside a ramp, borders lead down: who comes from the side
// rides up.
#pragma once
#include <vector>

#include "engine/math.h"

namespace engine {
class SceneObject;
}
namespace game {

struct RoadColliderCreator {
  struct Border {
    float width = 0;  // m
    float drop = 0;   // m that its outer edge lies lower; 0: it is level
  };

  float halfWidth = 2;  // m, without the borders
  Border leftBorder, rightBorder;

  /// Adds the ground along these points, which are the road's own.
  void CreateRoadColliders(engine::SceneObject& road,
                           const std::vector<engine::Vector3>& points) const;
};

}  // namespace game
