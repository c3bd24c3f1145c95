// The world of bodies and colliders. Step() always simulates 0.02 s.
//
//   PhysicsWorld world;
//   world.Step();
//   for (const Contact& contact : world.Contacts()) …     // what touched in that step
//   if (auto hit = world.Raycast(eye, -Up, 50, level)) …
//
// x is right, y up and z ahead. Units are metres, kilograms and newtons.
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

/// A touch, as one side sees it. Both sides get their own. It ends after five steps without
/// contact, so that a scrape along a wall begins only once.
struct Contact {
  struct Point {
    Vector3 position;
    Vector3 normal;  // points away from the other side
  };

  TouchPhase phase = TouchPhase::Begin;
  PhysicsCollider* collider = nullptr;  // own
  PhysicsCollider* other = nullptr;
  PhysicsBody* body = nullptr;        // own; none without a body
  PhysicsBody* otherBody = nullptr;   // none without a body
  Vector3 impulse{0, 0, 0};           // N·s, from the other side in this step
  Vector3 relativeVelocity{0, 0, 0};  // of the other side, just before the touch
  std::array<Point, 4> points;
  int pointCount = 0;

  std::span<const Point> Points() const { return {points.data(), size_t(pointCount)}; }
};

/// Something inside a trigger, as one side sees it. At least one side is a trigger.
struct TriggerTouch {
  TouchPhase phase = TouchPhase::Begin;
  PhysicsCollider* collider = nullptr;  // own
  PhysicsCollider* other = nullptr;
};

enum class Triggers { Ignore, Include };

struct RayHit {
  PhysicsCollider* collider = nullptr;
  PhysicsBody* body = nullptr;  // none for things that do not move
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

  /// Simulates one step. After it, Contacts() and TriggerTouches() tell what happened.
  void Step();

  /// Touches of the last step. Their order is the same in every run.
  const std::vector<Contact>& Contacts() const;
  const std::vector<TriggerTouch>& TriggerTouches() const;

  std::optional<RayHit> Raycast(Vector3 from, Vector3 direction, float length,
                                LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  /// Returns one hit for each collider, the nearest first.
  std::vector<RayHit> RaycastAll(Vector3 from, Vector3 direction, float length,
                                 LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  /// Moves a convex shape and returns the first thing that it hits.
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
