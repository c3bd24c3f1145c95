#include "road/road_plan.h"

#include <algorithm>
#include <cmath>

#include "engine/math.h"

namespace game {

bool CarEnemyTrigger::IsFor(TrafficType traffic, LineCount lines) const {
  const bool isOneWay = traffic == TrafficType::Forward;
  switch (Parking) {
    case DirectionParking::Left:
      return isOneWay && lines == LineCount::FourAndTrafficRight;
    case DirectionParking::Stay:
      return isOneWay;
    case DirectionParking::None:
      return traffic != TrafficType::Backward;
    case DirectionParking::Right:
      // On a road where all cars drive toward the player, they can only park at the edge.
      return traffic != TrafficType::Backward || (LaneShift == 0 && Length == 0);
  }
  return false;
}

engine::StreetLamps RoadPlan::LampLight() const {
  constexpr float Arm = 2.95f;        // m from the post of a lamp to its light
  constexpr float OutOfReach = 1000;  // x of a row that does not exist, m; no light comes from it
  engine::StreetLamps light{.RightX = OutOfReach, .LeftX = OutOfReach};
  bool hasLamps = false;
  for (const SceneryRow& row : Edges) {
    if (row.Models.front() != "lamp") continue;
    const bool isRight = row.X > 0;
    (isRight ? light.RightX : light.LeftX) = row.X + (isRight ? -Arm : Arm);
    (isRight ? light.RightStart : light.LeftStart) = row.Shift;
    light.Spacing = row.Every;
    hasLamps = true;
  }
  return hasLamps ? light : Lamps;
}

float CarEnemyTrigger::SteeringWay(float aside) {
  constexpr float ShortestWay = 45;       // m of road that even a small step to the side needs
  constexpr float LengthPerMetre = 8.5f;  // m of road that each metre to the side needs
  return std::max(ShortestWay, LengthPerMetre * std::abs(aside));
}

float CarEnemyTrigger::WayIn(float z) const {
  const float lane = LaneDriven(), line = Line(), straight = At - Length;
  const float begins = straight - SteeringWay(line - lane);
  return engine::Lerp(lane, line,
                      engine::SmoothStep(0, 1, engine::InverseLerp(begins, straight, z)));
}

float CarEnemyTrigger::LaneDriven() const {
  constexpr float RightLaneX = 1.5f;  // x of cars in the right lane, m
  return Lane == RoadSide::Right ? RightLaneX : -RightLaneX;
}

float CarEnemyTrigger::Line() const {
  // x of parked cars at the side of the road, m.
  constexpr float RightParkingX = 4.9f, LeftParkingX = -12.9f;
  const float lane = LaneDriven();
  if (LaneShift != 0) return lane + LaneShift;
  if (Parking == DirectionParking::Left) return LeftParkingX;
  return Parking == DirectionParking::Right ? RightParkingX : lane;
}

}  // namespace game
