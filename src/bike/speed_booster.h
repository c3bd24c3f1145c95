// Extra speed from overtakes and from speed zones.
#pragma once
#include "bike/overtake_register.h"

namespace game {

/// Pushes the bike briefly after each overtake. The pushes of quick overtakes add up. Above the
/// bike's speed limit each push is weaker.
class OvertakeBooster : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<OvertakeRegister> registrar;
  engine::Ref<CarControl> control;
  float speedPercentPerOvertake = 5;
  float fadesWithin = 12;  // m/s above the speed limit; from this speed on, overtakes do not push

 protected:
  void OnStart() override;

 private:
  void Boost(engine::Ref<engine::SceneObject>) { SmoothBoost(); }
  engine::Routine SmoothBoost();
};

class BoosterLane;

/// Speeds up every bike that enters this zone of the road. Faster bikes keep their speed.
class SpeedBooster : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<BoosterLane> lane;  // decides the speed; if not set, targetSpeed is used
  float targetSpeed = 100;        // m/s
  float duration = 2;             // s
  float intensity = 0.6f;         // share of the missing speed that the bike gains in each tick

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  engine::Routine Acceleration(engine::Ref<CarControl> bike);
};

}  // namespace game
