// Everything that can be touched. One call of Step() is 0.02 s, always.
//
//   PhysicsWorld world;
//   world.Step();
//   for (const Contact& contact : world.Contacts()) …     // what touched in that step
//   if (auto hit = world.Raycast(eye, -Up, 50, level)) …
//
// x right, y up, z ahead, metres, kilograms, newtons.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/physics/layers.h"
#include "engine/physics/physics_body.h"
#include "engine/physics/physics_collider.h"
#include "engine/physics/physics_wheel.h"

namespace engine {

enum class TouchPhase { Begin, Stay, End };

/// One side's view of a touch: both sides get theirs. It has ended once the two were apart for five
/// steps, so that a scrape along a wall begins only once.
struct Contact {
  struct Point {
    Vector3 position;
    Vector3 normal;  // away from the other
  };

  TouchPhase phase = TouchPhase::Begin;
  PhysicsCollider* collider = nullptr;  // yours
  PhysicsCollider* other = nullptr;
  PhysicsBody* body = nullptr;        // yours; none for what stands still
  PhysicsBody* otherBody = nullptr;   // none for what stands still
  Vector3 impulse{0, 0, 0};           // N·s, all that you got from the other in this step
  Vector3 relativeVelocity{0, 0, 0};  // the other's, seen from you, just before
  std::array<Point, 4> points;
  int pointCount = 0;

  std::span<const Point> Points() const { return {points.data(), size_t(pointCount)}; }
};

/// One side's view of a trigger with somebody inside. At least one of the two is a trigger.
struct TriggerTouch {
  TouchPhase phase = TouchPhase::Begin;
  PhysicsCollider* collider = nullptr;  // yours
  PhysicsCollider* other = nullptr;
};

enum class Triggers { Ignore, Include };

struct RayHit {
  PhysicsCollider* collider = nullptr;
  PhysicsBody* body = nullptr;  // none for what stands still
  Vector3 point{0, 0, 0}, normal{0, 1, 0};
  float distance = 0;
};

class PhysicsWorld {
 public:
  static constexpr float StepTime = 0.02f;  // s

  PhysicsWorld();
  virtual ~PhysicsWorld();
  PhysicsWorld(const PhysicsWorld&) = delete;

  Layers layers;
  Vector3 gravity{0, -9.81f, 0};

  /// Forces, wheels, hits, movement; then Contacts() and TriggerTouches() tell what happened.
  void Step();

  /// Of the last step, in an order that is the same in every run.
  const std::vector<Contact>& Contacts() const;
  const std::vector<TriggerTouch>& TriggerTouches() const;

  std::optional<RayHit> Raycast(Vector3 from, Vector3 direction, float length,
                                LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  /// Nearest first, each collider once.
  std::vector<RayHit> RaycastAll(Vector3 from, Vector3 direction, float length,
                                 LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  /// The first thing that this form meets on its way. It must be convex.
  std::optional<RayHit> Sweep(const ColliderShape& shape, const Pose& from, Vector3 way,
                              LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  std::vector<PhysicsCollider*> Overlap(const ColliderShape& shape, const Pose& pose,
                                        LayerMask mask = AllLayers,
                                        Triggers = Triggers::Ignore) const;
  std::vector<PhysicsCollider*> OverlapBox(Vector3 center, Vector3 size,
                                           Quaternion rotation = NoRotation,
                                           LayerMask mask = AllLayers,
                                           Triggers triggers = Triggers::Ignore) const {
    return Overlap(ColliderShape::Box(size), {center, rotation}, mask, triggers);
  }
  std::vector<PhysicsCollider*> OverlapSphere(Vector3 center, float radius,
                                              LayerMask mask = AllLayers,
                                              Triggers triggers = Triggers::Ignore) const {
    return Overlap(ColliderShape::Sphere(radius), {center, NoRotation}, mask, triggers);
  }

  const std::vector<PhysicsBody*>& Bodies() const;

  struct Parts;
  Parts& GetParts() const { return *_parts; }

 private:
  std::unique_ptr<Parts> _parts;
};

}  // namespace engine
