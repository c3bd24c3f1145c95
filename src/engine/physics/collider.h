// What physics can touch. Belongs to the nearest RigidBody on its object or above it; without one
// it stands still. Its layer is its object's. All members may change at any time.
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
  bool isTrigger = false;  // passed through; tells who is inside
  PhysicsMaterial material;

  void Constructor(Physics& physics);

  /// None for what stands still.
  Ref<RigidBody> Body() const { return _body; }
  Bounds WorldBounds() const { return _collider.WorldBounds(); }
  /// These two pass through each other, whatever their layers say.
  void Ignore(Collider& other, bool ignore = true) { _collider.Ignore(other._collider, ignore); }

  /// None for a collider without a component.
  static Collider* Of(const PhysicsCollider* collider);

 protected:
  Collider() = default;
  virtual ColliderShape Shape() const = 0;
  /// That its members still make this one: asked in every step, when a new form would cost more.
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
  Vector3 size{1, 1, 1};  // m, whole edges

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
  float height = 2;     // m, with both round ends
  Axis direction = Axis::Y;

 protected:
  ColliderShape Shape() const override {
    return ColliderShape::Capsule(radius, height, center, direction);
  }
};

class MeshCollider : public Collider {
 public:
  std::shared_ptr<const CollisionMesh> mesh;
  /// The tightest convex form round it instead. A must for whatever moves, and for triggers.
  bool isConvex = false;

 protected:
  ColliderShape Shape() const override;
};

/// Without end, solid below its own y = 0. Turned by its object it is a wall.
class PlaneCollider : public Collider {
 protected:
  ColliderShape Shape() const override { return ColliderShape::Plane(); }
};

}  // namespace engine
