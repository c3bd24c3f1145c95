// Crates, barrels and other props that stand on the road and fly off when they are hit.
#pragma once
#include "engine/async/routine.h"
#include "engine/physics/physics.h"

namespace game {

class Race;

/// Lengthens the trigger of a prop when the player approaches fast. So the prop flies off before
/// the bike's wheel is inside the prop.
class NewCollisionTrigger : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::BoxCollider> box;

  void Constructor(Race& race) { _race = &race; }
  /// Makes the trigger as long as the prop again, and stops changing it. Called when the prop is
  /// hit.
  void Rest();

 protected:
  void OnStart() override { _length = box->size.z; }
  void OnPhysicsStep() override;

 private:
  void LengthenBy(float ahead);

  Race* _race = nullptr;
  float _length = 0;  // m, length of the prop
  bool _isResting = false;
};

/// How a prop flies when it is hit: low and to the side, so that the player can see the road.
struct DynamicObstacleConfig {
  float speedKept = 0.97f;  // a bike that hits the prop keeps this share of its speed
  // Speed of the prop, as a factor of the bike's speed. Above 1, so that the prop flies ahead.
  float push = 1.1f;
  float drag = 1;           // how quickly the air slows the prop down, 1/s
  float up[2] = {1.5f, 4};  // lowest and highest speed of the prop upward, m/s
  float aside[2] = {4, 9};  // lowest and highest speed of the prop to the side, m/s
  float spin = 12;          // greatest speed of the prop's rotation, radians/s
  float lifeTime = 2;       // s from the hit until the prop disappears
};

class NewCollisionObstacle : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template; body and trigger are on the same object
  DynamicObstacleConfig config;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<engine::BoxCollider> trigger;

  void OnTriggerEnter(engine::Collider& other) override;

 protected:
  void OnCreated() override;

 private:
  engine::Routine Vanish();
};

}  // namespace game
