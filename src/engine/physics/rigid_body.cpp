#include "engine/physics/rigid_body.h"

#include "engine/log.h"
#include "engine/physics/physics.h"

namespace engine {

void RigidBody::Constructor(Physics& physics) {
  _physics = &physics;
  owner = this;
}

RigidBody* RigidBody::Of(const PhysicsBody* body) {
  return body ? static_cast<RigidBody*>(body->owner) : nullptr;
}

void RigidBody::OnEnabled() {
  if (!_physics) return;
  FindBodyAbove();
  PhysicsBody::Teleport(transform.WorldPose());
  _shown = transform.WorldPose();
  Enter(_physics->_physics);
  _physics->_bodies.push_back(this);
  // Attaches the colliders on this object and below it that have no body yet.
  for (Ref<Collider> collider : object.GetAllInChildren<Collider>()) {
    if (collider->_physics && collider->IsActive()) collider->FindBody();
  }
}

void RigidBody::FindBodyAbove() {
  _bodyAbove = object.Parent() ? object.Parent()->GetInParents<RigidBody>() : nullptr;
}

void RigidBody::OnDisabled() {
  Leave();
  ForgetForces();
  if (_physics) std::erase(_physics->_bodies, this);
}

void RigidBody::OnDestroyed() {
  if (!object.IsActive()) return;
  for (Ref<Collider> collider : object.GetAllInChildren<Collider>()) {
    if (collider->IsActive()) collider->FindBody();
  }
}

void RigidBody::SetPose(const Pose& pose) {
  PhysicsBody::SetPose(pose);
  Show(GetPose());
}

void RigidBody::Teleport(const Pose& pose) {
  PhysicsBody::Teleport(pose);
  Show(GetPose());
}

void RigidBody::Shift(Vector3 way) {
  PhysicsBody::Shift(way);
  _shown = transform.WorldPose();
}

void RigidBody::Show(const Pose& pose) {
  if (pose.position == _shown.position && pose.rotation == _shown.rotation && !_bodyAbove) {
    return;
  }
  transform.SetPose(pose);
  _shown = transform.WorldPose();
}

void RigidBody::TakeWrites(bool isInPhysicsStep) {
  const Pose& now = transform.WorldPose();
  if (!IsFinite(now.position) || !std::isfinite(now.rotation.w)) {
    log::Error("'{}' was put at a place that is not a number; it stays where it was",
               object.Path());
    transform.SetPose(GetPose());
    _shown = transform.WorldPose();
    return;
  }
  const bool isMoved = now.position != _shown.position;
  const bool isTurned = now.rotation != _shown.rotation;
  if (!isMoved && !isTurned) return;
  // If only the position or only the rotation was changed, keeps the body's own value for the
  // other. The value in the transform is not exact, because it is smoothed for drawing.
  const Pose pose{isMoved ? now.position : Position(), isTurned ? now.rotation : Rotation()};
  _shown = now;
  if (isInPhysicsStep || GoesAlong()) {
    PhysicsBody::SetPose(pose);
  } else {
    PhysicsBody::Teleport(pose);
  }
}

}  // namespace engine
