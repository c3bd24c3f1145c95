#include "bike/moto_death.h"

#include "bike/car_control.h"
#include "bike/upgrades.h"

namespace game {

void MotoDeath::OnStart() {
  impact->ReceivedCritical.Add(this, &MotoDeath::TryDie);
}

void MotoDeath::OnUpdate() {
  constexpr float Underground = -1000;  // m; a bike this low fell through a hole in the road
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
  constexpr float Kick = 10;  // speed of the blow, m/s
  if (CanDie() && control->upgrades->boosts.Counts(Kick)) Die();
}

void MotoDeath::Die() {
  _isDied = true;
  ++_deathCount;
  _deathPosition = transform.Position();
  control->Die();
  Died();
}

void MotoDeath::Revive() {
  _isDied = false;
  Alive();
}

/// True if the bike is on the ground. Also true above a bottomless hole, so that the fall kills.
bool MotoDeath::IsGrounded() const {
  constexpr float Probe = 100;  // how far down the ground is searched, m
  if (control->wheelGrounded) return true;
  // Starts a little above, because the bike's origin is exactly on the road.
  const auto ground = _physics->Raycast(transform.Position() + engine::Up * maxDistanceToGround,
                                        -engine::Up, Probe, groundMask);
  return !ground || ground->distance < 2 * maxDistanceToGround;
}

}  // namespace game
