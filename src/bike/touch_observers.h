// Let several listeners hang on what one body or one trigger meets.
//
//   observer->TriggerExit.Add(this, &OvertakeRegister::TryRegister);
#pragma once
#include "engine/async/event.h"
#include "engine/physics/physics.h"
#include "engine/scene/component.h"

namespace game {

/// On the object of a body. Its listeners are called within the physics step.
class CollisionObserver : public engine::Component, public engine::TouchListener {
 public:
  engine::Event<const engine::Collision&> ColliderEnter, ColliderExit;

  void OnCollisionEnter(const engine::Collision& collision) override { ColliderEnter(collision); }
  void OnCollisionExit(const engine::Collision& collision) override { ColliderExit(collision); }
};

/// On the object of a trigger.
class TriggerObserver : public engine::Component, public engine::TouchListener {
 public:
  engine::Event<engine::Collider&> TriggerEnter, TriggerExit;

  void OnTriggerEnter(engine::Collider& other) override { TriggerEnter(other); }
  void OnTriggerExit(engine::Collider& other) override { TriggerExit(other); }
};

}  // namespace game
