// Tells riders about the traffic around them. The current CarEnemySpawner writes this data. Without
// a spawner the road is empty.
#pragma once
#include <vector>

#include "engine/math.h"
#include "road/lanes.h"
#include "traffic/lane_shift.h"

namespace game {

/// A car or an obstacle on the road, at its present place.
struct CarOnRoad {
  engine::Vector3 position{0, 0, 0};
  float rear = 0;                          // z of the car's rear end
  bool isRamp = false;                     // true if bikes can ride over the car
  float length = 4.5f, halfWidth = 0.95f;  // m
  float speed = 0;                         // m/s; negative if the car drives toward the player
  const void* car = nullptr;               // identifies the car; not set for an obstacle
};

class RoadTrafficService {
 public:
  // The spawner of the current race sets all these fields.
  const void* writer = nullptr;  // the current spawner; null if the road is empty
  std::vector<CarOnRoad> cars;   // cars on the road, in the order in which they came
  float speed = 25;              // speed of cars in the player's direction, m/s
  float speedOpposite = 25;      // speed of cars that drive toward the player, m/s
  bool isHighway = false;        // true if two lanes run in the player's direction
  bool isWrongWay = false;       // true if all cars drive toward the player
  float ownSideFrom = 0;         // x where the lanes in the player's direction begin
  const std::vector<LaneShift>* detours = nullptr;  // detours on the player's half of the road

  void Clear() { *this = {}; }

  /// True if the lane at `x` runs in the player's direction.
  bool IsOwnSide(float x) const { return x >= ownSideFrom; }
  /// Returns the x at which riders pass `z` if they usually ride at `x`. It differs from `x` where
  /// a lane is closed.
  float LineAt(float z, float x) const {
    if (detours && std::abs(x) < LaneWidth)
      for (const LaneShift& detour : *detours) x = detour.LineAt(z, x);
    return x;
  }
};

}  // namespace game
