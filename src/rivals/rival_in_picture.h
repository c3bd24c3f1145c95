// Shows a rival a little away from its place in the physics, so that players can tell riders apart.
// Riders who are too close to each other would be drawn through each other, and rivals behind the
// player would hide the player. A rival who fights with the player is shown right at the end of the
// arm or leg that strikes. None of this changes the ride.
#pragma once
#include "bike/car_control.h"
#include "engine/animation/animation_system.h"

namespace game {

class MotoBikerSitPosition;
class Race;

class RivalInPicture : public engine::PoseSolver {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<MotoBikerSitPosition> seat;

  void Constructor(Race& race) { _race = &race; }

 protected:
  void AddMotion() override;

 private:
  engine::Vector3 InFight(const CarControl& player, engine::Vector3 shown, float& tip) const;
  float Aside(const CarControl& player, engine::Vector3 way);
  float AwayFromRivals() const;
  float AwayFromPlayer(engine::Vector3 way, float lean);

  Race* _race = nullptr;
  engine::Vector3 _shiftSpeed{0, 0, 0};  // how fast the shown place moves from the real one, m/s
  float _aside = 0, _asideSpeed = 0;  // distance from other rivals that the picture adds, m and m/s
  float _right = 0.5f;            // 1 if the rival is shown on the right of the player, 0 if left
  float _tip = 0, _tipSpeed = 0;  // how far a rival who was hit tips, degrees and degrees/s
};

}  // namespace game
