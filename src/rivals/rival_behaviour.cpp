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

// If the rival is this far from the wanted place, it hurries the most, m.
constexpr float Reach = 20;
constexpr float Near = 3;  // m along the road; a nearer rival counts as beside the player
// A rival who is nearer than this across the road counts as behind or ahead of the player, m.
constexpr float InLine = 0.9f;
// Bikes only get nearer than this across the road when one pushes the other, m.
constexpr float BarToBar = 0.8f;

float Lead(const CarControl& rival, const CarControl& player) {
  return rival.body->Position().z - player.body->Position().z;
}
/// Returns how far the rival is to the right of the player, m.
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

// --- staying near the player

engine::Curve RidingAlongPlayer::CurveFor(float lead) {
  // Values of the curve for a rival who is 0, 12 and 25 m/s faster than the player.
  constexpr float EqualSpeed = -0.43f, Attacks = -0.1f, ComesBack = 0.3f;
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
  constexpr float Way = 20;  // m that the rival falls back over time
  _followDistance = {{from, from + Way}, speed, from, false};
}
void RidingAlongPlayer::BecomeRounder() {
  _followDistance = {{-20, 7}, 6 + random::Range(-2.f, 2.f), _followDistance.Distance(), IsHeads()};
}
void RidingAlongPlayer::BecomeChaser() {
  _followDistance = {{0, 7}, 4 + random::Range(-1.f, 2.f), _followDistance.Distance(), true};
}

/// Returns the lowest and highest x between the player and the place to which the player steers.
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
  constexpr float Nearby = 5;  // m along the road; a rival farther away does not count
  return std::abs(Lead(*rival, *_player)) < Nearby && Aside() < InLine;
}

bool RidingAlongPlayer::IsToStrike(float lead) const {
  constexpr float Nearby = 8;  // m along the road; a rival farther away does not count
  return comesToStrike && std::abs(lead) < Nearby;
}

/// Returns how far the rival must drop back or get ahead if there is no room beside the player, m.
/// Otherwise the rival would hide the player from the camera. Returns 0 during a blow or a lock.
float RidingAlongPlayer::OutOfLine(float lead) const {
  if (_playerFighting && _playerFighting->IsKick()) return 0;
  if (_playerTogether && _playerTogether->IsWith(rival)) return 0;
  constexpr float Ahead = 6.5f, Behind = 11;  // distance to a player in the same line, m
  // Over this width across the road the distance changes gradually, m.
  constexpr float Fading = 0.6f;
  const float beside = IsToStrike(lead) ? BarToBar : InLine + Fading;
  const float share = Clamp01((beside - Aside()) / Fading);
  return share * (lead > 0 ? -Ahead : Behind);
}

