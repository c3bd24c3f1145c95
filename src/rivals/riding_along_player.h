// Keeps a rival near the player, as if they were tied together with a rubber band. RivalBehaviour
// switches this on and off.
//
// Distances are along the road, in metres.
#pragma once
#include "bike/car_control.h"
#include "data/balance_static_data.h"
#include "engine/animation/curve.h"
#include "engine/scene/scene.h"

namespace game {

class RivalMind;
class SteerTargetSetter;

/// How many metres behind the player a rival wants to be. Less than 0 is ahead of the player.
class FollowDistance {
 public:
  /// The distance always stays the same.
  explicit FollowDistance(float distance) : _distance(distance) {}
  /// The distance grows and shrinks between the two ends of `range`, by `speed` metres a second.
  FollowDistance(Range range, float speed, float distance, bool isIncreasing)
      : _range(range), _speed(speed), _distance(distance), _isIncreasing(isIncreasing) {}

  float GetNext(float deltaTime);
  float Distance() const { return _distance; }

 private:
  Range _range;
  float _speed = 0;
  float _distance;
  bool _isIncreasing = false;
};

class RidingAlongPlayer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;

  // Decides how much the rival hurries. Set by the code that builds the race. Input: how far ahead
  // the rival is, from -1 (20 m too far back) to 1 (20 m too far ahead). Output: from 1 (as fast as
  // possible) to -1 (waits).
  engine::Curve speedCurve = CurveFor(0);
  /// How much faster than its own top speed the rival may ride to stay near, m/s. A player who is
  /// even faster gets away.
  float reserve = 6;
  /// Returns a `speedCurve` that lets the rival ride `lead` metres farther ahead than usual.
  static engine::Curve CurveFor(float lead);

  void Initialize(engine::Ref<CarControl> player) { _player = player; }

  /// True if the rival may come close enough to hit the player.
  bool comesToStrike = false;

  /// Keeps the rival beside the player, or `distance` metres behind.
  void BecomeCling();
  void BecomeCling(float distance) { _followDistance = FollowDistance(distance); }
  /// Lets the rival fall back at `speed` m/s, starting `from` metres behind the player.
  void BecomeLagging(float from, float speed);
  /// Lets the rival go back and forth between a place ahead of the player and one behind.
  void BecomeRounder();
  /// Keeps the rival close behind the player. The distance changes all the time.
  void BecomeChaser();

  /// True if the rival is between the player and the place to which the player steers.
  bool IsInPlayersWay() const;

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  float Lead() const;
  bool IsToStrike(float lead) const;
  /// True while the player and this rival are locked together, or the player pulls it along.
  bool IsTogether() const;
  float Eagerness(float lead);
  /// Returns the lowest and the highest x between the player and the place to which the player
  /// steers.
  engine::Vector2 PlayersPath() const;
  /// Returns how far the rival is to the side of the player's path, m. Returns 0 if the rival is on
  /// that path.
  float Aside() const;
  float OutOfLine(float lead) const;
  /// Returns how far to steer to the side to get beside the player, m. Returns 0 if there is no
  /// room, and while RideTogether steers the rival.
  float ShiftAside(float lead) const;

  engine::Ref<CarControl> _player;
  FollowDistance _followDistance{0};
};

}  // namespace game
