// Tells riders about the traffic around them.
#pragma once
#include <vector>

#include "engine/math.h"

namespace game {

/// A car or an obstacle on the road, at its present place.
struct CarOnRoad {
  engine::Vector3 position{0, 0, 0};
  float rear = 0;                          // z of the rear end
  bool isRamp = false;                     // true if bikes can ride over it
  float length = 4.5f, halfWidth = 0.95f;  // m
  float speed = 0;                         // m/s; negative if the car drives toward the player
  const void* car = nullptr;               // identifies the car; not set for an obstacle
};

class IRoadTraffic {
 public:
  virtual ~IRoadTraffic() = default;

  /// Returns the cars in the order in which they came onto the road.
  virtual const std::vector<CarOnRoad>& CarsOnRoad() const = 0;
  /// Returns the speed of the cars in the player's direction, m/s.
  virtual float TrafficSpeed() const = 0;
  /// Returns 1 if traffic drives on the right, and -1 if it drives on the left.
  virtual float HandOfTraffic() const = 0;
  /// True if all lanes run in the player's direction.
  virtual bool IsHighway() const = 0;
  /// True if all cars drive toward the player.
  virtual bool IsWrongWay() const = 0;
  /// True if the lane at `x` runs in the player's direction.
  virtual bool IsOwnSide(float x) const { return x >= 0; }
  /// Returns the x at which riders pass `z` if they usually ride at `x`. It differs from `x` where
  /// a lane is closed, for example.
  virtual float LineAt(float /*z*/, float x) const { return x; }
};

}  // namespace game
