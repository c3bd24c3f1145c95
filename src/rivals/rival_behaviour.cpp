#include "rivals/rival_behaviour.h"

#include "bike/car_steer.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "bike/steer_target_setter.h"
#include "data/static_data_service.h"
#include "rivals/player_fighting_behaviour.h"
#include "rivals/ride_together.h"
#include "rivals/rival_fighting_behaviour.h"
#include "rivals/rival_mind.h"
#include "road/layers.h"

namespace game {

using engine::Clamp, engine::Clamp01, engine::Lerp;
using engine::Time;
using engine::Vector3;
namespace random = engine::random;

namespace {

constexpr float Reach = 20;       // m from his place at which a rival does what he can to get there
constexpr float Near = 3;         // m along the road: he counts as beside the player
constexpr float InLine = 0.9f;    // m across the road: nearer one rides in front of the other
constexpr float BarToBar = 0.8f;  // m across the road: as close as they get without a push

float Lead(const CarControl& rival, const CarControl& player) {
  return rival.body->Position().z - player.body->Position().z;
}
/// m to the right of him.
float Aside(const CarControl& rival, const CarControl& player) {
  return rival.body->Position().x - player.body->Position().x;
}
bool IsHeads() {
  return random::Range(0, 2) == 0;
}

}  // namespace

float FollowDistance::GetNext(float deltaTime) {
  if (_speed == 0) return _distance;
  if (_distance > _range.Max) _isIncreasing = false;
  if (_distance < _range.Min) _isIncreasing = true;
  return _distance += (_isIncreasing ? _speed : -_speed) * deltaTime;
}

// --- the rubber band

engine::Curve RidingAlongPlayer::CurveFor(float lead) {
  constexpr float EqualSpeed = -0.43f, Attacks = -0.1f, ComesBack = 0.3f;  // 0, 12, 25 m/s faster
  const float rest = Clamp(lead / Reach, -0.5f, 0.5f);
  return engine::Curve::Straight(
      {{-1, ComesBack}, {rest - 0.25f, Attacks}, {rest, EqualSpeed}, {1, -1}});
}

void RidingAlongPlayer::Initialize(engine::Ref<CarControl> player) {
  _player = player;
  _playerTogether = player->Get<RideTogether>();
  _playerFighting = player->Get<PlayerFightingBehaviour>();
}

void RidingAlongPlayer::BecomeCling() {
  _followDistance = FollowDistance(random::Range(0.2f, 0.8f));
}
void RidingAlongPlayer::BecomeLagging(float from, float speed) {
  constexpr float Way = 20;  // m
  _followDistance = {{from, from + Way}, speed, from, false};
}
void RidingAlongPlayer::BecomeRounder() {
  _followDistance = {{-20, 7}, 6 + random::Range(-2.f, 2.f), _followDistance.Distance(), IsHeads()};
}
void RidingAlongPlayer::BecomeChaser() {
  _followDistance = {{0, 7}, 4 + random::Range(-1.f, 2.f), _followDistance.Distance(), true};
}

/// From where he is to where he steers, across the road.
engine::Vector2 RidingAlongPlayer::PlayersWay() const {
  const float from = _player->body->Position().x, to = _player->steer->TriggerPosition;
  return {std::min(from, to), std::max(from, to)};
}

float RidingAlongPlayer::Aside() const {
  const engine::Vector2 way = PlayersWay();
  const float own = rival->body->Position().x;
  return std::max({0.f, way.x - own, own - way.y});
}

bool RidingAlongPlayer::IsInPlayersWay() const {
  constexpr float Nearby = 5;  // m along the road
  return std::abs(Lead(*rival, *_player)) < Nearby && Aside() < InLine;
}

bool RidingAlongPlayer::IsToStrike(float lead) const {
  constexpr float Nearby = 8;  // m along the road
  return comesToStrike && std::abs(lead) < Nearby;
}

/// Where there is no room beside the player he falls in far behind him, or gets well ahead: in
/// between he would hide the player from the camera. He does not run from a blow that is on its
/// way, nor from whom he is locked to.
float RidingAlongPlayer::OutOfLine(float lead) const {
  if (_playerFighting && _playerFighting->IsKick()) return 0;
  if (_playerTogether && _playerTogether->IsWith(rival)) return 0;
  constexpr float Ahead = 6.5f, Behind = 11;  // m
  constexpr float Fading = 0.6f;              // m across the road: so gently he makes up his mind
  const float beside = IsToStrike(lead) ? BarToBar : InLine + Fading;
  const float share = Clamp01((beside - Aside()) / Fading);
  return share * (lead > 0 ? -Ahead : Behind);
}

float RidingAlongPlayer::WayAside(float lead) const {
  constexpr float Nearby = 14;                              // m along the road
  const float elbowroom = IsToStrike(lead) ? 1.15f : 1.7f;  // m across
  if (std::abs(lead) > Nearby) return 0;
  const auto& steer = *rival->steer;
  const engine::Vector2 borders = steerTarget->clamp;
  const engine::Vector2 way = PlayersWay();
  const float own = engine::Sign(rival->body->Position().x - _player->body->Position().x);
  for (const float side : {own, -own}) {
    const float place = (side > 0 ? way.y : way.x) + side * elbowroom;
    const float free = place > 0 ? steer.dist2nearest_r : steer.dist2nearest_l;
    if (borders.x <= place && place <= borders.y && free > steer.safe_distance)
      return place - steer.RawCalculatedPosition.x;
  }
  return 0;
}

/// While the two are locked together, that steers him.
void RidingAlongPlayer::SteerAside(float way) {
  rival->steer->DrawAside(*this, _playerTogether && _playerTogether->IsWith(rival) ? 0 : way);
}

/// How fast he wants to be: see speedCurve. Who comes to strike rides ahead, where it is seen.
float RidingAlongPlayer::Eagerness(float lead) {
  static const engine::Curve AtHisSide = CurveFor(0);
  constexpr float StrikesFrom = 1.6f;  // m ahead
  const bool isToStrike = IsToStrike(lead);
  const float follow = _followDistance.GetNext(Time::PhysicsStep);
  const float gap = (isToStrike ? -StrikesFrom : follow) + OutOfLine(lead) + lead;
  const engine::Curve& curve = isToStrike ? AtHisSide : speedCurve;
  return Clamp(curve.Evaluate(Clamp(gap / Reach, -1, 1)), -1, 1);
}

void RidingAlongPlayer::OnPhysicsStep() {
  if (!_player || rival->IsDead()) return;
  constexpr float Slower = 20, Span = 70;  // m/s below the player's speed, and from there up
  constexpr float Quickness = 7.5f;        // share a second
  constexpr float MinSpeed = 20;           // m/s: slower it rides by itself
  const float lead = Lead(*rival, *_player);
  SteerAside(WayAside(lead));
  const float wanted = _player->body->velocity.z - Slower + (Eagerness(lead) + 1) / 2 * Span;
  const float target = std::min({wanted, mind->MostSpeed(), rival->MaxSpeed + reserve});
  const float speed = Lerp(rival->Pace(), target, std::min(1.f, Time::PhysicsStep * Quickness));
  if (speed > MinSpeed) rival->SetPace(speed);
}

// --- side pressure

void RivalRage::Aim(float aside) {
  _aside = aside;
  rival->steer->DrawAside(*this, aside);
}

void RivalRage::OnPhysicsStep() {
  if (!_player) return;
  constexpr float Force = 12000;  // N
  constexpr float Eagerness = 5;  // share a second
  const Vector3 way = _player->body->Position() - rival->body->Position();
  rival->body->AddForce(engine::Right * (engine::Normalized(way).x * Force));
  const float missing = _player->body->Position().x - rival->steer->MotoSteerTarget().x;
  Aim(_aside + missing * Eagerness * Time::PhysicsStep);
}

// --- decisions

bool RivalBehaviour::IsFalling() const {
  return mind->isFalling;
}

bool RivalBehaviour::RideAlongPlayer() const {
  if (!_player || !_player->accelerate || _player->HasNitroBoosting()) return false;
  return _wantBeAlong || ridingAlongPlayer->IsInPlayersWay();
}

/// Not into a car, and not while the player rides away from him. Nor does he who sways from a blow,
/// or he would be back at once; and a lock draws the two together by itself.
bool RivalBehaviour::AttackPlayer() const {
  constexpr float Beside = 2;  // m along the road
  const auto together = _player->Get<RideTogether>();
  if (rival->steer->IsWeaving() || (together && together->IsWith(rival))) return false;
  return _wantFight && RideAlongPlayer() && rival->steer->safe &&
         std::abs(Lead(*rival, *_player)) <= Beside;
}

void RivalBehaviour::OnUpdate() {
  if (!_player) return;
  _alongCooldown -= Time::Delta();
  _fightCooldown -= Time::Delta();
  if (_alongCooldown <= 0) DecideAlong();
  if (_fightCooldown <= 0) DecideFight();
  ridingAlongPlayer->comesToStrike = fighting && fighting->IsReady();
  ridingAlongPlayer->SetEnabled(!IsFalling() && RideAlongPlayer());
  rage->SetEnabled(AttackPlayer());
}

void RivalBehaviour::OnDisabled() {
  ridingAlongPlayer->SetEnabled(false);
  rage->SetEnabled(false);
}

void RivalBehaviour::DecideAlong() {
  const auto& rules = _staticData->Balance().Gameplay.Rival;
  const float lead = Lead(*rival, *_player);
  const auto& rule = lead < -Near  ? rules.AlongIfBack
                     : lead > Near ? rules.AlongIfInFront
                                   : rules.AlongIfNear;
  _wantBeAlong = engine::random::Value() < rule.Probability;
  _alongCooldown = _wantBeAlong ? rule.TimeoutPositive : rule.TimeoutNegative;
}

void RivalBehaviour::DecideFight() {
  constexpr float LooksAgain = 0.25f;  // s
  const auto& rule = _staticData->Balance().Gameplay.Rival.RageIfNear;
  const bool isNear = std::abs(Lead(*rival, *_player)) <= Near;
  _wantFight = isNear && random::Value() < rule.Probability;
  _fightCooldown = !isNear ? LooksAgain : _wantFight ? rule.TimeoutPositive : rule.TimeoutNegative;
}

engine::Routine RivalBehaviour::FallBack(float time, float startAt, float speed) {
  ridingAlongPlayer->BecomeLagging(startAt, speed);
  const float side = _player ? engine::Sign(Aside(*rival, *_player)) : 0;
  for (float left = time; left > 0 && _player; left -= Time::PhysicsStep) {
    StayOnSide(side);
    co_await engine::NextPhysicsStep();
  }
  rival->steer->DrawAside(*this, 0);
  ridingAlongPlayer->BecomeCling();
}

/// His lane may lie beyond the player, and his way back to it would lead through him; so might his
/// swaying.
void RivalBehaviour::StayOnSide(float side) {
  constexpr float Nearby = 4, Elbowroom = 1.7f;  // m along the road, and across
  constexpr float Beside = 2.5f, Least = 1.2f;   // likewise
  constexpr float Eagerness = 5;                 // m/s for each metre that is missing
  CarSteer& steer = *rival->steer;
  const float ahead = std::abs(Lead(*rival, *_player));
  const float tooNear = Least - side * Aside(*rival, *_player);
  float& own = rival->body->velocity.x;
  if (ahead < Beside && tooNear > 0) own = side * std::max(side * own, tooNear * Eagerness);
  const engine::Vector2 borders = steerTarget->clamp;
  const float place = Clamp(_player->body->Position().x + side * Elbowroom, borders.x, borders.y);
  const float missing = place - steer.RawCalculatedPosition.x;
  const bool isFree = ridingAlongPlayer->IsEnabled() || missing * side < 0 || ahead > Nearby;
  steer.DrawAside(*this, isFree ? 0 : missing);
}

/// Ahead of the player, who wants to see what his blow did; and not into a car.
engine::Routine RivalBehaviour::FallOff(float time, float distance) {
  constexpr float Seen = 1;       // s that he flies and his bike slides
  constexpr float Sideways = 3;   // m/s: swaying as he did he would fly out of the picture
  constexpr float Inward = 1;     // m/s for each metre that he is aside
  constexpr float Forward = 4;    // m/s faster than the player, at least
  constexpr float Upward = 1.5f;  // m/s: over the cars
  constexpr float Longer = 1;     // s that he has to get there, if need be
  mind->isFalling = true;
  ridingAlongPlayer->SetEnabled(false);
  if (_player)
    if (const auto together = _player->Get<RideTogether>()) together->SimpleFollowing(rival);
  for (float left = time; _player && !rival->IsDead(); left -= Time::PhysicsStep) {
    const bool isFree = IsInView() && mind->FreeTime() > Seen;
    if (left <= (isFree ? 0 : -Longer)) break;
    StayInView(-distance);
    co_await engine::NextPhysicsStep();
  }
  Vector3& own = rival->body->velocity;
  if (_player) {
    const Vector3 players = _player->body->velocity;
    own.x = Clamp(players.x - Inward * Aside(*rival, *_player), -Sideways, Sideways);
    own.z = std::max(own.z, players.z + Forward);
  }
  own.y = Upward;
  death->TryDieFromKick(engine::Zero);
  // An empty bike's front wheel turns in, and off the road it goes. A car that stopped it would
  // take it out of the picture.
  rival->steer->SetEnabled(false);
  rival->wheels[2]->steerAngle = rival->wheels[3]->steerAngle = 0;
  rival->SetLayer(Layer::PassedObstacles);
  for (float left = Seen; left > 0 && _player && SlideInView(left); left -= Time::PhysicsStep)
    co_await engine::NextPhysicsStep();
  rival->steer->SetEnabled(true);
  mind->isFalling = false;
}

bool RivalBehaviour::IsInView() const {
  constexpr float Ahead = 2.5f, Beside = 2;  // m from the player
  return Lead(*rival, *_player) > Ahead && std::abs(Aside(*rival, *_player)) < Beside;
}

/// He gets that far ahead, m, however fast the player is.
void RivalBehaviour::StayInView(float wanted) {
  constexpr float Eagerness = 4;             // m/s for each metre that is missing
  constexpr float Slower = 12, Faster = 25;  // m/s at most
  constexpr float Quickness = 7.5f;          // share a second
  const float missing = wanted - Lead(*rival, *_player);
  const float speed = _player->body->velocity.z + Clamp(missing * Eagerness, -Slower, Faster);
  float& own = rival->body->velocity.z;
  own = Lerp(own, speed, Quickness * Time::PhysicsStep);
}

/// The empty bike stops within a second: from the saddle of a fast one it would be gone at once. So
/// at first it slides along before the player, a little aside and past the cars.
bool RivalBehaviour::SlideInView(float seconds) {
  constexpr float Before = 3;                 // m from the player
  constexpr float Eagerness = 3;              // m/s for each metre that is missing
  constexpr float Slower = 3, Faster = 10;    // m/s than he, at most
  constexpr float Quickly = 8, Sideways = 9;  // the same to the side, and m/s at most
  if (!rival->IsDead() || _player->IsDead()) return false;
  Vector3& own = rival->body->velocity;
  const Vector3 players = _player->body->velocity;
  const float aside = FreePlaceBesidePlayer(seconds) - rival->body->Position().x;
  own.x = Clamp(players.x + aside * Quickly, -Sideways, Sideways);
  own.z = players.z + Clamp((Before - Lead(*rival, *_player)) * Eagerness, -Slower, Faster);
  return true;
}

/// x. In the picture, and where he meets no car for so long; the way there is a danger as well.
float RivalBehaviour::FreePlaceBesidePlayer(float seconds) const {
  constexpr float Effort = 0.15f;  // s that a metre to the side has to win
  const float own = rival->body->Position().x, player = _player->body->Position().x;
  const engine::Vector2 borders = steerTarget->clamp;
  float best = own, most = -INFINITY;
  for (const float aside : {1.3f, 1.f, 1.6f, 1.9f, 2.2f})
    for (const float side : {-1.f, 1.f}) {
      const float x = player + side * aside;
      if (x < borders.x || x > borders.y) continue;
      const float worth = std::min(mind->FreeTime(x), seconds) - Effort * std::abs(x - own);
      if (worth <= most) continue;
      most = worth;
      best = x;
    }
  return best;
}

// --- those who are not at the player's wheel

void RivalSlowDowner::OnStart() {
  const auto& rules = _staticData->Balance().Gameplay.SlowDowner;
  const float mastery = Clamp01((rival->mind->Skill() - 1) / (rules.SkillForIntensityZero - 1));
  _intensity = rules.IntensityForSkillOne * (1 - mastery);
  ChangeLiftOff();
}

engine::Routine RivalSlowDowner::ChangeLiftOff() {
  constexpr float Least = -5, Most = 1;  // m
  while (true) {
    co_await engine::Seconds(1);
    _liftOffDistance = random::Range(Least, Most);
  }
}

void RivalSlowDowner::OnPhysicsStep() {
  constexpr float MinSpeed = 25;    // m/s, of both
  constexpr float Shift = 3;        // m
  constexpr float MostBehind = 10;  // m/s: never so much slower than the player
  if (!_player) return;
  float& speed = rival->body->velocity.z;
  const float playerSpeed = _player->body->velocity.z;
  const float lead = Lead(*rival, *_player);
  if (playerSpeed <= MinSpeed || speed <= MinSpeed || lead <= _liftOffDistance - Shift) return;
  const float target = speed - Clamp((lead + _intensity) / 2, 0, 8);
  if (playerSpeed - target > MostBehind) return;
  speed = Lerp(speed, target, std::min(1.f, _intensity * Time::PhysicsStep));
}

}  // namespace game
