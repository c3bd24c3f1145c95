#include "bike/moto_death.h"

#include "bike/car_control.h"
#include "bike/upgrades.h"

namespace game {

void MotoDeath::OnStart() {
  impact->ReceivedCritical.Add(this, &MotoDeath::TryDie);
}

void MotoDeath::OnUpdate() {
  // A bike below this height has fallen through a hole in the road, m.
  constexpr float Underground = -1000;
  if (transform.Position().y < Underground) TryDie(engine::Zero);
}

bool MotoDeath::CanDie() {
  if (_isDied || !IsEnabled() || engine::Time::Now() < _sparedUntil) return false;
  if (_isInvulnerable) MotoTryDie();
  return !_isInvulnerable;
}

void MotoDeath::TryDie(engine::Vector3 impulse) {
  if (!CanDie() || !IsGrounded()) return;
  // An impulse of 0 means that the bike fell out of the world, which always kills.
  const float blow = engine::Length(impulse) / control->body->mass;
  if (blow == 0 || control->upgrades->boosts.Counts(blow)) Die();
}

void MotoDeath::TryDieFromKick(engine::Vector3 impulse) {
  constexpr float KickSpeed = 10;  // a kick counts like a blow at this speed, m/s
  if (CanDie() && control->upgrades->boosts.Counts(KickSpeed)) Die();
}

void MotoDeath::Die() {
  _isDied = true;
  ++_deathCount;
  _deathPosition = transform.Position();
  _deathTime = engine::Time::Now();
  control->Die();
  Died();
}

void MotoDeath::Revive() {
  _isDied = false;
  Alive();
}

/// True if the bike is on the ground. Also true above a bottomless hole, because a fall into it
/// must kill the rider.
bool MotoDeath::IsGrounded() const {
  constexpr float ProbeLength = 100;  // looks for the ground up to this many metres below the bike
  if (control->wheelGrounded) return true;
  // Looks for the ground from a little above the road. From the bike's origin, which is exactly on
  // the road, the ray could miss the road.
  const auto ground = _physics->Raycast(transform.Position() + engine::Up * maxDistanceToGround,
                                        -engine::Up, ProbeLength, groundMask);
  return !ground || ground->distance < 2 * maxDistanceToGround;
}

}  // namespace game
