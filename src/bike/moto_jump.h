// Jumps: off ramps and bumps the bike flies farther than it should, and whoever lands on a car's
// roof bounces on.
#pragma once
#include "bike/touch_observers.h"
#include "data/firebase_parameters.h"
#include "engine/scene/scene.h"
#include "road/layers.h"

namespace game {

class CarControl;
class Nitro;

class MotoJumpController : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<Nitro> nitro;
  /// The landing trigger: there only while the bike is in the air.
  engine::Ref<engine::SceneObject> colliderObject;
  engine::LayerMask levelMask = engine::LayerBit(Layer::Level);
  float jumpPowerMult = 8.5f;  // of the bounce off a roof
  float speedBoosterInJump = 1.1f;
  float speedBoosterInJumpWithNitro = 1.5f;

  void Constructor(engine::Physics& physics, legacy::FirebaseParameters& parameters);

  bool IsFlying() const { return _isFlying; }
  /// The bounce off a roof: up and ahead, never aside.
  void Jump();
  /// Height over the road, m; none: over nothing.
  float GetRealYPos() const;

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  void Fly();
  void Land();

  engine::Physics* _physics = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  bool _isFlying = false;
  float _flightTime = 0;  // s
};

/// On the trigger below the bike.
class MotoJumpCollider : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<MotoJumpController> jumpController;
  engine::Vector2 bounds{1, 3};  // m above the car that count as its roof

  /// He has landed on a car. Never twice in a row on the same one.
  engine::Event<> TouchDown;

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  engine::Handle _lastCarEnemyLanding;
};

}  // namespace game
