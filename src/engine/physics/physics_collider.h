// One solid part (or one trigger) of a body, or a thing of the level that stands still.
//
//   PhysicsCollider road(world, ColliderShape::Mesh(mesh));
//   PhysicsCollider capsule(bike, ColliderShape::Capsule(0.27f, 2, {0, 0.45f, 0}));
//
// Everything may change while it is in use, and counts from the next step.
#pragma once
#include <memory>

#include "engine/bounds.h"
#include "engine/physics/collider_shape.h"
#include "engine/physics/layers.h"

namespace engine {

class PhysicsBody;
class PhysicsWorld;

/// How two surfaces rub. Of two materials the rule that stands further down decides.
struct PhysicsMaterial {
  enum class Combine { Average, Minimum, Multiply, Maximum };

  float friction = 0.6f;
  float bounce = 0;  // 0 to 1; the product of both counts
  Combine combine = Combine::Average;
  LayerMask slidesOn = 0;  // no friction at all against these layers: on the road only wheels grip
};

class PhysicsCollider {
 public:
  /// Nowhere yet: see AttachTo and StandIn.
  PhysicsCollider(const ColliderShape& shape = {});
  PhysicsCollider(PhysicsWorld& world, const ColliderShape& shape, const Pose& pose = {});
  PhysicsCollider(PhysicsBody& body, const ColliderShape& shape, const Pose& localPose = {});
  ~PhysicsCollider();
  PhysicsCollider(const PhysicsCollider&) = delete;

  /// Moves with this body from now on.
  void AttachTo(PhysicsBody& body, const Pose& localPose = {});
  /// Stands still in the world from now on.
  void StandIn(PhysicsWorld& world, const Pose& pose = {});
  void Detach();
  bool IsPlaced() const;

  const ColliderShape& Shape() const;
  void SetShape(const ColliderShape& shape);
  /// In the body's frame, or in the world's for what stands still.
  void SetLocalPose(const Pose& pose);

  bool IsEnabled() const;
  void SetEnabled(bool enabled);
  /// A trigger is passed through and tells who is inside.
  bool IsTrigger() const;
  void SetTrigger(bool trigger);
  int Layer() const;
  void SetLayer(int layer);
  const PhysicsMaterial& Material() const;
  void SetMaterial(const PhysicsMaterial& material);
  /// These two pass through each other, whatever their layers say.
  void Ignore(PhysicsCollider& other, bool ignore = true);

  /// None for what stands still.
  PhysicsBody* Body() const;
  Pose WorldPose() const;
  Bounds WorldBounds() const;

  /// Whoever made it can find himself here again.
  void* owner = nullptr;

  struct Parts;
  Parts& GetParts() const { return *_parts; }

 private:
  std::unique_ptr<Parts> _parts;
};

}  // namespace engine
