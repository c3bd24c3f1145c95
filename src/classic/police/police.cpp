#include "classic/police/police.h"

#include "bike/car_control.h"
#include "race/race.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {

using engine::Time;

void Police::Constructor(game::legacy::FirebaseParameters& parameters,
                         game::RoadTrafficService& traffic, game::Race& race) {
  _parameters = &parameters;
  _traffic = &traffic;
  _race = &race;
}

float Police::AheadOfPlayer() const {
  return transform.Position().z - player->transform.Position().z;
}

void Police::TakeOff() {
  // Cars up to `Reach` metres from the police bike make way, the farther ones a little later.
  constexpr float Reach = 50, DelayPerMetre = 0.025f;
  _startupTime = Time::Now();
  Scare(-Reach, Reach, DelayPerMetre);
}

/// True during the first seconds of the chase, while the police bike leaves the roadside. During
/// this time, it does not slow down for the player.
bool Police::StartsOff() const {
  constexpr double LongestStart = 5;  // the start of the chase lasts at most this long, s
  // The bike is still leaving the roadside if it is more than `DistanceToMiddle` metres from the
  // road's middle, or turned by more than `AngleToRoad` degrees.
  constexpr float DistanceToMiddle = 5, AngleToRoad = 7;
  return Time::Now() - _startupTime < LongestStart &&
         (std::abs(transform.Position().x) > DistanceToMiddle ||
          std::abs(engine::DeltaAngle(0, transform.Euler().y)) > AngleToRoad);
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
  // Cars up to `Reach` metres ahead of the police bike make way, the farther ones a little later.
  constexpr float Reach = 20, DelayPerMetre = 0.02f;
  Scare(0, Reach, DelayPerMetre);
}

void Police::Scare(float from, float to, float delayPerMetre) {
  if (!_race->traffic) return;
  const float ownZ = transform.Position().z;
  for (const auto& car : _race->traffic->Get<game::CarEnemySpawner>()->ActiveUnits()) {
    const float ahead = car->CarPosition().z - ownZ;
    if (ahead > from && ahead < to) MakeWay(car, std::abs(ahead) * delayPerMetre);
  }
}

engine::Routine Police::MakeWay(engine::Ref<game::CarEnemy> car, float delay) {
  co_await engine::Seconds(delay);
  if (car) car->driver.ReactOnObstacle(transform.Position(), 0);
}

// --- collisions with the player

bool Police::IsPlayer(const engine::Collision& collision) const {
  return engine::Ref(collision.object) == _race->player;
}

void Police::OnCollisionEnter(const engine::Collision& collision) {
  if (!IsPlayer(collision)) return;
  _collisionTime = isAdvanced ? engine::random::Range(-1.5f, 0.f) : 0;
  HoldBack();
}

/// Brakes the police bike for a moment if it has pushed the player from behind for too long.
void Police::OnCollisionStay(const engine::Collision& collision) {
  constexpr float LongestPush = 0.5f;  // the bike may push the player for this long, s
  if (!IsPlayer(collision)) return;
  _collisionTime += Time::PhysicsStep;
  if (_collisionTime <= LongestPush || Brakes() || AheadOfPlayer() >= 0) return;
  _collisionTime = 0;
  ForceBraking(isAdvanced ? Time::PhysicsStep : LongestPush);
}

/// Makes the police rider drop back after hitting the player, so that the player can get away. A
/// player who is very fast does not need this.
void Police::HoldBack() {
  constexpr float SpeedWithNitro = 115;  // speed that the player only reaches with nitro, m/s
  ++_blows;
  if (_parameters->PoliceOldFreezeLogic && _blows % 3 != 0) return;
  _boost = 1;
  _phase = Phase::Rides;
  if (player->speed <= SpeedWithNitro) DropBack();
}

void Police::DropBack() {
  const float timeout = _parameters->PoliceFreezeTimeout;
  _phase = Phase::HoldsBack;
  _phaseEnds = Time::Now() + engine::random::Range(timeout, 2 * timeout);
}

void Police::OnUpdate() {
  // A police bike blocks the way if it is more than this far ahead of the player, m.
  constexpr float BlockingDistance = 2.5f;
  _blockTime =
      _phase == Phase::Rides && AheadOfPlayer() > BlockingDistance ? _blockTime + Time::Delta() : 0;
  if (_blockTime > blocksFor && !StartsOff()) DropBack();
  if (_phase == Phase::HoldsBack) {
    // A police rider who drops back returns when the player is this far away, m.
    const float returnDistance = 5 * static_cast<float>(aiIndex) + 20;
    const float distance = engine::Distance(transform.Position(), player->transform.Position());
    if (distance <= returnDistance && Time::Now() < _phaseEnds) return;
    // The police rider hurries back to the player for at most this long, s.
    constexpr double LongestReturn = 3;
    _phase = Phase::ComesBack;
    _phaseEnds = Time::Now() + LongestReturn;
    constexpr float CatchUpBoost = 1.6f;
    _boost = engine::Clamp(_traffic->speed / std::max(player->speed, 1.f) * CatchUpBoost, 1,
                           CatchUpBoost);
  } else if (_phase == Phase::ComesBack) {
    // The police rider stops hurrying if the player is this much faster than the traffic, m/s.
    constexpr float SpeedAboveTraffic = 15;
    constexpr float ReturnedDistance = 8;  // the rider is back when this close to the player, m
    if (Time::Now() < _phaseEnds && player->speed < _traffic->speed + SpeedAboveTraffic &&
        AheadOfPlayer() < -ReturnedDistance)
      return;
    _phase = Phase::Rides;
    _boost = 1;
  }
}

}  // namespace classic
