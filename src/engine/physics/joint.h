// Joins the RigidBody of its object to another one: doors, trailers.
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
  Ref<RigidBody> connectedBody;  // none: it hangs in the world
  JointSettings settings;

  /// After changes, while it holds. Both bodies are joined as they stand now.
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
