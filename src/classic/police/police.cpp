#include "classic/police/police.h"

#include "bike/car_control.h"
#include "race/race.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {

using engine::Time;

void Police::Constructor(game::legacy::FirebaseParameters& parameters, game::IRoadTraffic& traffic,
                         game::Race& race) {
  _parameters = &parameters;
  _traffic = &traffic;
  _race = &race;
}

float Police::AheadOfPlayer() const {
  return transform.Position().z - player->transform.Position().z;
}

void Police::TakeOff() {
  // Cars up to `Reach` m away make way. Farther cars react later.
  constexpr float Reach = 50, DelayPerMetre = 0.025f;
  _startupTime = Time::Now();
  Scare(-Reach, Reach, DelayPerMetre);
}

/// True during the first seconds of the chase, while the bike leaves the roadside. The other rules
/// do not apply yet.
bool Police::StartsOff() const {
  constexpr double Lasts = 5;  // s that the start of the chase lasts
  // `Beside`: m from the road's middle. `AcrossFrom`: degrees from straight ahead.
  constexpr float Beside = 5, AcrossFrom = 7;
  return Time::Now() - _startupTime < Lasts &&
         (std::abs(transform.Position().x) > Beside ||
          std::abs(engine::DeltaAngle(0, transform.Euler().y)) > AcrossFrom);
}

bool Police::DisableThrottle() const {
  return !StartsOff() && AheadOfPlayer() > cutsFrom;
}

bool Police::ForcedBrakes() {
  if (StartsOff() || AheadOfPlayer() <= brakesFrom) return false;
  const float x = transform.Position().x;
  if (x > 0 && x < 3) ScareSignal();
  return true;
}

bool Police::Brakes() const {
  return Time::Now() < _brakesUntil;
}

void Police::ForceBraking(float seconds) {
  _brakesUntil = Time::Now() + seconds;
}

// --- the siren

void Police::ScareSignal() {
  constexpr float Reach = 20, DelayPerMetre = 0.02f;  // m to the farthest car, s of delay per metre
  Scare(0, Reach, DelayPerMetre);
}

void Police::Scare(float from, float to, float delayPerMetre) {
  if (!_race->traffic) return;
  const float own = transform.Position().z;
  for (const auto& car : _race->traffic->Get<game::CarEnemySpawner>()->ActiveUnits()) {
    const float ahead = car->CarPosition().z - own;
    if (ahead > from && ahead < to) MakeWay(car, std::abs(ahead) * delayPerMetre);
  }
}

engine::Routine Police::MakeWay(engine::Ref<game::CarEnemy> car, float delay) {
  co_await engine::Seconds(delay);
  if (car) car->driver.ReactOnObstacle(transform.Position(), 0);
}

// --- touches

bool Police::IsPlayer(const engine::Collision& collision) const {
  return engine::Ref(collision.object) == _race->player;
}

void Police::OnCollisionEnter(const engine::Collision& collision) {
  if (!IsPlayer(collision)) return;
  _collisionTime = isAdvanced ? engine::random::Range(-1.5f, 0.f) : 0;
  HoldBack();
}

/// Brakes for a moment if the bike has pushed the player from behind for too long.
void Police::OnCollisionStay(const engine::Collision& collision) {
  constexpr float Longest = 0.5f;  // s that the bike may push the player
  if (!IsPlayer(collision)) return;
  _collisionTime += Time::PhysicsStep;
  if (_collisionTime <= Longest || Brakes() || AheadOfPlayer() >= 0) return;
  _collisionTime = 0;
  ForceBraking(isAdvanced ? Time::PhysicsStep : Longest);
}

/// Slows the rider after a hit, so that the player can get away. Does nothing if the player is very
/// fast.
void Police::HoldBack() {
  constexpr float Fast = 115;  // speed that the player only reaches with nitro, m/s
  ++_blows;
  if (_parameters->PoliceOldFreezeLogic && _blows % 3 != 0) return;
  _boost = 1;
  _phase = Phase::Rides;
  if (player->speed <= Fast) DropBack();
}

void Police::DropBack() {
  const float timeout = _parameters->PoliceFreezeTimeout;
  _phase = Phase::HoldsBack;
  _phaseEnds = Time::Now() + engine::random::Range(timeout, 2 * timeout);
}

void Police::OnUpdate() {
  constexpr float Length = 2.5f;  // m ahead of the player from which the bike blocks the way
  _blockTime = _phase == Phase::Rides && AheadOfPlayer() > Length ? _blockTime + Time::Delta() : 0;
  if (_blockTime > blocksFor && !StartsOff()) DropBack();
  if (_phase == Phase::HoldsBack) {
    // Distance to the player at which the rider comes back, m.
    const float enough = 5 * static_cast<float>(aiIndex) + 20;
    const float apart = engine::Distance(transform.Position(), player->transform.Position());
    if (apart <= enough && Time::Now() < _phaseEnds) return;
    constexpr double ComesBackFor = 3;  // longest time to catch up, s
    _phase = Phase::ComesBack;
    _phaseEnds = Time::Now() + ComesBackFor;
    constexpr float Hurry = 1.6f;
    _boost =
        engine::Clamp(_traffic->TrafficSpeed() / std::max(player->speed, 1.f) * Hurry, 1, Hurry);
  } else if (_phase == Phase::ComesBack) {
    constexpr float Faster = 15;     // speed above that of the traffic, m/s
    constexpr float AtHisWheel = 8;  // m behind the player at which the rider is back
    if (Time::Now() < _phaseEnds && player->speed < _traffic->TrafficSpeed() + Faster &&
        AheadOfPlayer() < -AtHisWheel)
      return;
    _phase = Phase::Rides;
    _boost = 1;
  }
}

}  // namespace classic
