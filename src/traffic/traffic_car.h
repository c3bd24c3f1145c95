// What a bike needs to know of a single car that it passes, lands on or runs into. Every traffic
// car implements it, on the object that carries its colliders.
#pragma once
#include "engine/bounds.h"
#include "engine/enum_names.h"
#include "engine/math.h"
#include "engine/scene/ref.h"

namespace game {

NAMED_ENUM(Direction, Forward, Backward);  // as the player rides, or toward him

/// To which side of whoever has hit a car it stands: 1 is right. Of one straight ahead it is the
/// side where the road has less room.
inline float SideOfCar(engine::Vector3 car, engine::Vector3 hitBy) {
  constexpr float Straight = 0.4f;  // m
  const float aside = car.x - hitBy.x;
  return engine::Sign(std::abs(aside) < Straight ? hitBy.x : aside);
}

class ITrafficCar {
 public:
  virtual ~ITrafficCar() = default;

  /// Wrecked, or on its way out.
  virtual bool IsKilled() const = 0;
  virtual Direction MoveDirection() const = 0;
  virtual bool IsRampCar() const = 0;
  /// Of its origin, on the road.
  virtual engine::Vector3 CarPosition() const = 0;
  /// Of its body, seen from there.
  virtual const engine::Bounds& CarBody() const = 0;

  /// Whether this bike's overtake of it has counted; forgotten when the car is used anew. The
  /// argument names the component that counts.
  virtual bool ScoredBy(engine::Handle overtakeRegister) const = 0;
  virtual void MarkAsOvertaken(engine::Handle overtakeRegister) = 0;
};

}  // namespace game
