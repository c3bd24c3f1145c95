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

Vector3 PathPlacer::GetPlaceNormal(const RoadChain& chain, float distance) {
  const Place place = DistanceAtPath(chain, distance);
  return place.path->NormalAtDistance(place.distance, Ends::Stop);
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

std::optional<Vector3> PathPlacer::Recalculate(const RoadChain& chain, Vector3 worldPosition) {
  float passed = 0;
  for (const auto& road : chain) {
    const engine::BezierPath& path = road->path;
    const float start = path.PointAtTime(0).z, end = path.PointAtTime(1).z;
    if (worldPosition.z >= std::min(start, end) && worldPosition.z <= std::max(start, end)) {
      float distance = path.ClosestDistance(worldPosition);
      distance += worldPosition.z - path.PointAtDistance(distance).z;
      const Vector3 point = path.PointAtDistance(distance);
      return Vector3(worldPosition.x - point.x, worldPosition.y - point.y, distance + passed);
    }
    passed += path.Length();
  }
  return std::nullopt;
}

std::vector<Vector3> PathPlacer::GetAnchorPoints(std::span<const Vector3> vertices,
                                                 const engine::Transform& mesh, float tolerance) {
  constexpr float MiddleOfTheWall = -4.5f;  // m, where a two-lane road ends
  const float target = mesh.PointToLocal({MiddleOfTheWall, 0, 0}).x;
  std::vector<Vector3> points;
  for (const Vector3& vertex : vertices)
    if (std::abs(vertex.x - target) < tolerance) points.push_back(mesh.PointToWorld(vertex));
  return points;
}

std::vector<Vector3> PathPlacer::FilterAnchorPoints(const std::vector<Vector3>& points,
                                                    float step) {
  if (points.empty()) throw std::invalid_argument("a road mesh has no vertex near its wall");
  std::vector<Vector3> kept{points.front()};
  for (const Vector3& point : points)
    if (point.z > kept.back().z + step) kept.push_back(point);
  return kept;
}

std::vector<Vector3> PathPlacer::FilterUselessPoints(std::vector<Vector3> points, float span) {
  constexpr float Straight = 0.1f;  // degrees
  for (size_t i = 0; i + 2 < points.size();) {
    const Vector3 next = points[i + 1] - points[i], far = points[i + 2] - points[i];
    if (engine::Angle(next, far) < Straight && engine::Length(next) < span)
      points.erase(points.begin() + static_cast<std::ptrdiff_t>(i) + 1);
    else
      ++i;
  }
  return points;
}

}  // namespace game
