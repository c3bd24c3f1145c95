// Calculates positions on a road that consists of several paths.
//
// In a road coordinate (x, y, z), z is the distance from the start along the road. x goes to the
// right and y up. All are in metres.
#pragma once
#include "road/road_path.h"

namespace game {

class PathPlacer {
 public:
  struct Place {
    const engine::BezierPath* path;
    float distance;  // distance from the start of the path, m
  };

  /// Returns the path of the road that leads past `z`, and the place of `z` on this path. A `z`
  /// before the start is on the first path. Throws if the road ends before `z`.
  static Place DistanceAtPath(const RoadChain& chain, float z);
  static bool CanPlace(const RoadChain& chain, engine::Vector3 position);

  /// Puts an object on the road and then rotates it: first about its right axis, then up, then
  /// forward. Each rotation uses the axes that the previous rotation produced.
  static void Put(const RoadChain& chain, engine::Transform& transform, engine::Vector3 position,
                  engine::Vector3 rotation, bool usesPathRotation);
  static engine::Vector3 GetPlacePosition(const RoadChain& chain, engine::Vector3 position);
  static engine::Vector3 ClosestPointOnPath(const RoadChain& chain, engine::Vector3 position);
};

}  // namespace game
