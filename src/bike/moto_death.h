// Whether a bike lives. It dies of a critical impact on the ground, or of a kick, and lives again
// when MotoRevive has put it back on the road.
//
//   moto->Get<MotoDeath>()->Died.Add(this, &RaceHint::Hide);
//
// What happens then: the rider is thrown off (PersonageRegDollLauncher), the camera goes with him
// (CameraAlongRagDoll), and the level enters its death state (EndLevelStateOnDeath).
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
  float maxDistanceToGround = 0.2f;  // m: higher, it flies

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// That it died of, as far as one can tell; EmptyBike looks for it.
  engine::Ref<engine::Collider> car;

  engine::Event<> Died;
  /// A killing blow that did nothing: he is invulnerable.
  engine::Event<> MotoTryDie;
  engine::Event<> Alive;

  bool IsDied() const { return _isDied; }
  engine::Vector3 DeathPosition() const { return _deathPosition; }
  /// Of this bike, in this race.
  int DeathCount() const { return _deathCount; }
  void SetInvulnerable(bool isInvulnerable) { _isInvulnerable = isInvulnerable; }
  /// For so long, s, neither a car nor a blow kills; unlike a shield, it does not end with the
  /// first.
  void Spare(float seconds) { _sparedUntil = engine::Time::Now() + seconds; }

  /// Switched off, the component dies of nothing.
  void TryDie(engine::Vector3 impulse);
  /// Kills in the air too.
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
