// A wheel that carries a RigidBody (see PhysicsWheel). The RigidBody must be on a parent of the
// wheel's object. Place the object where the hub is when the spring is fully pressed in. To steer,
// set steerAngle. Turning the object has no effect.
#pragma once
#include "engine/physics/physics_wheel.h"
#include "engine/scene/component.h"

namespace engine {

class Physics;

class WheelCollider : public Component, public PhysicsWheel {
 public:
  Vector3 center{0, 0, 0};  // position of the wheel, relative to its object

  void Constructor(Physics& physics);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class Physics;

  void FindBody();
  void TakeChanges();

  Physics* _physics = nullptr;
};

}  // namespace engine
