// For components that want to know who touches their object:
//
//   class CollisionObserver : public Component, public TouchListener {
//    public:
//     void OnCollisionEnter(const Collision& collision) override { ColliderEnter(collision); }
//
// They are called within the physics step, after everything has moved, also while the component
// itself is switched off. Collisions reach the object that carries the body (or the collider, where
// there is no body); triggers reach the collider's own object and the one with its body. Who is
// switched off or destroyed leaves without a word: nobody hears an exit.
#pragma once
#include <span>

#include "engine/physics/physics_world.h"
#include "engine/scene/ref.h"

namespace engine {

class Collider;
class RigidBody;
class SceneObject;

/// What you hit.
struct Collision {
  SceneObject& object;                       // the other's: that of its body, if it has one
  Ref<Collider> collider;                    // the other's
  Ref<RigidBody> rigidbody;                  // the other's; none for what stands still
  Vector3 impulse;                           // N·s, all that you got in this step
  Vector3 relativeVelocity;                  // the other's, seen from you, just before
  std::span<const Contact::Point> contacts;  // good during the call
};

class TouchListener {
 public:
  virtual ~TouchListener() = default;

  virtual void OnCollisionEnter(const Collision& collision) {}
  virtual void OnCollisionStay(const Collision& collision) {}
  /// Five steps after the last touch.
  virtual void OnCollisionExit(const Collision& collision) {}

  virtual void OnTriggerEnter(Collider& other) {}
  virtual void OnTriggerExit(Collider& other) {}
};

}  // namespace engine
