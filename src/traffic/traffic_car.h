// The directions in which cars drive, and on which side of a bike they are.
#pragma once
#include "engine/enum_names.h"
#include "engine/math.h"

namespace game {

// Forward: the player's direction; Backward: toward the player.
NAMED_ENUM(Direction, Forward, Backward);

/// Returns 1 if the car is to the right of `hitBy`, -1 if to the left. If the car is straight
/// ahead, returns the side of the road on which `hitBy` is.
inline float SideOfCar(engine::Vector3 car, engine::Vector3 hitBy) {
  constexpr float Straight = 0.4f;  // m to the side; a nearer car counts as straight ahead
  const float aside = car.x - hitBy.x;
  return engine::Sign(std::abs(aside) < Straight ? hitBy.x : aside);
}

}  // namespace game
