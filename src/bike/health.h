// The health of a bike. Collisions reduce it. A bike without health can still ride: the rider only
// falls after a single hard impact (see MotoDeath). Health does not come back by itself.
#pragma once
#include "data/firebase_parameters.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSteer;
class Nitro;
class Upgrades;

class Health : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Upgrades> upgrades;

  void Constructor(legacy::FirebaseParameters& parameters) { _parameters = &parameters; }
  /// Gives a rival more health than the player.
  void SetAsRivals() { _multiplier = _parameters->OpponentHealMultiplayer; }

  /// Report the new health, 0 to 1. Damaged is reported after a hit, Healed after any other change.
  engine::Event<float> Damaged, Healed;

  float Max() const;
  /// Returns the health, from 0 (empty) to 1 (full).
  float Value() const;
  /// Returns the total damage right after the last hit. Later repairs do not change this value.
  float LastDamage() const { return _lastDamage; }

  void ApplyDamage(float damage);
  /// Restores full health.
  void Heal() { Heal(1); }
  /// Restores `share` of the full health.
  void Heal(float share);
  /// Takes `share` of the full health as the price for something. This does not count as a hit.
  void GiveAway(float share);
  /// Call this after the bike's greatest health, Max, has changed. `before` is the old Max. The
  /// bike keeps the same share of its health.
  void MaxChanged(float before);

 private:
  legacy::FirebaseParameters* _parameters = nullptr;
  float _multiplier = 1;
  float _damage = 0;  // damage so far, from 0 to Max()
  float _lastDamage = 0;
};

/// Turns collisions into damage, by the speed of the impact. Hits within half a second count as one
/// crash and share one limit.
class DamageReciver : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<Health> health;
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;
  engine::Ref<Nitro> nitro;
  float trafficDamageMultiplier = 1;

  void Constructor(legacy::FirebaseParameters& parameters) { _parameters = &parameters; }

  /// Reports the speed of an impact, m/s. Called for every hit, even if it does no damage.
  engine::Event<float> Damaged;

  void OnCollisionEnter(const engine::Collision& collision) override;

 private:
  float DamageFrom(const engine::Collision& collision, float speed) const;
  float MostFromBike() const;
  float Limited(float damage) const;
  bool SlipsPast(const engine::Collision& collision) const;
  bool IsFarBehindPlayer() const;

  legacy::FirebaseParameters* _parameters = nullptr;
  double _lastDamageTime = -100;  // when the last crash began, in game time, s
  float _lastDamageAmount = 0;    // damage of the last crash so far
};

}  // namespace game
