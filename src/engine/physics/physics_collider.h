// A solid part of a body, a trigger, or a solid object that does not move.
//
//   PhysicsCollider road(world, ColliderShape::Mesh(mesh));
//   PhysicsCollider capsule(bike, ColliderShape::Capsule(0.27f, 2, {0, 0.45f, 0}));
//
// You can change everything at any time. Changes apply from the next step.
#pragma once
#include <memory>

#include "engine/bounds.h"
#include "engine/physics/collider_shape.h"
#include "engine/physics/layers.h"

namespace engine {

class PhysicsBody;
class PhysicsWorld;

/// Friction and bounce of a surface. If two materials have different rules for combining, the rule
/// that comes later in Combine is used.
struct PhysicsMaterial {
  enum class Combine { Average, Minimum, Multiply, Maximum };

  float friction = 0.6f;
  float bounce = 0;  // 0 to 1; the values of both surfaces are multiplied
  Combine combine = Combine::Average;
  // This surface slides without friction on objects of these layers. For example, the frame of a
  // bike slides on the road, so that only the wheels have grip.
  LayerMask slidesOn = 0;
  // This surface pushes objects of these layers only to the side, never up or down. For example,
  // bikes that touch do not lift each other.
  LayerMask pushesAside = 0;
};

class PhysicsCollider {
 public:
  /// Creates a collider that is not in a world yet. Call AttachTo or StandIn to add it.
  PhysicsCollider(const ColliderShape& shape = {});
  PhysicsCollider(PhysicsWorld& world, const ColliderShape& shape, const Pose& pose = {});
  PhysicsCollider(PhysicsBody& body, const ColliderShape& shape, const Pose& localPose = {});
  ~PhysicsCollider();
  PhysicsCollider(const PhysicsCollider&) = delete;

  /// Makes the collider a part of `body`.
  void AttachTo(PhysicsBody& body, const Pose& localPose = {});
  /// Puts the collider into the world as an object that does not move.
  void StandIn(PhysicsWorld& world, const Pose& pose = {});
  void Detach();
  bool IsPlaced() const;

  const ColliderShape& Shape() const;
  void SetShape(const ColliderShape& shape);
  /// Sets the pose relative to the body. Without a body, it is relative to the world.
  void SetLocalPose(const Pose& pose);

  bool IsEnabled() const;
  void SetEnabled(bool enabled);
  /// True for a trigger. A trigger lets other objects pass through and reports which ones are
  /// inside.
  bool IsTrigger() const;
  void SetTrigger(bool trigger);
  int Layer() const;
  void SetLayer(int layer);
  const PhysicsMaterial& Material() const;
  void SetMaterial(const PhysicsMaterial& material);
  /// Lets this collider and `other` pass through each other, whatever their layers say.
  void Ignore(PhysicsCollider& other, bool ignore = true);

  /// Returns the body, or none for a collider that does not move.
  PhysicsBody* Body() const;
  Bounds WorldBounds() const;

  /// Free for the code that uses this collider. Physics does not read this pointer.
  void* owner = nullptr;

  struct Parts;
  Parts& GetParts() const { return *_parts; }

 private:
  std::unique_ptr<Parts> _parts;
};

}  // namespace engine
