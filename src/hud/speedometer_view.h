// Shows the speed of the player's bike as a number and as a ring that fills.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class Race;

class SpeedometerView : public engine::Component {
 public:
  // The ring and the number that show the speed. The template sets both.
  engine::Ref<engine::Ring> filler;
  engine::Ref<engine::Text> speedText;
  float maxSpeed = 125;  // speed at which the ring is full, m/s; only reached with nitro

  void Constructor(Race& race) { _race = &race; }
  float NormalizedSpeed() const;

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  engine::Ref<engine::RigidBody> _body;
  int _shown = -1;
};

}  // namespace game
