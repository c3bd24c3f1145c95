/*
 * Computes world poses only when they are read. A setter changes the local values and marks the
 * object and everything below it as stale. The next read of the world pose calls Refresh, which
 * brings the parent up to date first. World setters convert their argument to the parent's space
 * and then use the local setters.
 */
#include "engine/scene/transform.h"

#include "engine/scene/scene_object.h"

namespace engine {
namespace {
Vector3 Divide(Vector3 value, Vector3 scale) {  // returns 0 where the scale is 0
  return {scale.x ? value.x / scale.x : 0, scale.y ? value.y / scale.y : 0,
          scale.z ? value.z / scale.z : 0};
}
}  // namespace

const Transform* Transform::Parent() const {
  const SceneObject* parent = object.Parent();
  return parent ? &parent->transform : nullptr;
}

void Transform::MarkStale() {
  // A stale object has only stale children, because refreshing a child refreshes its parent first.
  // So the walk can stop here.
  if (_isStale) return;
  _isStale = true;
  ++_moves;
  for (SceneObject* child : object.Children()) child->transform.MarkStale();
}

void Transform::Refresh() const {
  if (const Transform* parent = Parent()) {
    // This call must come first: it also refreshes the parent's _worldScale, which is read
    // directly below.
    const Pose& from = parent->WorldPose();
    _worldScale = parent->_worldScale * _localScale;
    // With an unrotated parent at x = 10 and scale 2, a local x of 3 gives 10 + 2 * 3 = 16.
    _world.position = from.position + from.rotation * (parent->_worldScale * _local.position);
    _world.rotation = from.rotation * _local.rotation;
  } else {
    _world = _local;
    _worldScale = _localScale;
  }
  _isStale = false;
}

void Transform::SetLocalPosition(Vector3 position) {
  _local.position = position;
  MarkStale();
}
void Transform::SetLocalRotation(Quaternion rotation) {
  _local.rotation = glm::normalize(rotation);
  MarkStale();
}
void Transform::SetLocalScale(Vector3 scale) {
  _localScale = scale;
  MarkStale();
}
void Transform::SetLocalPose(const Pose& pose) {
  _local = {pose.position, glm::normalize(pose.rotation)};
  MarkStale();
}

void Transform::SetPosition(Vector3 position) {
  const Transform* parent = Parent();
  SetLocalPosition(parent ? parent->PointToLocal(position) : position);
}
void Transform::SetRotation(Quaternion rotation) {
  const Transform* parent = Parent();
  SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * rotation : rotation);
}
void Transform::SetPose(const Pose& pose) {
  SetPosition(pose.position);
  SetRotation(pose.rotation);
}

Vector3 Transform::PointToWorld(Vector3 local) const {
  const Pose& pose = WorldPose();
  return pose.position + pose.rotation * (_worldScale * local);
}
Vector3 Transform::PointToLocal(Vector3 world) const {
  return Divide(WorldPose().PointToLocal(world), _worldScale);
}

void Transform::LookAt(Vector3 point, Vector3 up) {
  // A point at the object's own position gives no direction, so the rotation stays as it is.
  if (Distance(point, Position()) > 1e-6f) SetRotation(LookRotation(point - Position(), up));
}

}  // namespace engine
