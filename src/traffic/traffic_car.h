// Tells a bike about a car that it passes, hits or lands on. Every traffic car implements this
// interface, on the object with the colliders.
#pragma once
#include "engine/bounds.h"
#include "engine/enum_names.h"
#include "engine/math.h"
#include "engine/scene/ref.h"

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

class ITrafficCar {
 public:
  virtual ~ITrafficCar() = default;

  /// True for a wreck.
  virtual bool IsKilled() const = 0;
  virtual Direction MoveDirection() const = 0;
  virtual bool IsRampCar() const = 0;
  /// Returns the car's position on the road.
  virtual engine::Vector3 CarPosition() const = 0;
  /// Returns the bounds of the car's body, relative to its position.
  virtual const engine::Bounds& CarBody() const = 0;

  /// True if a bike has already been counted as overtaking this car. `overtakeRegister` is the
  /// OvertakeRegister of that bike. When the car is reused, all bikes can overtake it again.
  virtual bool ScoredBy(engine::Handle overtakeRegister) const = 0;
  virtual void MarkAsOvertaken(engine::Handle overtakeRegister) = 0;
};

}  // namespace game
