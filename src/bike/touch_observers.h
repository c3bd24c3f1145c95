// Report collisions and triggers as events, so that several components can react to them.
//
//   observer->TriggerExit.Add(this, &OvertakeRegister::TryRegister);
#pragma once
#include "engine/async/event.h"
#include "engine/physics/physics.h"
#include "engine/scene/component.h"

namespace game {

/// Reports the collisions of the body on the same object. Listeners run within the physics step.
class CollisionObserver : public engine::Component, public engine::TouchListener {
 public:
  engine::Event<const engine::Collision&> ColliderEnter, ColliderExit;

  void OnCollisionEnter(const engine::Collision& collision) override { ColliderEnter(collision); }
  void OnCollisionExit(const engine::Collision& collision) override { ColliderExit(collision); }
};

/// Reports objects that enter and leave the trigger on the same object.
class TriggerObserver : public engine::Component, public engine::TouchListener {
 public:
  engine::Event<engine::Collider&> TriggerEnter, TriggerExit;

  void OnTriggerEnter(engine::Collider& other) override { TriggerEnter(other); }
  void OnTriggerExit(engine::Collider& other) override { TriggerExit(other); }
};

}  // namespace game
