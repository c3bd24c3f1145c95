// Lets physics move an object. All colliders on the object and its children belong to the body.
//
//   auto& body = bike.Add<RigidBody>();
//   body.mass = 1250;
//   body.AddRelativeForce(Forward * power);        // in OnPhysicsStep
//
// PhysicsBody describes all functions. In a physics step the transform has the exact position.
// Between steps it is smoothed for drawing. If you change the transform, the body moves at once and
// keeps its velocity.
#pragma once
#include "engine/physics/physics_body.h"
#include "engine/scene/component.h"

namespace engine {

class Physics;

class RigidBody : public Component, public PhysicsBody {
 public:
  void Constructor(Physics& physics);

  // These functions work like those of PhysicsBody, but they also change the transform at once.
  void SetPose(const Pose& pose);
  void SetPosition(Vector3 position) { SetPose({position, Rotation()}); }
  void SetRotation(Quaternion rotation) { SetPose({Position(), rotation}); }
  void Teleport(const Pose& pose);
  /// Moves the body along when the game moves the whole world, as after each lap of a ring road.
  /// First move the body's object by `way`, then call this.
  void Shift(Vector3 way);

  /// Returns the RigidBody to which `body` belongs. Returns null if `body` is not part of a scene.
  static RigidBody* Of(const PhysicsBody* body);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  friend class Physics;

  void FindBodyAbove();
  /// Moves the body if the game has changed the transform of its object.
  void TakeWrites(bool isInPhysicsStep);
  void Show(const Pose& pose);
  /// True if this body is kinematic and a parent of its object also has a body. This body then
  /// moves along with the parent.
  bool GoesAlong() const { return isKinematic && _bodyAbove; }

  Physics* _physics = nullptr;
  Ref<RigidBody> _bodyAbove;
  Pose _shown;
};

}  // namespace engine
