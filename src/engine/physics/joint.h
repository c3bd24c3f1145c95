// Joins the RigidBody of this object to another one, for example a door to a car.
//
//   auto& hinge = door.Add<Joint>();
//   hinge.connectedBody = car;
//   hinge.settings = JointSettings::Hinge({-0.5f, 0, 0}, Up, 0, 70);
#pragma once
#include "engine/physics/physics_joint.h"
#include "engine/scene/component.h"

namespace engine {

class RigidBody;

class Joint : public Component {
 public:
  Ref<RigidBody> connectedBody;  // if empty, the joint holds to a fixed point in the world
  JointSettings settings;

  /// Joins the bodies at their current positions. Call this again after changing the members above.
  void Connect();

 protected:
  void OnStart() override { Connect(); }
  void OnEnabled() override;
  void OnDisabled() override { _joint.Disconnect(); }

 private:
  PhysicsJoint _joint;
  bool _hasStarted = false;
};

}  // namespace engine
