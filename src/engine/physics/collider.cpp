/*
 * Binds a scene component to the physics collider that it owns. Placing detaches the collider,
 * looks up the RigidBody, copies the component's settings and then attaches to that body, or
 * stands alone at the world pose if there is none. TakeChanges compares shapes first, so that an
 * unchanged shape is not set again.
 */
#include "engine/physics/collider.h"

#include "engine/physics/bullet_parts.h"
#include "engine/physics/physics.h"

namespace engine {

void Collider::Constructor(Physics& physics) {
  _physics = &physics;
  _collider.owner = this;
}

Collider* Collider::Of(const PhysicsCollider* collider) {
  return collider ? static_cast<Collider*>(collider->owner) : nullptr;
}

Bounds Collider::DrawnBounds() const {
  if (!_body) return WorldBounds();
  const PhysicsCollider::Parts& parts = _collider.GetParts();
  return parts.BoundsAt(parts.ShapePose(_body->transform.WorldPose()));
}

void Collider::OnEnabled() {
  if (!_physics) return;
  Place();
  _physics->_colliders.push_back(this);
}

void Collider::OnDisabled() {
  _collider.SetEnabled(false);
  if (_physics) std::erase(_physics->_colliders, this);
}

void Collider::OnDestroyed() {
  _collider.Detach();
}

void Collider::FindBody() {
  if (GetInParents<RigidBody>() != _body) Place();
}

void Collider::Place() {
  _collider.Detach();
  _collider.SetEnabled(true);
  _body = GetInParents<RigidBody>();
  TakeChanges();
  if (_body) {
    _collider.AttachTo(*_body, PoseInBody());
  } else {
    _collider.StandIn(_physics->_physics, transform.WorldPose());
  }
}

void Collider::TakeChanges() {
  const Vector3 scale = transform.WorldScale();
  // A scaled shape must be built before it can be compared, while an unscaled one goes through the
  // cheaper Makes. A box of size {1, 1, 1} under scale {2, 1, 1} is compared as {2, 1, 1}.
  if (scale != One) {
    ColliderShape shape = Shape();
    shape.ScaleBy(scale);
    if (shape != _collider.Shape()) _collider.SetShape(shape);
  } else if (!Makes(_collider.Shape())) {
    _collider.SetShape(Shape());
  }
  _collider.SetTrigger(isTrigger);
  _collider.SetLayer(object.layer);
  _collider.SetMaterial(material);
  if (!_collider.IsPlaced()) return;
  if (!_body) {
    _collider.SetLocalPose(transform.WorldPose());
  } else if (&_body->object != &object) {
    // Not needed on the body's own object, where PoseInBody takes no steps and returns a default
    // Pose.
    _collider.SetLocalPose(PoseInBody());
  }
}

// Returns the pose relative to the body. Combines it from the local poses of this object and its
// parents. With world poses, rounding would change the result whenever the body moves.
Pose Collider::PoseInBody() const {
  Pose pose;
  for (const SceneObject* step = &object; step != &_body->object; step = step->Parent()) {
    // Local positions count in the parent's units: 1 under a parent scaled by 2 is 2 m away. The
    // loop ends only at the body's object, so that object must be this one or a parent.
    const Vector3 scale = step->Parent()->transform.WorldScale();
    const Pose local{step->transform.LocalPosition() * scale, step->transform.LocalRotation()};
    pose = local * pose;
  }
  return pose;
}

ColliderShape MeshCollider::Shape() const {
  if (!mesh) throw std::invalid_argument("MeshCollider on '" + object.Path() + "' has no mesh");
  return isConvex ? ColliderShape::Hull(mesh) : ColliderShape::Mesh(mesh);
}

}  // namespace engine
