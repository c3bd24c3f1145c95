// Decides when the rider is thrown off the bike. This happens after a critical impact on the
// ground, or after a kick. MotoRevive brings the bike back.
//
//   moto->Get<MotoDeath>()->Died.Add(this, &RaceHint::Hide);
//
// After a death, PersonageRegDollLauncher throws the rider, CameraAlongRagDoll follows, and
// EndLevelStateOnDeath switches the level to its death state.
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
  float maxDistanceToGround = 0.2f;  // m; higher means flying

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// The car that probably killed the rider. EmptyBike finds it.
  engine::Ref<engine::Collider> car;

  engine::Event<> Died;
  /// The rider was invulnerable and survived a deadly blow.
  engine::Event<> MotoTryDie;
  engine::Event<> Alive;

  bool IsDied() const { return _isDied; }
  engine::Vector3 DeathPosition() const { return _deathPosition; }
  /// Deaths of this bike in this race.
  int DeathCount() const { return _deathCount; }
  void SetInvulnerable(bool isInvulnerable) { _isInvulnerable = isInvulnerable; }
  /// Protects the rider for some seconds. A shield ends with the first deadly blow, this does not.
  void Spare(float seconds) { _sparedUntil = engine::Time::Now() + seconds; }

  /// Kills the rider if the bike is on the ground. Does nothing if the component is switched off.
  void TryDie(engine::Vector3 impulse);
  /// Kills the rider in the air, too.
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
  int _deathCount = 0;
};

}  // namespace game
