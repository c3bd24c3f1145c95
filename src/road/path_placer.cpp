#include "road/path_placer.h"

#include <stdexcept>

#include <fmt/format.h>

#include "engine/render/mesh.h"

namespace game {

using engine::Vector3;
using Ends = engine::BezierPath::Ends;

PathPlacer::Place PathPlacer::DistanceAtPath(const RoadChain& chain, float z) {
  float passed = 0;
  for (const auto& road : chain) {
    const float length = road->path.Length();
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
    if (distance >= bestDistance) continue;
    bestDistance = distance;
    best = point;
  }
  return best;
}

std::vector<Vector3> PathPlacer::GetAnchorPoints(const engine::Mesh& mesh,
                                                 const engine::Matrix4& place, float tolerance) {
  constexpr float LeftRoadEdge = -4.5f;  // x of the left edge of a two-lane road, m
  const float target = (glm::inverse(place) * engine::Vector4(LeftRoadEdge, 0, 0, 1)).x;
  std::vector<Vector3> points;
  for (const engine::Vertex& vertex : mesh.vertices)
    if (std::abs(vertex.position.x - target) < tolerance)
      points.emplace_back(place * engine::Vector4(vertex.position, 1));
  return points;
}

std::vector<Vector3> PathPlacer::FilterAnchorPoints(const std::vector<Vector3>& points,
                                                    float step) {
  if (points.empty()) throw std::invalid_argument("a road mesh has no vertex near its line");
  std::vector<Vector3> kept{points.front()};
  for (const Vector3& point : points)
    if (point.z > kept.back().z + step) kept.push_back(point);
  return kept;
}

}  // namespace game