float RidingAlongPlayer::WayAside(float lead) const {
  constexpr float Nearby = 14;  // m along the road; a rival farther away does not count
  const float elbowroom = IsToStrike(lead) ? 1.15f : 1.7f;  // m that the two need across the road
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

/// Steers the rival aside, unless the rival is locked to the player.
void RidingAlongPlayer::SteerAside(float way) {
  rival->steer->PullAside(*this, _playerTogether && _playerTogether->IsWith(rival) ? 0 : way);
}

/// Returns how much the rival wants to speed up (see speedCurve). A rival who is about to strike
/// rides a little ahead, where the player can see it.
float RidingAlongPlayer::Eagerness(float lead) {
  static const engine::Curve AtHisSide = CurveFor(0);
  constexpr float StrikesFrom = 1.6f;  // m ahead of the player from which the rival strikes
  const bool isToStrike = IsToStrike(lead);
  const float follow = _followDistance.GetNext(Time::PhysicsStep);
  const float gap = (isToStrike ? -StrikesFrom : follow) + OutOfLine(lead) + lead;
  const engine::Curve& curve = isToStrike ? AtHisSide : speedCurve;
  return Clamp(curve.Evaluate(Clamp(gap / Reach, -1, 1)), -1, 1);
}

void RidingAlongPlayer::OnPhysicsStep() {
  if (!_player || rival->IsDead()) return;
  // `Slower`: how much slower than the player, m/s. `Span`: range of speeds from there up, m/s.
  constexpr float Slower = 20, Span = 70;
  constexpr float Quickness = 7.5f;  // how fast the rival's speed changes, 1/s
  constexpr float MinSpeed = 20;     // m/s; at a lower speed the rival keeps its own speed
  const float lead = Lead(*rival, *_player);
  SteerAside(WayAside(lead));
  const float wanted = _player->body->velocity.z - Slower + (Eagerness(lead) + 1) / 2 * Span;
  const float target = std::min({wanted, mind->MostSpeed(), rival->MaxSpeed + reserve});
  const float speed = Lerp(rival->Pace(), target, std::min(1.f, Time::PhysicsStep * Quickness));
  if (speed > MinSpeed) rival->SetPace(speed);
}

// --- pushing the player

void RivalRage::Aim(float aside) {
  _aside = aside;
  rival->steer->PullAside(*this, aside);
}

void RivalRage::OnPhysicsStep() {
  if (!_player) return;
  constexpr float Force = 12000;  // N
  constexpr float Eagerness = 5;  // how fast the rival moves toward the player's x, 1/s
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

/// True if the rival should push into the player. False if a car is close, if the player rides
/// away, or if the two are already locked together. Also false while the rival sways after a blow.
bool RivalBehaviour::AttackPlayer() const {
  constexpr float Beside = 2;  // metres along the road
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
  constexpr float LooksAgain = 0.25f;  // time until the next check, s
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
  rival->steer->PullAside(*this, 0);
  ridingAlongPlayer->BecomeCling();
}

/// Keeps the rival on the same side of the player after a blow. Otherwise the rival could ride
/// through the player, by swaying or by returning to the lane.
void RivalBehaviour::StayOnSide(float side) {
  // Metres: `Nearby` along the road, `Elbowroom` across it.
  constexpr float Nearby = 4, Elbowroom = 1.7f;
  // `Beside`: m along the road; `Least`: m across the road.
  constexpr float Beside = 2.5f, Least = 1.2f;
  constexpr float Eagerness = 5;  // m/s to the side for each metre that the rival is too near
  CarSteer& steer = *rival->steer;
  const float ahead = std::abs(Lead(*rival, *_player));
  const float tooNear = Least - side * Aside(*rival, *_player);
  float& own = rival->body->velocity.x;
  if (ahead < Beside && tooNear > 0) own = side * std::max(side * own, tooNear * Eagerness);
  const engine::Vector2 borders = steerTarget->clamp;
  const float place = Clamp(_player->body->Position().x + side * Elbowroom, borders.x, borders.y);
  const float missing = place - steer.RawCalculatedPosition.x;
  const bool isFree = ridingAlongPlayer->IsEnabled() || missing * side < 0 || ahead > Nearby;
  steer.PullAside(*this, isFree ? 0 : missing);
}

/// Makes the rival fall ahead of the player, where the player sees it. Avoids cars.
engine::Routine RivalBehaviour::FallOff(float time, float distance) {
  constexpr float Seen = 1;       // seconds that the fall takes
  constexpr float Sideways = 3;   // m/s to the side; keeps the fallen rival in view
  constexpr float Inward = 1;     // m/s per metre to the side
  constexpr float Forward = 4;    // m/s; least difference to the player's speed
  constexpr float Upward = 1.5f;  // m/s; lifts the rider over cars
  constexpr float Longer = 1;     // seconds of extra time to get ahead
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
  // Keeps the empty bike on the road. Its wheels point straight ahead, and cars cannot stop it.
  rival->steer->SetEnabled(false);
  rival->wheels[2]->steerAngle = rival->wheels[3]->steerAngle = 0;
  rival->SetLayer(Layer::PassedObstacles);
  for (float left = Seen; left > 0 && _player && SlideInView(left); left -= Time::PhysicsStep)
    co_await engine::NextPhysicsStep();
  rival->steer->SetEnabled(true);
  mind->isFalling = false;
}

bool RivalBehaviour::IsInView() const {
  constexpr float Ahead = 2.5f, Beside = 2;  // metres from the player
  return Lead(*rival, *_player) > Ahead && std::abs(Aside(*rival, *_player)) < Beside;
}

/// Brings the rival `wanted` metres ahead of the player, whatever the player's speed.
void RivalBehaviour::StayInView(float wanted) {
  // m/s of extra speed for each metre that the rival is too far back.
  constexpr float Eagerness = 4;
  constexpr float Slower = 12, Faster = 25;  // m/s, compared with the player
  constexpr float Quickness = 7.5f;          // how fast the rival's speed changes, 1/s
  const float missing = wanted - Lead(*rival, *_player);
  const float speed = _player->body->velocity.z + Clamp(missing * Eagerness, -Slower, Faster);
  float& own = rival->body->velocity.z;
  own = Lerp(own, speed, Quickness * Time::PhysicsStep);
}

/// Keeps the empty bike sliding ahead of the player for a moment. Otherwise a fast player would
/// pass the bike at once and not see it.
bool RivalBehaviour::SlideInView(float seconds) {
  constexpr float Before = 3;  // metres ahead of the player
  // m/s of extra speed for each metre that the rival is too far back.
  constexpr float Eagerness = 3;
  constexpr float Slower = 3, Faster = 10;    // m/s, compared with the player
  constexpr float Quickly = 8, Sideways = 9;  // Quickly: 1/s; Sideways: m/s to the side
  if (!rival->IsDead() || _player->IsDead()) return false;
  Vector3& own = rival->body->velocity;
  const Vector3 players = _player->body->velocity;
  const float aside = FreePlaceBesidePlayer(seconds) - rival->body->Position().x;
  own.x = Clamp(players.x + aside * Quickly, -Sideways, Sideways);
  own.z = players.z + Clamp((Before - Lead(*rival, *_player)) * Eagerness, -Slower, Faster);
  return true;
}

/// Returns an x near the player where the sliding bike hits no car for `seconds`.
float RivalBehaviour::FreePlaceBesidePlayer(float seconds) const {
  constexpr float Effort = 0.15f;  // seconds of free road that each metre to the side must gain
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

// --- rivals who are not near the player

void RivalSlowDowner::OnStart() {
  const auto& rules = _staticData->Balance().Gameplay.SlowDowner;
  const float mastery = Clamp01((rival->mind->Skill() - 1) / (rules.SkillForIntensityZero - 1));
  _intensity = rules.IntensityForSkillOne * (1 - mastery);
  ChangeLiftOff();
}

engine::Routine RivalSlowDowner::ChangeLiftOff() {
  constexpr float Least = -5, Most = 1;  // range of the random distance, m
  while (true) {
    co_await engine::Seconds(1);
    _liftOffDistance = random::Range(Least, Most);
  }
}

void RivalSlowDowner::OnPhysicsStep() {
  constexpr float MinSpeed = 25;    // m/s; applies to the player and the rival
  constexpr float Shift = 3;        // m
  constexpr float MostBehind = 10;  // m/s; most that the rival may be slower than the player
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
