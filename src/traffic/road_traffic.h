// What riders know of the traffic around them.
#pragma once
#include <vector>

#include "engine/math.h"

namespace game {

/// One car on the road, as it stands now.
struct CarOnRoad {
  engine::Vector3 position{0, 0, 0};
  float rear = 0;                          // z of its rear end
  bool isRamp = false;                     // a way up, not an obstacle
  float length = 4.5f, halfWidth = 0.95f;  // m
  float speed = 0;                         // m/s along the road; below 0 it comes toward the player
  const void* car = nullptr;               // the same from step to step; none: something in the way
};

class IRoadTraffic {
 public:
  virtual ~IRoadTraffic() = default;

  /// In the order in which they came onto the road.
  virtual const std::vector<CarOnRoad>& CarsOnRoad() const = 0;
  /// m/s
  virtual float TrafficSpeed() const = 0;
  /// +1 where one drives on the right, -1 on the left: x times this is positive on the own side.
  virtual float HandOfTraffic() const = 0;
  /// All lanes run one way.
  virtual bool IsHighway() const = 0;
  /// All cars come toward the player.
  virtual bool IsWrongWay() const = 0;
  /// The lane at x is one of the player's: whoever drives there goes his way.
  virtual bool IsOwnSide(float x) const { return x >= 0; }
  /// Where the road leads somebody at z whose own line lies at x: past a lane that is closed, say.
  virtual float LineAt(float /*z*/, float x) const { return x; }
};

}  // namespace game
