#include "engine/physics/wheel_collider.h"

#include "engine/log.h"
#include "engine/physics/physics.h"

namespace engine {

void WheelCollider::Constructor(Physics& physics) {
  _physics = &physics;
}

void WheelCollider::OnEnabled() {
  if (!_physics) return;
  _physics->_wheels.push_back(this);
  FindBody();
  if (!Body()) log::Error("The wheel '{}' has no RigidBody above it to carry", object.Path());
}

void WheelCollider::FindBody() {
  const Ref<RigidBody> body = GetInParents<RigidBody>();
  if (RigidBody::Of(Body()) == body.Get()) return;
  Detach();
  if (body) AttachTo(*body);
  TakeChanges();
}

void WheelCollider::OnDisabled() {
  Detach();
  if (_physics) std::erase(_physics->_wheels, this);
}

void WheelCollider::TakeChanges() {
  if (!Body()) return;
  layer = object.layer;
  // Finds the wheel's place on the body. Leaves out the rotation of the wheel's own object, because
  // that object may spin with the visible wheel.
  const SceneObject& carrier = RigidBody::Of(Body())->object;
  Vector3 place = center;
  for (const SceneObject* step = &object; step != &carrier; step = step->Parent()) {
    if (step != &object) place = step->transform.LocalRotation() * place;
    place += step->transform.LocalPosition() * step->Parent()->transform.WorldScale();
  }
  position = place;
}

}  // namespace engine
