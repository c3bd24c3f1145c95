// The arithmetic of a chain of road paths.
//
// A road coordinate (x, y, z) is z metres along the chain from its start, x metres to the right and
// y metres up.
#pragma once
#include <optional>
#include <span>

#include "road/road_path.h"

namespace engine {
class Mesh;
}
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

  // --- a path from the vertices of a road mesh
  /// Those near the line on which a two-lane road ends on the left, in the world.
  static std::vector<engine::Vector3> GetAnchorPoints(const engine::Mesh& mesh,
                                                      const engine::Matrix4& place,
                                                      float tolerance);
  /// At least so far apart along z.
  static std::vector<engine::Vector3> FilterAnchorPoints(const std::vector<engine::Vector3>& points,
                                                         float step);
};

}  // namespace game
