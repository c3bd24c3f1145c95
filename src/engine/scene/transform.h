// The position, rotation and scale of an object, relative to its parent and in the world.
#pragma once
#include "engine/math.h"

namespace engine {

class SceneObject;

class Transform {
 public:
  explicit Transform(SceneObject& object) : object(object) {}
  Transform(const Transform&) = delete;

  SceneObject& object;

  // --- relative to the parent
  Vector3 LocalPosition() const { return _local.position; }
  Quaternion LocalRotation() const { return _local.rotation; }
  Vector3 LocalEuler() const { return ToEuler(_local.rotation); }
  Vector3 LocalScale() const { return _localScale; }
  void SetLocalPosition(Vector3 position);
  void SetLocalRotation(Quaternion rotation);
  void SetLocalEuler(Vector3 degrees) { SetLocalRotation(FromEuler(degrees)); }
  void SetLocalScale(Vector3 scale);
  void SetLocalPose(const Pose& pose);

  // --- in the world
  const Pose& WorldPose() const {
    if (_isStale) Refresh();
    return _world;
  }
  Vector3 Position() const { return WorldPose().position; }
  Quaternion Rotation() const { return WorldPose().rotation; }
  Vector3 Euler() const { return ToEuler(Rotation()); }
  /// Returns the product of all scales from this object up to its root. The result is not exact if
  /// a parent is rotated and has different scales along its axes.
  Vector3 WorldScale() const {
    if (_isStale) Refresh();
    return _worldScale;
  }
  Matrix4 WorldMatrix() const { return ToMatrix(WorldPose(), WorldScale()); }
  void SetPosition(Vector3 position);
  void SetRotation(Quaternion rotation);
  void SetEuler(Vector3 degrees) { SetRotation(FromEuler(degrees)); }
  void SetPose(const Pose& pose);

  Vector3 Right() const { return Rotation() * engine::Right; }
  Vector3 Up() const { return Rotation() * engine::Up; }
  Vector3 Forward() const { return Rotation() * engine::Forward; }

  Vector3 PointToWorld(Vector3 local) const;
  Vector3 PointToLocal(Vector3 world) const;
  Vector3 DirectionToLocal(Vector3 world) const { return glm::conjugate(Rotation()) * world; }

  void Translate(Vector3 worldWay) { SetPosition(Position() + worldWay); }
  void LookAt(Vector3 point, Vector3 up = engine::Up);

  /// Returns a number that changes when objects move. While the number stays the same, all world
  /// positions that were read before are still correct.
  static uint32_t Moves() { return _moves; }

 private:
  friend class SceneObject;
  void Refresh() const;
  void MarkStale();
  const Transform* Parent() const;

  Pose _local;
  Vector3 _localScale{1, 1, 1};
  mutable Pose _world;
  mutable Vector3 _worldScale{1, 1, 1};
  // True if the world positions of this object and its children must be computed again.
  mutable bool _isStale = true;
  static inline uint32_t _moves = 0;
};

}  // namespace engine
