// Decides whether a rival stays near the player, and how it reacts to a blow. BattleService picks
// one rival at a time who does this while the player holds the throttle open.
#pragma once
#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace game {

class MotoDeath;
class RidingAlongPlayer;
class RivalFightingBehaviour;
class RivalMind;
class RivalSpacing;
class StaticDataService;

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
  engine::Ref<RivalSpacing> spacing;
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
  void Dizzing(float time, float startAt, float speed) {
    _dizziness.Stop();
    _dizziness = FallBack(time, startAt, speed);
  }
  /// Lets the rival fall off the bike after `time` seconds, about `distance` metres behind the
  /// player. If `distance` is negative, the rival falls ahead of the player.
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

  StaticDataService* _staticData = nullptr;
  engine::Ref<CarControl> _player;
  bool _wantBeAlong = false, _wantPush = false;
  float _alongCooldown = 0, _pushCooldown = 0;  // time until the next decision, s
  engine::Routine _dizziness;
};

}  // namespace game
