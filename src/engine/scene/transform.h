// Where an object is, seen from its parent and from the world.
#pragma once
#include "engine/math.h"

namespace engine {

class SceneObject;

class Transform {
 public:
  explicit Transform(SceneObject& object) : object(object) {}
  Transform(const Transform&) = delete;

  SceneObject& object;

  // From the parent.
  Vector3 LocalPosition() const { return _local.position; }
  Quaternion LocalRotation() const { return _local.rotation; }
  Vector3 LocalEuler() const { return ToEuler(_local.rotation); }
  Vector3 LocalScale() const { return _localScale; }
  void SetLocalPosition(Vector3 position);
  void SetLocalRotation(Quaternion rotation);
  void SetLocalEuler(Vector3 degrees) { SetLocalRotation(FromEuler(degrees)); }
  void SetLocalScale(Vector3 scale);
  void SetLocalPose(const Pose& pose);

  // From the world.
  const Pose& WorldPose() const {
    if (_isStale) Refresh();
    return _world;
  }
  Vector3 Position() const { return WorldPose().position; }
  Quaternion Rotation() const { return WorldPose().rotation; }
  Vector3 Euler() const { return ToEuler(Rotation()); }
  /// All scales from here to the top multiplied; a turned parent's uneven scale is not sheared.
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

  /// Grows when anything moves whose place was asked for since it moved last: as long as it stays,
  /// all that was read stands where it stood.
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
  mutable bool _isStale = true;  // if it is, so is everything below
  static inline uint32_t _moves = 0;
};

}  // namespace engine
