// A shape that physics can touch. It belongs to the RigidBody on its object, or on the nearest
// parent that has one. Without a RigidBody, the collider does not move. It uses the layer of its
// object. You can change all members at any time.
//
//   auto& capsule = bike.Add<CapsuleCollider>();
//   capsule.center = {0, 0.45f, 0};
//   capsule.radius = 0.27f;
#pragma once
#include "engine/physics/physics_collider.h"
#include "engine/scene/component.h"

namespace engine {

class Physics;
class RigidBody;

class Collider : public Component {
 public:
  bool isTrigger = false;  // true to let objects pass through and report what is inside
  PhysicsMaterial material;

  void Constructor(Physics& physics);

  /// Returns the body, or none for a collider that does not move.
  Ref<RigidBody> Body() const { return _body; }
  Bounds WorldBounds() const { return _collider.WorldBounds(); }
  /// Returns the bounds in the present frame. WorldBounds changes only with the steps of the
  /// physics, and in slow motion a step takes many frames.
  Bounds DrawnBounds() const;
  /// Lets this collider and `other` pass through each other, whatever their layers say.
  void Ignore(Collider& other, bool ignore = true) { _collider.Ignore(other._collider, ignore); }

  /// Returns the Collider to which `collider` belongs. Returns null if `collider` is not part of a
  /// scene.
  static Collider* Of(const PhysicsCollider* collider);

 protected:
  Collider() = default;
  virtual ColliderShape Shape() const = 0;
  /// True if `shape` still has this collider's size and position. Called in every step. Some
  /// colliders override it, because comparing numbers is faster than creating a shape to compare.
  virtual bool Makes(const ColliderShape& shape) const { return shape == Shape(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  friend class Physics;
  friend class RigidBody;

  void FindBody();
  void Place();
  void TakeChanges();
  Pose PoseInBody() const;

  PhysicsCollider _collider;
  Physics* _physics = nullptr;
  Ref<RigidBody> _body;
};

class BoxCollider : public Collider {
 public:
  Vector3 center{0, 0, 0};
  Vector3 size{1, 1, 1};  // m, full length of the edges

 protected:
  ColliderShape Shape() const override { return ColliderShape::Box(size, center); }
  bool Makes(const ColliderShape& shape) const override {
    return shape.kind == ColliderShape::Kind::Box && shape.size == size && shape.center == center;
  }
};

class SphereCollider : public Collider {
 public:
  Vector3 center{0, 0, 0};
  float radius = 0.5f;  // m

 protected:
  ColliderShape Shape() const override { return ColliderShape::Sphere(radius, center); }
  bool Makes(const ColliderShape& shape) const override {
    return shape.kind == ColliderShape::Kind::Sphere && shape.radius == radius &&
           shape.center == center;
  }
};

class CapsuleCollider : public Collider {
 public:
  Vector3 center{0, 0, 0};
  float radius = 0.5f;  // m
  float height = 2;     // m, including the round ends
  Axis direction = Axis::Y;

 protected:
  ColliderShape Shape() const override {
    return ColliderShape::Capsule(radius, height, center, direction);
  }
};

class MeshCollider : public Collider {
 public:
  std::shared_ptr<const CollisionMesh> mesh;
  /// True to use the smallest convex shape around the mesh. Moving colliders and triggers need
  /// this.
  bool isConvex = false;

 protected:
  ColliderShape Shape() const override;
};

/// An endless plane. Everything below its own y = 0 is solid. To make a wall, turn its object.
class PlaneCollider : public Collider {
 protected:
  ColliderShape Shape() const override { return ColliderShape::Plane(); }
};

}  // namespace engine
