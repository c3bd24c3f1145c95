// Locks the player and a rival side by side for some seconds. Other code then pushes them apart.
// Can also pull along a rival who is about to fall. Part of the player's bike.
#pragma once
#include "bike/car_control.h"
#include "engine/animation/curve.h"
#include "engine/scene/scene.h"

namespace game {

class RideTogether : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> player;
  // How far the two bikes move to the side during the lock, m.
  engine::Curve targetShiftCurve{{0, 0}, {0.5f, 0.35f}, {1, 0}};
  float rideTogetherTime = 3;  // s
  float cooldown = 7;          // seconds from the start of one lock to the next

  bool CanBeTogether() const;
  void BeTogether(engine::Ref<CarControl> with);
  /// Pulls a rival along without a lock. Releases any other rival.
  void SimpleFollowing(engine::Ref<CarControl> with);
  void StopTogether();

  bool IsRideTogether() const { return static_cast<bool>(_mate); }
  bool IsWith(const engine::Ref<CarControl>& rival) const { return _mate && _mate == rival; }
  /// True if a rival is locked to the player. False if a rival is only pulled along.
  bool IsLocked() const { return _mate && _isLocked; }
  /// Reported when the lock has lasted its full time.
  engine::Event<> RidingPassed;

 protected:
  void OnUpdate() override;

 private:
  void Begin(engine::Ref<CarControl> with, bool isLocked);
  void PullTogether();

  engine::Ref<CarControl> _mate;
  bool _isLocked = false;
  double _startTime = -100;  // game time
};

}  // namespace game
