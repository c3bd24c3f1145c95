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
  // How far the player and the locked rival swerve to the side, m. The curve runs from the moment
  // when the rival is locked (0) to its release (1).
  engine::Curve targetShiftCurve{{0, 0}, {0.5f, 0.35f}, {1, 0}};
  float rideTogetherTime = 3;  // how long a rival stays locked to the player, s
  float cooldown = 7;          // least time from locking one rival to locking the next, s

  bool CanBeTogether() const;
  void BeTogether(engine::Ref<CarControl> with);
  /// Pulls a rival along without locking the two together. Lets go of any other rival.
  void SimpleFollowing(engine::Ref<CarControl> with);
  void StopTogether();

  bool IsRideTogether() const { return static_cast<bool>(_mate); }
  bool IsWith(const engine::Ref<CarControl>& rival) const { return _mate && _mate == rival; }
  /// True if a rival is locked to the player. False if the player only pulls a rival along.
  bool IsLocked() const { return _mate && _isLocked; }
  /// Reported when a locked rival is released because the time is over.
  engine::Event<> RidingPassed;

 protected:
  void OnPhysicsStep() override;

 private:
  void Begin(engine::Ref<CarControl> with, bool isLocked);
  void PullTogether();

  engine::Ref<CarControl> _mate;
  bool _isLocked = false;
  double _startTime = -100;  // game time when the player last began to ride with a rival, s
};

}  // namespace game
