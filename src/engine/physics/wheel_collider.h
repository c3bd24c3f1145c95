// A wheel of the RigidBody above it: see PhysicsWheel. Its object stands where the hub is when the
// spring is fully pressed in; turning the object does not steer, steerAngle does.
#pragma once
#include "engine/physics/physics_wheel.h"
#include "engine/scene/component.h"

namespace engine {

class Physics;

class WheelCollider : public Component, public PhysicsWheel {
 public:
  Vector3 center{0, 0, 0};  // from its object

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
