// Pushes that a bike gets on its way.
#pragma once
#include "bike/overtake_register.h"

namespace game {

/// A short shove after each overtake. Quick ones add up, but above the bike's own limit each is
/// worth less than the last.
class OvertakeBooster : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<OvertakeRegister> registrar;
  engine::Ref<CarControl> control;
  float speedPercentPerOvertake = 5;
  float fadesWithin = 12;  // m/s above the limit: nothing is left there

 protected:
  void OnStart() override;

 private:
  void Boost(engine::Ref<engine::SceneObject>) { SmoothBoost(); }
  engine::Routine SmoothBoost();
};

class BoosterLane;

/// A zone of the road that pulls every bike up to its speed. Nobody is slowed down.
class SpeedBooster : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<BoosterLane> lane;  // says the speed; none: the one below
  float targetSpeed = 100;        // m/s
  float duration = 2;             // s
  float intensity = 0.6f;         // share of the way in each tick

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  engine::Routine Acceleration(engine::Ref<CarControl> bike);
};

}  // namespace game
