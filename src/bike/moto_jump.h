// Makes bikes fly farther off ramps and bumps, and bounce off the roofs of cars.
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
  /// Invisible box that detects landings on cars. Only active in the air.
  engine::Ref<engine::SceneObject> colliderObject;
  engine::LayerMask levelMask = engine::LayerBit(Layer::Level);
  float jumpPowerMult = 8.5f;  // strength with which the bike bounces off a car's roof
  float speedBoosterInJump = 1.1f;
  float speedBoosterInJumpWithNitro = 1.5f;

  void Constructor(engine::Physics& physics, legacy::FirebaseParameters& parameters);

  bool IsFlying() const { return _isFlying; }
  /// Bounces the bike up and forward off the roof of a car.
  void Jump();
  /// Returns the bike's height above the road, m. Returns -1 if there is no road below.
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
  float _flightTime = 0;  // duration of the present flight so far, s
};

/// Detects landings on cars. Attached to the trigger below the bike.
class MotoJumpCollider : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<MotoJumpController> jumpController;
  // The bike has landed on the roof if it is between these heights above the car's position, m.
  engine::Vector2 bounds{1, 3};

  /// Reported when the bike lands on a car. Not reported twice in a row for the same car.
  engine::Event<> TouchDown;

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  engine::Handle _lastCarEnemyLanding;
};

}  // namespace game
