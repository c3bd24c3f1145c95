// Crates, barrels and the like that stand on the road and fly when somebody hits them.
#pragma once
#include "engine/async/routine.h"
#include "engine/physics/physics.h"

namespace game {

class Race;

/// Feels ahead: the faster the player comes, the farther its box reaches toward him. So what he
/// hits flies off before his wheel is in it.
class NewCollisionTrigger : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::BoxCollider> box;

  void Constructor(Race& race) { _race = &race; }
  /// As large as the thing itself, from now on.
  void Rest();

 protected:
  void OnStart() override { _length = box->size.z; }
  void OnPhysicsStep() override;

 private:
  void Reach(float ahead);

  Race* _race = nullptr;
  float _length = 0;  // m, of the thing
  bool _isResting = false;
};

/// How they fly: out of his lane and low, then they fall back. What he rides toward stays in sight.
struct DynamicObstacleConfig {
  float speedKept = 0.97f;  // share of it, by whoever hits one
  float push = 1.1f;        // of his speed: nobody rides through what he has just hit
  float drag = 1;           // 1/s, of the air
  float up[2] = {1.5f, 4};  // m/s
  float aside[2] = {4, 9};  // m/s
  float spin = 12;          // radians/s
  float lifeTime = 2;       // s until it is out of the way for good
};

class NewCollisionObstacle : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template; body and trigger lie on this object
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
