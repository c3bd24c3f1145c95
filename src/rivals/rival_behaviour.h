// Keeps rivals close to the player. BattleService picks one rival who stays near while the player
// holds the throttle open (RivalBehaviour and RidingAlongPlayer). All others slow down when they
// are too far ahead (RivalSlowDowner).
//
// Distances are along the road, in metres.
#pragma once
#include "bike/car_control.h"
#include "data/balance_static_data.h"
#include "engine/animation/curve.h"
#include "engine/scene/scene.h"

namespace game {

class MotoDeath;
class PlayerFightingBehaviour;
class RideTogether;
class RivalFightingBehaviour;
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

/// Keeps a rival near the player, as if they were tied together with a rubber band.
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

  void Initialize(engine::Ref<CarControl> player);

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
  void OnDisabled() override { SteerAside(0); }

 private:
  bool IsToStrike(float lead) const;
  float Eagerness(float lead);
  /// Returns the lowest and the highest x between the player and the place to which the player
  /// steers.
  engine::Vector2 PlayersPath() const;
  /// Returns how far the rival is to the side of the player's path, m. Returns 0 if the rival is on
  /// that path.
  float Aside() const;
  float OutOfLine(float lead) const;
  /// Returns how far to steer to the side to get beside the player, m. Returns 0 if there is no
  /// room.
  float ShiftAside(float lead) const;
  void SteerAside(float way);

  engine::Ref<CarControl> _player;
  engine::Ref<RideTogether> _playerTogether;
  engine::Ref<PlayerFightingBehaviour> _playerFighting;
  FollowDistance _followDistance{0};
};

/// Makes a rival push into the player from the side.
class RivalRage : public engine::Component {
 public:
  engine::Ref<CarControl> rival;  // set by the template

  void Initialize(engine::Ref<CarControl> player) { _player = player; }

 protected:
  void OnPhysicsStep() override;
  void OnEnabled() override { Aim(0); }
  void OnDisabled() override { Aim(0); }

 private:
  void Aim(float aside);

  engine::Ref<CarControl> _player;
  float _aside = 0;  // how far the push has moved the rival from its usual x, m
};

/// Decides every few seconds whether a rival stays near the player, and whether the rival pushes
/// into the player.
class RivalBehaviour : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;
  engine::Ref<MotoDeath> death;
  engine::Ref<RidingAlongPlayer> ridingAlongPlayer;
  engine::Ref<RivalRage> rage;
  engine::Ref<RivalFightingBehaviour> fighting;  // not set if the race has no fights

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }
  void Initialize(engine::Ref<CarControl> player) { _player = player; }

  bool RideAlongPlayer() const;
  bool AttackPlayer() const;

  // --- how a rival reacts to a blow
  /// Makes the rival fall back at `speed` m/s, starting `startAt` metres behind the player. After
  /// `time` seconds, the rival returns.
  void Dizzing(float time, float startAt, float speed) { FallBack(time, startAt, speed); }
  /// Keeps the rival `distance` metres behind the player for `time` seconds. Then the rival falls
  /// off the bike. If `distance` is negative, the rival is ahead of the player.
  void Kill(float time, float distance) { FallOff(time, distance); }
  /// True from the deadly blow until rider and bike lie on the road.
  bool IsFalling() const;

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  void DecideAlong();
  void DecidePush();
  engine::Routine FallBack(float time, float startAt, float speed);
  engine::Routine FallOff(float time, float distance);
  void StayOnSide(float side);
  bool IsInView() const;
  void StayInView(float wanted);
  bool SlideInView(float seconds);
  float FreePlaceBesidePlayer(float seconds) const;

  StaticDataService* _staticData = nullptr;
  engine::Ref<CarControl> _player;
  bool _wantBeAlong = false, _wantPush = false;
  float _alongCooldown = 0, _pushCooldown = 0;  // time until the next decision, s
};

/// Slows down a rival who is too far ahead, until the player is near. Skilled rivals slow down
/// less.
class RivalSlowDowner : public engine::Component {
 public:
  engine::Ref<CarControl> rival;  // set by the template

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }
  void Initialize(engine::Ref<CarControl> player) { _player = player; }

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  engine::Routine ChangeLiftOff();

  StaticDataService* _staticData = nullptr;
  engine::Ref<CarControl> _player;
  float _intensity = 0;
  float _liftOffDistance = 0;  // lead at which the rival slows down, m
};

}  // namespace game
