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
  // While the rider is off the bike after a crash, the upward speed has no limit.
  engine::Ref<MotoDeath> death;
  float bounceLimit = 9;    // most that the vertical speed may grow in one frame, m/s
  float afterTouch = 0.6f;  // seconds for which `touchLimit` applies after touching a car or bike
  float touchLimit = 2;     // most growth of the upward speed after touching a car or bike, m/s
  float headroom = 1.8f;    // metres from the wheels to just above the rider's helmet

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// Allows sudden jumps for `seconds`. Called by ramps.
  void LeaveAlone(float seconds);

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void Touched(const engine::Collision& collision);
  void StayUnderCeiling();

  engine::Physics* _physics = nullptr;
  float _previousSpeed = 0;     // upward speed in the last frame, m/s
  double _aloneUntil = -1;      // game time until which sudden jumps are allowed, s
  double _touchedUntil = -1;    // game time until which `touchLimit` applies, s
  float _speedBeforeTouch = 0;  // upward speed just before the bike touched a car or bike, m/s
};

/// Lets a bike jump as high as it can after it has touched a traffic car that is a ramp. Part of
/// every traffic car.
class BounceImpulseCorrectorController : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  float duration = 2;  // the bike may jump freely for this time after it touches the ramp, s

  void OnCollisionEnter(const engine::Collision& collision) override;
};

}  // namespace game
