// Takes out sudden leaps: a contact that throws a bike up within one frame is none that a player
// understands, and who brushes a car or a rival stays on the road. Landings and ramps are left
// alone. Under a ceiling nobody rises farther than to it.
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
  float bounceLimit = 9;         // m/s that the vertical speed may grow in a frame
  float afterTouch = 0.6f;       // s after a touch; until then
  float touchLimit = 2;          // m/s that it may grow in all
  float headroom = 1.8f;         // m from the wheels to over his helmet

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// Leaps are wanted for a while: ramps ask for it.
  void LeaveAlone(float seconds);

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void Touched(const engine::Collision& collision);
  void StayUnderCeiling();

  engine::Physics* _physics = nullptr;
  float _previous = 0;  // m/s up, a frame ago
  double _aloneUntil = -1;
  double _touchedUntil = -1;
  float _before = 0;  // m/s up, in the last step without a touch
};

/// On a car of the traffic. While it is a ramp, it throws whoever rides up it as high as it likes.
class BounceImpulseCorrectorController : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<CarEnemy> car;
  float duration = 2;  // s after the last touch

  void OnCollisionEnter(const engine::Collision& collision) override;
};

}  // namespace game
