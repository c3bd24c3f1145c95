// What riders know about the traffic around them.
#pragma once
#include <vector>

#include "engine/math.h"

namespace game {

/// A car or an obstacle on the road, as it is now.
struct CarOnRoad {
  engine::Vector3 position{0, 0, 0};
  float rear = 0;                          // z of the rear end
  bool isRamp = false;                     // can be driven over
  float length = 4.5f, halfWidth = 0.95f;  // m
  float speed = 0;                         // m/s; negative if it comes toward the player
  const void* car = nullptr;               // identifies the car; none for an obstacle
};

class IRoadTraffic {
 public:
  virtual ~IRoadTraffic() = default;

  /// In the order in which the cars came onto the road.
  virtual const std::vector<CarOnRoad>& CarsOnRoad() const = 0;
  /// m/s, in the player's direction.
  virtual float TrafficSpeed() const = 0;
  /// 1 if traffic drives on the right, -1 on the left. `x` times this is positive on the player's
  /// own side.
  virtual float HandOfTraffic() const = 0;
  /// True if all lanes run in the player's direction.
  virtual bool IsHighway() const = 0;
  /// True if all cars come toward the player.
  virtual bool IsWrongWay() const = 0;
  /// True if the lane at `x` runs in the player's direction.
  virtual bool IsOwnSide(float x) const { return x >= 0; }
  /// The x at `z` of a rider who usually keeps `x`. Differs at closed lanes, for example.
  virtual float LineAt(float /*z*/, float x) const { return x; }
};

}  // namespace game
