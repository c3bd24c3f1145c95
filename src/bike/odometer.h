// Counts the metres that a bike has ridden.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class Odometr : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<engine::RigidBody> body;

  float Distance = 0;

  void Reduce(float meters);

 protected:
  void OnPhysicsStep() override;
};

}  // namespace game
