#include "road/rail_track.h"

#include <algorithm>

#include "road/road_layout.h"

namespace game {

using engine::Vector3;

namespace {
constexpr float CurveLength = 350;  // length of the curves before and after the straight part, m
}

RailTrack RailTrack::In(const RoadLayout& road, float from, float to, float line) {
  constexpr float Step = 10;  // m between two points of the railway's path
  RailTrack track{.from = from, .to = to, .line = line};
  std::vector<Vector3> points;
  for (float z = to + CurveLength; z >= from - CurveLength; z -= Step) {
    const float x = track.MiddleAt(z);
    points.push_back({x, road.LandHeight(x, z), z});
  }
  track.path = engine::BezierPath(points);
  track.enters = track.path.ClosestDistance({line, road.Height(to), to});
  return track;
}

RailTrack RailTrack::Of(const RoadLayout& road, const TrainPlan& train) {
  return In(road, train.At, train.At + train.Length);
}

float RailTrack::MiddleAt(float z) const {
  constexpr float Bend = 0.0016f;  // 1/m; the track leads away in a curve of about 310 m radius
  const float outside = std::max({from - z, z - to, 0.f});
  return line + Bend * outside * outside;
}

bool RailTrack::IsNear(float z) const {
  return z > from - CurveLength && z < to + CurveLength;
}

engine::Pose RailTrack::PoseOf(float middle, float halfWheelbase) const {
  using Ends = engine::BezierPath::Ends;
  const Vector3 front = path.PointAtDistance(middle + halfWheelbase, Ends::Stop);
  const Vector3 rear = path.PointAtDistance(middle - halfWheelbase, Ends::Stop);
  return {engine::Lerp(rear, front, 0.5f), engine::LookRotation(front - rear)};
}

void RailTrack::AddPieces(float low, float high, std::vector<RoadThing>& things) const {
  constexpr float PieceLength = 6;  // length of a piece of track, m
  // Rails up to this far from the middle of the lane are set into the asphalt, m.
  constexpr float AsphaltHalfWidth = 1.9f;
  if (high < from - CurveLength || low > to + CurveLength) return;
  for (float distance = PieceLength / 2; distance < path.Length(); distance += PieceLength) {
    const Vector3 place = path.PointAtDistance(distance);
    if (place.z < low || place.z >= high) continue;
    const bool isInRoad = place.x < Lane + AsphaltHalfWidth;
    things.push_back({isInRoad ? "road/track_in_road" : "road/track",
                      {place, engine::LookRotation(path.DirectionAtDistance(distance))}});
  }
}

}  // namespace game
