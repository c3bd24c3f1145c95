// The arithmetic of a chain of road paths.
//
// A road coordinate (x, y, z) is z metres along the chain from its start, x metres to the right and
// y metres up.
#pragma once
#include <optional>
#include <span>

#include "road/road_path.h"

namespace game {

class PathPlacer {
 public:
  struct Place {
    const engine::BezierPath* path;
    float distance;  // along that path
  };

  /// Fails at or beyond the end of the chain. What lies before the start is on the first path.
  static Place DistanceAtPath(const RoadChain& chain, float z);
  static bool CanPlace(const RoadChain& chain, engine::Vector3 position);

  /// Turns about the object's own axes: first right, then up, then ahead, each as it stands by
  /// then.
  static void Put(const RoadChain& chain, engine::Transform& transform, engine::Vector3 position,
                  engine::Vector3 rotation, bool usesPathRotation);
  static engine::Vector3 GetPlacePosition(const RoadChain& chain, engine::Vector3 position);
  static engine::Vector3 ClosestPointOnPath(const RoadChain& chain, engine::Vector3 position);

  // A path from the vertices of a road mesh, for levels without one.
};

}  // namespace game
