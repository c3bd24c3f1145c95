/*
 * Treats the paths of a chain as one road laid end to end. DistanceAtPath turns a road z into a
 * path and a distance on it. Put and GetPlacePosition look up that point and add x and y along the
 * world axes, so both throw where CanPlace is false.
 */
#include "road/path_placer.h"

#include <stdexcept>

#include <fmt/format.h>

namespace game {

using engine::Vector3;
using Ends = engine::BezierPath::Ends;

PathPlacer::Place PathPlacer::DistanceAtPath(const RoadChain& chain, float z) {
  float passed = 0;
  for (const auto& road : chain) {
    const float length = road->path.Length();
    // With paths of 100 m and 50 m, z = 120 gives 20 m on the second path, z = 100 gives its
    // start, and z = 150 throws.
    if (z < passed + length) return {&road->path, z - passed};
    passed += length;
  }
  throw std::out_of_range(fmt::format("{} m lie beyond the end of the road at {} m", z, passed));
}

bool PathPlacer::CanPlace(const RoadChain& chain, Vector3 position) {
  float length = 0;
  for (const auto& road : chain) length += road->path.Length();
  return !chain.empty() && position.z < length;
}

void PathPlacer::Put(const RoadChain& chain, engine::Transform& transform, Vector3 position,
                     Vector3 rotation, bool usesPathRotation) {
  const Place place = DistanceAtPath(chain, position.z);
  transform.SetPosition(place.path->PointAtDistance(place.distance) +
                        Vector3(position.x, position.y, 0));
  // Without the path's rotation, the turns below add to the rotation that the transform already
  // has.
  if (usesPathRotation)
    transform.SetRotation(engine::LookRotation(place.path->DirectionAtDistance(place.distance)));
  for (const auto& [degrees, axis] :
       {std::pair(rotation.x, engine::Right), std::pair(rotation.y, engine::Up),
        std::pair(rotation.z, engine::Forward)})
    transform.SetRotation(transform.Rotation() * engine::AngleAxis(degrees, axis));
}

Vector3 PathPlacer::GetPlacePosition(const RoadChain& chain, Vector3 position) {
  const Place place = DistanceAtPath(chain, position.z);
  return place.path->PointAtDistance(place.distance, Ends::Stop) +
         Vector3(position.x, position.y, 0);
}

Vector3 PathPlacer::ClosestPointOnPath(const RoadChain& chain, Vector3 position) {
  Vector3 best = engine::Zero;
  float bestDistance = INFINITY;
  for (const auto& road : chain) {
    const Vector3 point = road->path.ClosestPoint(position);
    const float distance = engine::Distance(point, position);
    // On a tie the earlier path wins. An empty chain leaves the zero vector.
    if (distance >= bestDistance) continue;
    bestDistance = distance;
    best = point;
  }
  return best;
}

}  // namespace game
