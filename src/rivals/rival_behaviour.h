// Keeps rivals close to the player. One rival stays near the player while the player holds the
// throttle open (RivalBehaviour and RidingAlongPlayer). The other rivals slow down when they are
// too far ahead (RivalSlowDowner). BattleService chooses which rival stays near.
//
// All distances are along the road, in metres. A positive distance is ahead of the player.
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

/// How far behind the player a rival wants to be. This distance can change over time.
class FollowDistance {
 public:
  /// Keeps the same distance.
  explicit FollowDistance(float distance) : _distance(distance) {}
  /// Changes between two distances, at `speed` m/s.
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

/// Keeps a rival near the player, as if a rubber band connected them.
class RidingAlongPlayer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;

  // Set by the code that builds the race. Decides how much the rival speeds up. Input: -1 is 20 m
  // too far back, 1 is 20 m too far ahead. Output: 1 is as fast as possible, -1 is waiting.
  engine::Curve speedCurve = CurveFor(0);
  /// The rival can ride this much faster than the bike's top speed, m/s. A player who is faster
  /// still leaves the rival behind.
  float reserve = 6;
  /// Returns a speed curve that keeps the rival `lead` metres farther ahead than usual.
  static engine::Curve CurveFor(float lead);

  void Initialize(engine::Ref<CarControl> player);

  /// True if the rival should come close enough to strike.
  bool comesToStrike = false;

  /// Keeps the rival beside the player, or at a fixed distance behind.
  void BecomeCling();
  void BecomeCling(float distance) { _followDistance = FollowDistance(distance); }
  /// Makes the rival fall back, starting at `from` metres behind the player.
  void BecomeLagging(float from, float speed);
  /// Makes the rival change between riding ahead of the player and far behind.
  void BecomeRounder();
  /// Keeps the rival close behind the player, at a distance that changes.
  void BecomeChaser();

  /// True if the rival is between the player and the place to which the player steers.
  bool IsInPlayersWay() const;

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override { SteerAside(0); }

 private:
  bool IsToStrike(float lead) const;
  float Eagerness(float lead);
  engine::Vector2 PlayersWay() const;
  // Returns the distance from the rival to the stretch between the player and the player's target,
  // m.
  float Aside() const;
  float OutOfLine(float lead) const;
  /// Returns how far to steer aside to get beside the player, m. Returns 0 if there is no room.
  float WayAside(float lead) const;
  void SteerAside(float way);

  engine::Ref<CarControl> _player;
  engine::Ref<RideTogether> _playerTogether;
  engine::Ref<PlayerFightingBehaviour> _playerFighting;
  FollowDistance _followDistance{0};
};

/// Pushes a rival sideways into the player.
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
  float _aside = 0;  // m to the side of the rival's usual place
};

/// Decides every few seconds whether a rival stays near the player, and whether it pushes into the
/// player.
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

  // Reactions to a blow. Times are in s. Distances are in m behind the player.
  /// Makes the rival fall back and then return.
  void Dizzing(float time, float startAt, float speed) { FallBack(time, startAt, speed); }
  /// Pulls the rival along for a moment and then makes it fall.
  void Kill(float time, float distance) { FallOff(time, distance); }
  /// True from the deadly blow until the rider and the bike lie on the road.
  bool IsFalling() const;

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  void DecideAlong();
  void DecideFight();
  engine::Routine FallBack(float time, float startAt, float speed);
  engine::Routine FallOff(float time, float distance);
  void StayOnSide(float side);
  bool IsInView() const;
  void StayInView(float wanted);
  bool SlideInView(float seconds);
  float FreePlaceBesidePlayer(float seconds) const;

  StaticDataService* _staticData = nullptr;
  engine::Ref<CarControl> _player;
  bool _wantBeAlong = false, _wantFight = false;
  float _alongCooldown = 0, _fightCooldown = 0;  // seconds until the next decision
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
  float _liftOffDistance = 0;
};

}  // namespace game
