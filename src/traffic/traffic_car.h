// What a bike needs to know about a car that it passes, hits or lands on. Every traffic car
// implements it, on the object with the colliders.
#pragma once
#include "engine/bounds.h"
#include "engine/enum_names.h"
#include "engine/math.h"
#include "engine/scene/ref.h"

namespace game {

NAMED_ENUM(Direction, Forward, Backward);  // the player's direction, or toward the player

/// Returns 1 if the car is to the right of whatever hit it, -1 if to the left. If the car is
/// straight ahead, the side with less road counts.
inline float SideOfCar(engine::Vector3 car, engine::Vector3 hitBy) {
  constexpr float Straight = 0.4f;  // m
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
  /// The car's origin, on the road.
  virtual engine::Vector3 CarPosition() const = 0;
  /// Bounds of the body, from the car's origin.
  virtual const engine::Bounds& CarBody() const = 0;

  /// True if this bike's overtake was already counted. Resets when the car is reused. The argument
  /// is the component that counts.
  virtual bool ScoredBy(engine::Handle overtakeRegister) const = 0;
  virtual void MarkAsOvertaken(engine::Handle overtakeRegister) = 0;
};

}  // namespace game
