// Decides when the rider is thrown off the bike. This happens after a critical impact on the
// ground, or after a kick. MotoRevive puts the rider back on the bike.
//
//   moto->Get<MotoDeath>()->Died.Add(this, &RaceHint::Hide);
//
// After a death, PersonageRegDollLauncher throws the rider, CameraAlongRagDoll tells when the rider
// lies still, and EndLevelStateOnDeath switches the level to its death state.
#pragma once
#include "bike/impact_absorber.h"

namespace game {

class CarControl;

class MotoDeath : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<ImpactAbsorber> impact;
  engine::Ref<CarControl> control;
  engine::LayerMask groundMask = engine::LayerBit(Layer::Level);
  float maxDistanceToGround = 0.2f;  // above this height, the bike counts as flying, m

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// The car nearest to the crash, which the bike probably hit. Set by crash/empty_bike.h.
  engine::Ref<engine::Collider> car;

  engine::Event<> Died;
  /// Reported when an invulnerable rider survives a blow that would have killed.
  engine::Event<> MotoTryDie;
  engine::Event<> Alive;

  bool IsDied() const { return _isDied; }
  engine::Vector3 DeathPosition() const { return _deathPosition; }
  float TimeSinceDeath() const { return static_cast<float>(engine::Time::Now() - _deathTime); }
  /// Returns how often this bike's rider has died in this race.
  int DeathCount() const { return _deathCount; }
  void SetInvulnerable(bool isInvulnerable) { _isInvulnerable = isInvulnerable; }
  /// Protects the rider for some seconds. Unlike a shield, this protection does not end with the
  /// first deadly blow.
  void Spare(float seconds) { _sparedUntil = engine::Time::Now() + seconds; }

  /// Kills the rider if the bike is on the ground. Does nothing if the component is switched off.
  void TryDie(engine::Vector3 impulse);
  /// Kills the rider, even in the air.
  void TryDieFromKick(engine::Vector3 impulse);
  void Die();
  void Revive();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool CanDie();
  bool IsGrounded() const;

  engine::Physics* _physics = nullptr;
  bool _isDied = false;
  bool _isInvulnerable = false;
  double _sparedUntil = 0;
  engine::Vector3 _deathPosition{0, 0, 0};
  double _deathTime = 0;
  int _deathCount = 0;
};

}  // namespace game
