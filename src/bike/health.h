// What knocks cost a bike. They wear its health down and never kill: that takes one blow which is
// too hard (see MotoDeath). Nothing heals by itself, not even a revive.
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
  /// Rivals can take more.
  void SetAsRivals() { _multiplier = _parameters->OpponentHealMultiplayer; }

  /// Both with the new Value: after a knock, and whenever else it has changed.
  engine::Event<float> Damaged, Healed;

  float Max() const;
  /// 1 as new, 0 nothing left.
  float Value() const;
  /// All that it had taken when it was last hurt.
  float LastDamage() const { return _lastDamage; }

  void ApplyDamage(float damage);
  /// As new.
  void Heal() { Heal(1); }
  /// These two take a share of Max.
  void Heal(float share);
  /// A price that is paid with health: nobody has knocked him.
  void GiveAway(float share);
  /// It can take more or less than `before`; the share that is left stays.
  void MaxChanged(float before);

 private:
  legacy::FirebaseParameters* _parameters = nullptr;
  float _multiplier = 1;
  float _damage = 0;  // up to Max
  float _lastDamage = 0;
};

/// Turns what the bike hits into damage: as much as the two were fast toward each other. A crash is
/// many hits; those within half a second share one limit.
class DamageReciver : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<Health> health;
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;
  engine::Ref<Nitro> nitro;
  float trafficDamageMultiplier = 1;

  void Constructor(legacy::FirebaseParameters& parameters) { _parameters = &parameters; }

  /// m/s against something, before limits and nitro have their say.
  engine::Event<float> Damaged;

  void OnCollisionEnter(const engine::Collision& collision) override;

 private:
  float DamageFrom(const engine::Collision& collision, float speed) const;
  float MostFromBike() const;
  float Limited(float damage) const;
  bool SlipsPast(const engine::Collision& collision) const;
  bool IsFarBehindPlayer() const;

  legacy::FirebaseParameters* _parameters = nullptr;
  double _lastDamageTime = -100;  // when the last crash began
  float _lastDamageAmount = 0;    // and what it has cost so far
};

}  // namespace game
