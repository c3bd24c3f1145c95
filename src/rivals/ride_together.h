// Locks the player and a rival side by side for some seconds, until one pushes the other away. Can
// also pull along a rival who is about to fall. Part of the player's bike.
#pragma once
#include "bike/car_control.h"
#include "engine/animation/curve.h"
#include "engine/scene/scene.h"

namespace game {

class RideTogether : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> player;
  // How far the two locked bikes move to the side, m. Time runs from 0 (locked) to 1 (released).
  engine::Curve targetShiftCurve{{0, 0}, {0.5f, 0.35f}, {1, 0}};
  float rideTogetherTime = 3;  // duration of a lock, s
  float cooldown = 7;          // seconds from the start of one lock until the next may begin

  bool CanBeTogether() const;
  void BeTogether(engine::Ref<CarControl> with);
  /// Pulls a rival along without locking the two together. Lets go of any other rival.
  void SimpleFollowing(engine::Ref<CarControl> with);
  void StopTogether();

  bool IsRideTogether() const { return static_cast<bool>(_mate); }
  bool IsWith(const engine::Ref<CarControl>& rival) const { return _mate && _mate == rival; }
  /// True if a rival is locked side by side with the player. False after SimpleFollowing.
  bool IsLocked() const { return _mate && _isLocked; }
  /// Reported when a lock ends because its time is over.
  engine::Event<> RidingPassed;

 protected:
  void OnUpdate() override;

 private:
  void Begin(engine::Ref<CarControl> with, bool isLocked);
  void PullTogether();

  engine::Ref<CarControl> _mate;
  bool _isLocked = false;
  double _startTime = -100;  // game time when a rival was last locked or pulled along, s
};

}  // namespace game
