// Makes its object a thing that physics moves, with all colliders on it and below it.
//
//   auto& body = bike.Add<RigidBody>();
//   body.mass = 1250;
//   body.AddRelativeForce(Forward * power);        // in OnPhysicsStep
//
// See PhysicsBody for all it can do. The object is drawn between its last two places; during
// physics steps its transform holds the true one. Writing the transform moves the body at once and
// keeps its velocities.
#pragma once
#include "engine/physics/physics_body.h"
#include "engine/scene/component.h"

namespace engine {

class Physics;

class RigidBody : public Component, public PhysicsBody {
 public:
  void Constructor(Physics& physics);

  // Like those of PhysicsBody; the transform follows at once.
  void SetPose(const Pose& pose);
  void SetPosition(Vector3 position) { SetPose({position, Rotation()}); }
  void SetRotation(Quaternion rotation) { SetPose({Position(), rotation}); }
  void Teleport(const Pose& pose);
  /// Together with its object, which stands there already.
  void Shift(Vector3 way);

  /// None for a body without a component.
  static RigidBody* Of(const PhysicsBody* body);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  friend class Physics;

  void FindBodyAbove();
  /// The game may have written the transform since we last did.
  void TakeWrites(bool isInPhysicsStep);
  void Show(const Pose& pose);
  /// Moved by hand below another body: it simply goes along.
  bool GoesAlong() const { return isKinematic && _bodyAbove; }

  Physics* _physics = nullptr;
  Ref<RigidBody> _bodyAbove;
  Pose _shown;
};

}  // namespace engine
