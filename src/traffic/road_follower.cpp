#include "traffic/road_follower.h"

#include "road/level_road_service.h"

namespace game {

using engine::Vector3;
using Ends = engine::BezierPath::Ends;

namespace {

/// Returns the distance along the path to `position`, which may be above or below the road.
float StartDistance(const engine::BezierPath& path, Vector3 position) {
  // Searches again if the path is higher or lower than `position` by more than this, m.
  constexpr float HeightTolerance = 3;
  float distance = path.ClosestDistance(position);
  for (int attempt = 0; attempt < 3; ++attempt) {
    const float height = path.PointAtDistance(distance, Ends::Stop).y;
    if (std::abs(height - position.y) <= HeightTolerance) break;
    position.y = height;
    distance = path.ClosestDistance(position);
  }
  return distance;
}

}  // namespace

std::optional<RoadFollower> RoadFollower::At(const LevelRoadService& road, Vector3 position,
                                             bool isOncoming, Axles axles) {
  RoadFollower follower;
  follower._direction = isOncoming ? -1.f : 1.f;
  follower._axles = axles;
  if (!road.HasRoad()) {
    follower._distance = position.z;
    follower._aside = position.x;
    return follower;
  }
  const auto& paths = road.PathCreators();
  for (size_t i = 0; i < paths.size(); ++i) {
    const engine::BezierPath& path = paths[i]->path;
    const float one = path.Vertex(0).z, other = path.Vertex(path.VertexCount() - 1).z;
    if (position.z < std::min(one, other) || position.z > std::max(one, other)) continue;
    follower._road = &road;
    follower._path = i;
    follower._distance = StartDistance(path, position);
    follower._aside = position.x - path.PointAtDistance(follower._distance, Ends::Stop).x;
    return follower;
  }
  return std::nullopt;
}

void RoadFollower::Branch(const engine::BezierPath& path) {
  const Vector3 place = PointAt(_distance);
  _distance = _branchStart = path.ClosestDistance(place);
  _branchOffset = place - path.PointAtDistance(_distance, Ends::Stop);
  _branch = &path;
}

void RoadFollower::JoinFrom(const engine::BezierPath& path, float distance) {
  _distance = distance;
  _branch = &path;
  _joins = true;
}

bool RoadFollower::Advance(float distance) {
  _distance += distance * Heading();
  if (_branch && _distance < _branch->Length() - (_joins ? _axles.front : 0)) return true;
  if (_branch) {
    const auto road =
        _joins && _road ? At(*_road, PointAt(_distance), _direction < 0, _axles) : std::nullopt;
    if (!road) return false;
    const auto* kept = detours;
    *this = *road;
    detours = kept;
  }
  if (!_road) return true;
  const auto& paths = _road->PathCreators();
  while (_path < paths.size()) {
    const float length = paths[_path]->path.Length();
    if (_distance >= length) {
      if (_path + 1 == paths.size()) return false;
      _distance -= length;
      ++_path;
    } else if (_distance < 0) {
      if (_path == 0) return false;
      _distance += paths[--_path]->path.Length();
    } else {
      return true;
    }
  }
  return false;  // the path no longer exists: a new road with fewer paths has replaced the old one
}

/// Starts a gradual lane change, front wheels first. Can also be called during a lane change.
void RoadFollower::ChangeLine(float line) {
  constexpr float ShortestChange = 35;     // m of road that even a small step to the side needs
  constexpr float LengthPerMetre = 11.7f;  // m of road that each metre to the side needs
  const float length = std::max(ShortestChange, LengthPerMetre * std::abs(line - Line()));
  const float z = PointAt(_distance + _axles.front * Heading()).z;
  if (_lineBefore) _aside = _lineBefore->LineAt(z, _aside);
  _lineBefore = _lineChange;
  _lineChange = LaneShift::Beyond(z + length * _direction, _direction < 0, line, length);
}

void RoadFollower::StayOn(float line) {
  _aside = line;
  _lineBefore = _lineChange = std::nullopt;
}

bool RoadFollower::MoveBack(float distance) {
  if (_branch) return false;
  for (auto* change : {&_lineBefore, &_lineChange})
    if (*change) (*change)->MoveBack(distance);
  if (ownShift) ownShift->MoveBack(distance);
  if (!_road) {
    _distance -= distance;
    return true;
  }
  const engine::BezierPath& path = _road->PathCreators()[_path]->path;
  const Vector3 place = path.PointAtDistance(_distance, Ends::Stop) - engine::Forward * distance;
  _distance = path.ClosestDistance(place);
  // Corrects the small error in the distance along the path, so that the car does not jump.
  for (int i = 0; i < 3; ++i) _distance += place.z - path.PointAtDistance(_distance, Ends::Stop).z;
  return true;
}

float RoadFollower::LineAt(float z) const {
  float line = _aside;
  for (const auto& change : {_lineBefore, _lineChange})
    if (change) line = change->LineAt(z, line);
  if (detours)
    for (const LaneShift& shift : *detours) line = shift.LineAt(z, line);
  return ownShift ? ownShift->LineAt(z, line) : line;
}

float RoadFollower::HeightAt(float z) const {
  float height = ownShift ? ownShift->HeightAt(z) : 0;
  if (detours)
    for (const LaneShift& shift : *detours) height += shift.HeightAt(z);
  return height;
}

float RoadFollower::ShiftAhead(float distance) const {
  return PointAt(_distance + distance * Heading()).x - PointAt(_distance).x;
}

Vector3 RoadFollower::PointAt(float distance) const {
  if (_branch) {
    constexpr float BlendLength = 60;  // m of road until the car is exactly on its new path
    const float left = 1 - engine::SmoothStep(0, 1, (distance - _branchStart) / BlendLength);
    return _branch->PointAtDistance(distance, Ends::Stop) + _branchOffset * left;
  }
  if (!_road) return {LineAt(distance), HeightAt(distance), distance};
  const auto& paths = _road->PathCreators();
  size_t path = _path;
  if (distance < 0 && path > 0)
    distance += paths[--path]->path.Length();
  else if (distance > paths[path]->path.Length() && path + 1 < paths.size())
    distance -= paths[path++]->path.Length();
  const Vector3 middle = paths[path]->path.PointAtDistance(distance, Ends::Stop);
  return middle + engine::Right * LineAt(middle.z) + engine::Up * HeightAt(middle.z);
}

engine::Pose RoadFollower::GetPose() const {
  const Vector3 front = PointAt(_distance + _axles.front * Heading());
  const Vector3 rear = PointAt(_distance + _axles.rear * Heading());
  const float share = -_axles.rear / (_axles.front - _axles.rear);
  return {engine::Lerp(rear, front, share), engine::LookRotation(front - rear)};
}

}  // namespace game
