// Stops collisions from throwing a bike into the air. A bike that touches a car or a rival stays on
// the road. Landings and ramps work as usual. A bike never rises through a ceiling.
#pragma once
#include "bike/touch_observers.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;
class MotoDeath;

class BounceImpulseCorrector : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CollisionObserver> collisionObserver;
  engine::Ref<MotoDeath> death;  // the bike is not limited while it has no rider
  float bounceLimit = 9;         // m/s; the vertical speed may grow by this much in a frame
  float afterTouch = 0.6f;  // seconds for which `touchLimit` applies after touching a car or bike
  float touchLimit = 2;     // m/s; the upward speed may grow by this much in that time
  float headroom = 1.8f;    // metres from the wheels to just above the rider's helmet

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// Allows sudden jumps for `seconds`. Ramps call it.
  void LeaveAlone(float seconds);

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void Touched(const engine::Collision& collision);
  void StayUnderCeiling();

  engine::Physics* _physics = nullptr;
  float _previous = 0;  // m/s; upward speed in the last frame
  double _aloneUntil = -1;
  double _touchedUntil = -1;
  float _before = 0;  // m/s; upward speed in the last step without a touch
};

/// Allows unlimited jumps off a traffic car while the car is a ramp. Part of every traffic car.
class BounceImpulseCorrectorController : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  float duration = 2;  // seconds after the last touch

  void OnCollisionEnter(const engine::Collision& collision) override;
};

}  // namespace game
