#include "bike/health.h"

#include "bike/car_steer.h"
#include "bike/mind.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "road/layers.h"

namespace game {

using engine::Time;

// --- health

float Health::Max() const {
  return upgrades->Health * _multiplier * upgrades->Armour();
}

float Health::Value() const {
  return Max() > 0 ? engine::Clamp01(1 - _damage / Max()) : 0;
}

void Health::ApplyDamage(float damage) {
  if (!(damage >= 0)) throw std::out_of_range("Damage must be positive");
  _damage = _lastDamage = std::min(_damage + damage, Max());
  Damaged(Value());
}

void Health::Heal(float share) {
  if (!(share >= 0)) throw std::out_of_range("healValue must be positive");
  _damage = std::max(0.f, _damage - Max() * share);
  Healed(Value());
}

void Health::GiveAway(float share) {
  _damage = std::min(_damage + Max() * share, Max());
  Healed(Value());
}

void Health::MaxChanged(float before) {
  if (before > 0) _damage *= Max() / before;
}

// --- damage

void DamageReciver::OnCollisionEnter(const engine::Collision& collision) {
  constexpr engine::LayerMask Harmless =
      engine::LayerBit(Layer::Level) | engine::LayerBit(Layer::RestingProps) |
      engine::LayerBit(Layer::KnockedOutCars) | engine::LayerBit(Layer::PassedObstacles) |
      engine::LayerBit(Layer::HitProps);
  if (Harmless & engine::LayerBit(collision.object.layer)) return;
  if (collision.contacts.empty() || IsFarBehindPlayer()) return;
  if (collision.object.Get<CarControl>())
    steer->DestabilizeFromDamage(collision.contacts.front().position,
                                 engine::Length(collision.impulse));
  const float speed =
      std::abs(glm::dot(collision.contacts.front().normal, collision.relativeVelocity));
  Damaged(speed);
  constexpr float KeptSidewaysShare = 0.033f;
  if (SlipsPast(collision)) control->body->velocity.x *= KeptSidewaysShare;
  const float damage = Limited(DamageFrom(collision, speed));
  if (damage < _parameters->DamageSensitivity) return;
  if (!health->upgrades->boosts.Counts(damage / _parameters->HealthCoeff)) return;
  if (Time::Now() - _lastDamageTime >= _parameters->DamageEventDuration) {
    _lastDamageTime = Time::Now();
    _lastDamageAmount = 0;
  }
  _lastDamageAmount += damage;
  health->ApplyDamage(damage);
}

float DamageReciver::DamageFrom(const engine::Collision& collision, float speed) const {
  const float damage = _parameters->HealthCoeff * speed;
  if (collision.object.Get<CarControl>()) return std::min(damage, MostFromBike());
  if (collision.object.layer != Layer::Traffic) return damage;
  return SlipsPast(collision) ? 0 : damage * trafficDamageMultiplier;
}

/// Returns the most damage that a blow from another bike can do. Uses the general limit for such
/// blows, unless a limit is set for this bike.
float DamageReciver::MostFromBike() const {
  const float most = health->upgrades->boosts.mostDamage;
  return most < Boosts().mostDamage ? most : _parameters->OpponentDamageMax;
}

/// True if the player touches a car in the left lanes while nitro burns. The player then loses no
/// health, as a reward for the risk.
bool DamageReciver::SlipsPast(const engine::Collision& collision) const {
  constexpr float OwnLaneEdge = 0.7f;  // the right lane begins at this x, m
  return collision.object.layer == Layer::Traffic && nitro->IsActive() &&
         control->body->Position().x < OwnLaneEdge;
}

float DamageReciver::Limited(float damage) const {
  const float most = std::min({_parameters->DamageLimitPerEvent,
                               _parameters->DamageLimitPercentPerEvent * health->Max(),
                               health->upgrades->boosts.mostDamage});
  const bool isSameCrash = Time::Now() - _lastDamageTime < _parameters->DamageEventDuration;
  return std::min(damage, std::max(0.f, most - (isSameCrash ? _lastDamageAmount : 0)));
}

/// True if a rival is too far behind for the player to see.
bool DamageReciver::IsFarBehindPlayer() const {
  constexpr float SightDistance = 20;  // a rival farther behind the player is out of sight, m
  const auto player = control->mind->PlayerBike();
  return player && player->body->Position().z - control->body->Position().z > SightDistance;
}

}  // namespace game
