// Extra speed from overtakes and from speed zones.
#pragma once
#include "bike/overtake_register.h"

namespace game {

/// Pushes the bike briefly after each overtake. Several quick overtakes push harder. Above the
/// bike's speed limit, the push is weaker.
class OvertakeBooster : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<OvertakeRegister> registrar;
  engine::Ref<CarControl> control;
  float speedPercentPerOvertake = 5;
  // Overtakes no longer push a bike that is this much faster than its speed limit, m/s.
  float fadesWithin = 12;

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
  engine::Ref<BoosterLane> lane;  // sets the speed; without a lane, targetSpeed counts
  float targetSpeed = 100;        // speed that the zone gives a bike, m/s
  float duration = 2;             // time for which the zone speeds a bike up, s
  // How quickly a bike reaches the zone's speed. With 0.6, the bike gains 60% of the missing speed
  // every 0.05 s.
  float intensity = 0.6f;

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  engine::Routine Acceleration(engine::Ref<CarControl> bike);
};

}  // namespace game
