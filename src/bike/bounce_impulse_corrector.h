// Stops a bike from being thrown up by a collision. Touching a car or a rival leaves it on the
// road. Landings and ramps work as usual. Under a ceiling the bike rises no higher than the
// ceiling.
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
  engine::Ref<MotoDeath> death;  // an empty bike may fly
  float bounceLimit = 9;         // m/s; most that the vertical speed may grow in a frame
  float afterTouch = 0.6f;       // seconds after touching a car or bike
  float touchLimit = 2;          // m/s; most that the upward speed may grow in that time
  float headroom = 1.8f;         // metres from the wheels to above the rider's helmet

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// Allows sudden jumps for a while. Ramps call it.
  void LeaveAlone(float seconds);

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void Touched(const engine::Collision& collision);
  void StayUnderCeiling();

  engine::Physics* _physics = nullptr;
  float _previous = 0;  // m/s upward, in the last frame
  double _aloneUntil = -1;
  double _touchedUntil = -1;
  float _before = 0;  // m/s upward, in the last step without a touch
};

/// Lets bikes jump as high as they like off this car while it is a ramp. Part of every traffic car.
class BounceImpulseCorrectorController : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  float duration = 2;  // seconds after the last touch

  void OnCollisionEnter(const engine::Collision& collision) override;
};

}  // namespace game
