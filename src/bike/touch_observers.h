// Two components that report collisions and triggers as events. Any other component can listen.
//
//   observer->TriggerExit.Add(this, &OvertakeRegister::TryRegister);
#pragma once
#include "engine/async/event.h"
#include "engine/physics/physics.h"
#include "engine/scene/component.h"

namespace game {

/// Reports what the rigid body of its object touches. The events run within the physics step.
class CollisionObserver : public engine::Component, public engine::TouchListener {
 public:
  engine::Event<const engine::Collision&> ColliderEnter, ColliderExit;

  void OnCollisionEnter(const engine::Collision& collision) override { ColliderEnter(collision); }
  void OnCollisionExit(const engine::Collision& collision) override { ColliderExit(collision); }
};

/// Reports what enters and leaves the trigger collider of its object.
class TriggerObserver : public engine::Component, public engine::TouchListener {
 public:
  engine::Event<engine::Collider&> TriggerEnter, TriggerExit;

  void OnTriggerEnter(engine::Collider& other) override { TriggerEnter(other); }
  void OnTriggerExit(engine::Collider& other) override { TriggerExit(other); }
};

}  // namespace game
