#include "rivals/rival_behaviour.h"

#include "bike/car_steer.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "data/static_data_service.h"
#include "rivals/ride_together.h"
#include "rivals/riding_along_player.h"
#include "rivals/rival_fighting_behaviour.h"
#include "rivals/rival_mind.h"
#include "rivals/rival_spacing.h"

namespace game {

using engine::random;
using engine::Time;
using engine::Vector3;

namespace {

// A rival less than this many metres ahead or behind counts as beside the player.
constexpr float BesideDistance = 3;

float Lead(const CarControl& rival, const CarControl& player) {
  return rival.body->Position().z - player.body->Position().z;
}

}  // namespace

// --- pushing the player

void RivalRage::Aim(float aside) {
  _aside = aside;
  rival->steer->PullAside(*this, aside);
}

void RivalRage::OnPhysicsStep() {
  if (!_player) return;
  constexpr float Force = 12000;  // force that pushes the rival toward the player, N
  constexpr float SteerRate = 5;  // how fast the rival steers to the player's x, 1/s
  const Vector3 way = _player->body->Position() - rival->body->Position();
  rival->body->AddForce(engine::Right * (engine::Normalized(way).x * Force));
  const float missing = _player->body->Position().x - rival->steer->MotoSteerTarget().x;
  Aim(_aside + missing * SteerRate * Time::PhysicsStep);
}

// --- decisions

bool RivalBehaviour::IsFalling() const {
  return mind->isFalling;
}

bool RivalBehaviour::RideAlongPlayer() const {
  // `HasNitroBoosting` is also true during the push of a good start.
  const bool usesNitro = _player && _player->HasNitroBoosting() && !rival->steer->IsKeepLine();
  if (!_player || !_player->accelerate || usesNitro) return false;
  return _wantBeAlong || ridingAlongPlayer->IsInPlayersWay();
}

/// True if the rival should push into the player. False while a car is close, while the player
/// rides away, while the two are locked together, and while the rival sways after a blow.
bool RivalBehaviour::AttackPlayer() const {
  // To push into the player, a rival must be less than this many metres ahead or behind.
  constexpr float AttackDistance = 2;
  const auto together = _player->Get<RideTogether>();
  if (rival->steer->IsWeaving() || (together && together->IsWith(rival))) return false;
  return _wantPush && RideAlongPlayer() && rival->steer->safe &&
         std::abs(Lead(*rival, *_player)) <= AttackDistance;
}

void RivalBehaviour::OnUpdate() {
  if (!_player) return;
  _alongCooldown -= Time::Delta();
  _pushCooldown -= Time::Delta();
  if (_alongCooldown <= 0) DecideAlong();
  if (_pushCooldown <= 0) DecidePush();
  ridingAlongPlayer->comesToStrike = fighting && fighting->IsReady();
  ridingAlongPlayer->SetEnabled(RideAlongPlayer());
  rage->SetEnabled(AttackPlayer());
}

void RivalBehaviour::OnDisabled() {
  ridingAlongPlayer->SetEnabled(false);
  rage->SetEnabled(false);
}

void RivalBehaviour::DecideAlong() {
  const auto& rules = _staticData->Balance().Gameplay.Rival;
  const float lead = Lead(*rival, *_player);
  const auto& rule = lead < -BesideDistance  ? rules.AlongIfBack
                     : lead > BesideDistance ? rules.AlongIfInFront
                                             : rules.AlongIfNear;
  _wantBeAlong = engine::random::Value() < rule.Probability;
  _alongCooldown = _wantBeAlong ? rule.TimeoutPositive : rule.TimeoutNegative;
}

void RivalBehaviour::DecidePush() {
  // If the player is not near, the rival checks again after this many seconds.
  constexpr float RecheckTime = 0.25f;
  const auto& rule = _staticData->Balance().Gameplay.Rival.RageIfNear;
  const bool isNear = std::abs(Lead(*rival, *_player)) <= BesideDistance;
  _wantPush = isNear && random::Value() < rule.Probability;
  _pushCooldown = !isNear ? RecheckTime : _wantPush ? rule.TimeoutPositive : rule.TimeoutNegative;
}

engine::Routine RivalBehaviour::FallBack(float time, float startAt, float speed) {
  _wantBeAlong = true;
  _alongCooldown = time;
  ridingAlongPlayer->BecomeLagging(startAt, speed);
  co_await engine::Seconds(time);
  ridingAlongPlayer->BecomeCling();
}

/// Makes the rival fall off the bike so that the player sees it.
engine::Routine RivalBehaviour::FallOff(float time, float distance) {
  constexpr float VisibleTime = 1;     // seconds for which the player should see the fall
  constexpr float UpwardSpeed = 1.5f;  // m/s; lets the rider fly over cars
  mind->isFalling = true;
  spacing->SlidePast(time + VisibleTime, distance);
  if (const auto together = _player->Get<RideTogether>()) together->SimpleFollowing(rival);
  co_await engine::Seconds(time);
  rival->body->velocity.y = UpwardSpeed;
  death->TryDieFromKick(engine::Zero);
  co_await engine::Seconds(VisibleTime);
  mind->isFalling = false;
}

}  // namespace game
