// Keeps rivals in the player's race. One of them is at his wheel and stays there as long as he
// holds the throttle (RivalBehaviour with RidingAlongPlayer); the others wait for him when they get
// too far ahead (RivalSlowDowner). The BattleService says who does what.
//
// All distances count along the road, in metres; positive is ahead of the player.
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

/// How far behind the player a rival wants to be, as time goes by.
class FollowDistance {
 public:
  /// Always the same.
  explicit FollowDistance(float distance) : _distance(distance) {}
  /// To and fro between two bounds, speed in m/s.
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

/// A rubber band between a rival and the player.
class RidingAlongPlayer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;

  // Set by whoever makes a race of it: how eagerly the rival makes up a distance. From -1 (20 m too
  // far back) to 1 (20 m too far ahead) it answers 1 (as fast as it goes) to -1 (wait).
  engine::Curve speedCurve = CurveFor(0);
  /// m/s above the top speed of his bike that he has in him; who is faster still leaves him behind.
  float reserve = 6;
  /// For a rival who wants to be so far ahead of where he would ride otherwise, m.
  static engine::Curve CurveFor(float lead);

  void Initialize(engine::Ref<CarControl> player);

  /// When he is close by he comes near enough for a blow, wherever he likes to ride.
  bool comesToStrike = false;

  /// At his side, or always so far behind.
  void BecomeCling();
  void BecomeCling(float distance) { _followDistance = FollowDistance(distance); }
  /// Falls back from there.
  void BecomeLagging(float from, float speed);
  /// Now ahead, now far behind.
  void BecomeRounder();
  /// At his back, nearer and farther.
  void BecomeChaser();

  /// Between the player and the place that he steers to: he has to get out of there.
  bool IsInPlayersWay() const;

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override { SteerAside(0); }

 private:
  bool IsToStrike(float lead) const;
  float Eagerness(float lead);
  engine::Vector2 PlayersWay() const;
  float Aside() const;  // m from there
  float OutOfLine(float lead) const;
  /// Where he would be beside the player, seen from where he wants to steer. 0: there is no room.
  float WayAside(float lead) const;
  void SteerAside(float way);

  engine::Ref<CarControl> _player;
  engine::Ref<RideTogether> _playerTogether;
  engine::Ref<PlayerFightingBehaviour> _playerFighting;
  FollowDistance _followDistance{0};
};

/// Presses him sideways into the player.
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
  float _aside = 0;  // m from where he would ride
};

/// Decides from moment to moment whether a rival keeps to the player, and whether he presses into
/// him.
class RivalBehaviour : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<RivalMind> mind;
  engine::Ref<SteerTargetSetter> steerTarget;
  engine::Ref<MotoDeath> death;
  engine::Ref<RidingAlongPlayer> ridingAlongPlayer;
  engine::Ref<RivalRage> rage;
  engine::Ref<RivalFightingBehaviour> fighting;  // none where nobody fights

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }
  void Initialize(engine::Ref<CarControl> player) { _player = player; }

  bool RideAlongPlayer() const;
  bool AttackPlayer() const;

  // After a blow; times in s, distances in m behind the player.
  /// He falls back, then comes again.
  void Dizzing(float time, float startAt, float speed) { FallBack(time, startAt, speed); }
  /// He is drawn along once more, and falls.
  void Kill(float time, float distance) { FallOff(time, distance); }
  /// From the blow on until he and his bike lie on the road.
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
  float _alongCooldown = 0, _fightCooldown = 0;  // s until the next decision
};

/// A rival who leads lets the player come near again: the better he rides, the less.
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
