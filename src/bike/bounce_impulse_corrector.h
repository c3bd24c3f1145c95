// Takes out sudden leaps: a contact that throws a bike up within one frame is none that a player
// understands, and who brushes a car or a rival stays on the road. Landings and ramps are left
// alone. Under a ceiling nobody rises farther than to it.
#pragma once
#include "bike/touch_observers.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class MotoDeath;

class BounceImpulseCorrector : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CollisionObserver> collisionObserver;
  engine::Ref<MotoDeath> death;  // an empty bike may fly
  float bounceLimit = 25;        // m/s that the vertical speed may grow in a frame
  float afterTouch = 0.6f;       // s after a touch; until then
  float touchLimit = 2;          // m/s that it may grow in all
  float headroom = 1.8f;         // m from the wheels to over his helmet

  void Constructor(engine::Physics& physics) { _physics = &physics; }

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void Touched(const engine::Collision& collision);
  void StayUnderCeiling();

  engine::Physics* _physics = nullptr;
  float _previous = 0;  // m/s up, a frame ago
  double _touchedUntil = -1;
  float _before = 0;  // m/s up, in the last step without a touch
};

}  // namespace game
