// Simulates bodies and colliders. Each call of Step() simulates 0.02 s.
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

/// Tells an object that it touches another one. The other object gets a Contact of its own. A touch
/// ends after five steps without contact, so that a scrape along a wall counts as one touch.
struct Contact {
  struct Point {
    Vector3 position;
    Vector3 normal;  // points away from the other object
  };

  TouchPhase phase = TouchPhase::Begin;
  PhysicsCollider* collider = nullptr;  // the object's own collider
  PhysicsCollider* other = nullptr;
  PhysicsBody* body = nullptr;       // the object's own body, if it has one
  PhysicsBody* otherBody = nullptr;  // none if the other object has no body
  Vector3 impulse{0, 0, 0};          // N·s, from the other object in this step
  // Velocity of the other object minus the object's own velocity, just before the touch.
  Vector3 relativeVelocity{0, 0, 0};
  std::array<Point, 4> points;
  int pointCount = 0;

  std::span<const Point> Points() const { return {points.data(), size_t(pointCount)}; }
};

/// Tells an object about a touch in which one or both colliders are triggers. The other object gets
/// a TriggerTouch of its own.
struct TriggerTouch {
  TouchPhase phase = TouchPhase::Begin;
  PhysicsCollider* collider = nullptr;  // the object's own collider
  PhysicsCollider* other = nullptr;
};

enum class Triggers { Ignore, Include };

struct RayHit {
  PhysicsCollider* collider = nullptr;
  PhysicsBody* body = nullptr;  // none for objects that do not move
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

  /// Simulates one step. Afterwards, Contacts() and TriggerTouches() return what has touched.
  void Step();

  /// Returns the touches of the last step. Their order is the same in every run.
  const std::vector<Contact>& Contacts() const;
  const std::vector<TriggerTouch>& TriggerTouches() const;

  std::optional<RayHit> Raycast(Vector3 from, Vector3 direction, float length,
                                LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  /// Returns one hit for each collider that the ray meets, the nearest first.
  std::vector<RayHit> RaycastAll(Vector3 from, Vector3 direction, float length,
                                 LayerMask mask = AllLayers, Triggers = Triggers::Ignore) const;
  /// Returns the first object that a convex shape would hit on its way from `from` along `way`.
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
