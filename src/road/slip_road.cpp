#include "road/slip_road.h"

#include <algorithm>

namespace game {

using engine::Vector3;

SlipRoad SlipRoad::To(Vector3 overpass, bool joins, bool isOncoming) {
  constexpr float LaneX = 1.5f;      // x of cars that drive in the right lane, m
  constexpr float SlipRoadX = 8.6f;  // x of cars that drive on the slip road, m
  // Between z `ClimbStart` and z `ClimbEnd`, the slip road climbs to the bridge, which is `Deck`
  // metres high. The bridge is at z 0.
  constexpr float ClimbStart = -130, ClimbEnd = -6, Deck = 7.8f;
  constexpr float PathStart = -216;      // z where the path of the cars begins
  constexpr float LaneChangeEnd = -140;  // z where cars have reached the slip road
  constexpr float Step = 10;             // distance between two points of the cars' path, m
  constexpr Vector3 Bridge[] = {{8.7f, Deck, -12}, {10, Deck, -6},    {14, Deck, -3.2f},
                                {22, Deck, -2.6f}, {60, Deck, -2.6f}, {146, Deck, -2.6f}};
  const auto smoothShare = [](float from, float to, float value) {
    return engine::SmoothStep(0, 1, engine::InverseLerp(from, to, value));
  };
  std::vector<Vector3> points;
  for (float z = PathStart; z < Bridge[0].z - Step / 2; z += Step)
    points.push_back({engine::Lerp(LaneX, SlipRoadX, smoothShare(-Beginning, LaneChangeEnd, z)),
                      Deck * smoothShare(ClimbStart, ClimbEnd, z), z});
  for (const Vector3 point : Bridge) points.push_back(point);
  if (joins) std::ranges::reverse(points);
  if (joins != isOncoming)  // mirrors the path if the slip road lies past the overpass
    for (Vector3& point : points) point.z = -point.z;
  for (Vector3& point : points) point += Vector3(0, overpass.y, overpass.z);
  return {engine::BezierPath(points), overpass.z, overpass.y, joins, isOncoming};
}

SlipRoad SlipRoad::FromTheSide(Vector3 place, float spawnProbability) {
  constexpr Vector3 StopLine{11, 0, 2};
  constexpr Vector3 Way[] = {{74, 0, 2},   {50, 0, 2},   {30, 0, 2}, {16, 0, 2},    StopLine,
                             {7, 0, 3.2f}, {3.6f, 0, 7}, {2, 0, 13}, {1.5f, 0, 20}, {1.5f, 0, 45}};
  std::vector<Vector3> points;
  for (const Vector3 point : Way) points.push_back(point + Vector3(0, place.y, place.z));
  SlipRoad road{engine::BezierPath(points), place.z, place.y, true};
  road.line = road.path.ClosestDistance(StopLine + Vector3(0, place.y, place.z));
  road.spawnProbability = spawnProbability;
  return road;
}

}  // namespace game
