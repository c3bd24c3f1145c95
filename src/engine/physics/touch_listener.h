// Calls a component when something touches its object.
//
//   class CollisionObserver : public Component, public TouchListener {
//    public:
//     void OnCollisionEnter(const Collision& collision) override { ColliderEnter(collision); }
//
// The functions are called in the physics step, after everything has moved. They are called even if
// the component is switched off.
//
// The collider may be on a child of the object with the RigidBody. Then the listeners on these
// objects are called:
//   OnCollision…: the object with the RigidBody
//   OnTrigger…:   the object with the collider, then the object with the RigidBody
//
// If one of the two objects is switched off or destroyed while they touch, no exit call follows.
#pragma once
#include <span>

#include "engine/physics/physics_world.h"
#include "engine/scene/ref.h"

namespace engine {

class Collider;
class RigidBody;
class SceneObject;

/// A hit, described from the side of the object with the listener.
struct Collision {
  // The object that was touched. If it belongs to a body, this is the object with the body.
  SceneObject& object;
  Ref<Collider> collider;                    // collider of the other object
  Ref<RigidBody> rigidbody;                  // body of the other object, if it has one
  Vector3 impulse;                           // acts on the listener's object in this step, N·s
  Vector3 relativeVelocity;                  // velocity of the other object just before the hit
  std::span<const Contact::Point> contacts;  // valid only during the call
};

class TouchListener {
 public:
  virtual ~TouchListener() = default;

  virtual void OnCollisionEnter(const Collision& collision) {}
  virtual void OnCollisionStay(const Collision& collision) {}
  /// Called five steps after the last contact.
  virtual void OnCollisionExit(const Collision& collision) {}

  virtual void OnTriggerEnter(Collider& other) {}
  virtual void OnTriggerExit(Collider& other) {}
};

}  // namespace engine
