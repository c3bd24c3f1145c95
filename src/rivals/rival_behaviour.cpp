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
using engine::random;
using engine::Time;
using engine::Vector3;

namespace {

// A rival who is this many metres from the wanted place hurries as much as possible.
constexpr float FullHurryDistance = 20;
// A rival less than this many metres ahead or behind counts as beside the player.
constexpr float BesideDistance = 3;
// A rival less than this many metres to the side rides in one line with the player.
constexpr float InLineDistance = 0.9f;
// Two bikes are only closer than this many metres if one pushes the other.
constexpr float TouchingDistance = 0.8f;

float Lead(const CarControl& rival, const CarControl& player) {
  return rival.body->Position().z - player.body->Position().z;
}
/// Returns how many metres the rival is to the right of the player.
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
  // How much the rival hurries, from -1 (waits) to 1 (rides as fast as possible):
  constexpr float EqualSpeed = -0.43f;  // makes the rival as fast as the player
  constexpr float AttackSpeed = -0.1f;  // makes the rival 12 m/s faster than the player
  constexpr float ReturnSpeed = 0.3f;   // makes the rival 25 m/s faster than the player
  const float rest = Clamp(lead / FullHurryDistance, -0.5f, 0.5f);
  return engine::Curve::Straight(
      {{-1, ReturnSpeed}, {rest - 0.25f, AttackSpeed}, {rest, EqualSpeed}, {1, -1}});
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
  constexpr float FallBackDistance = 20;  // m
  _followDistance = {{from, from + FallBackDistance}, speed, from, false};
}
void RidingAlongPlayer::BecomeRounder() {
  _followDistance = {{-20, 7}, 6 + random::Range(-2.f, 2.f), _followDistance.Distance(), IsHeads()};
}
void RidingAlongPlayer::BecomeChaser() {
  _followDistance = {{0, 7}, 4 + random::Range(-1.f, 2.f), _followDistance.Distance(), true};
}

/// Returns the range of x between the player and the place to which the player steers.
engine::Vector2 RidingAlongPlayer::PlayersPath() const {
  const float from = _player->body->Position().x, to = _player->steer->TriggerPosition;
  return {std::min(from, to), std::max(from, to)};
}

float RidingAlongPlayer::Aside() const {
  const engine::Vector2 way = PlayersPath();
  const float own = rival->body->Position().x;
  return std::max({0.f, way.x - own, own - way.y});
}

bool RidingAlongPlayer::IsInPlayersWay() const {
  // A rival more than this many metres ahead or behind is not in the player's way.
  constexpr float Nearby = 5;
  return std::abs(Lead(*rival, *_player)) < Nearby && Aside() < InLineDistance;
}

bool RidingAlongPlayer::IsToStrike(float lead) const {
  // A rival more than this many metres ahead or behind does not come to strike.
  constexpr float Nearby = 8;
  return comesToStrike && std::abs(lead) < Nearby;
}

/// Returns how far a rival in line with the player must fall back, so that it does not hide the
/// player from the camera, m. Below 0, the rival must ride ahead instead. Returns 0 while the
/// player strikes or rides together with this rival.
float RidingAlongPlayer::OutOfLine(float lead) const {
  if (_playerFighting && _playerFighting->IsKick()) return 0;
  if (_playerTogether && _playerTogether->IsWith(rival)) return 0;
  // Without room beside the player, the rival rides this many metres ahead or behind.
  constexpr float DistanceAhead = 6.5f, DistanceBehind = 11;
  // A rival who comes from the side begins to fall back or ride ahead this many metres before it is
  // in line with the player.
  constexpr float EvasionDistance = 0.6f;
  const float beside = IsToStrike(lead) ? TouchingDistance : InLineDistance + EvasionDistance;
  const float share = Clamp01((beside - Aside()) / EvasionDistance);
  return share * (lead > 0 ? -DistanceAhead : DistanceBehind);
}

float RidingAlongPlayer::ShiftAside(float lead) const {
  // A rival more than this many metres ahead or behind stays in its lane.
  constexpr float Nearby = 14;
  // Distance that two bikes side by side need, m.
  const float elbowroom = IsToStrike(lead) ? 1.15f : 1.7f;
  if (std::abs(lead) > Nearby) return 0;
  const auto& steer = *rival->steer;
  const engine::Vector2 borders = steerTarget->clamp;
  const engine::Vector2 way = PlayersPath();
  const float own = engine::Sign(rival->body->Position().x - _player->body->Position().x);
  for (const float side : {own, -own}) {
    const float place = (side > 0 ? way.y : way.x) + side * elbowroom;
    const float free = place > 0 ? steer.dist2nearest_r : steer.dist2nearest_l;
    if (borders.x <= place && place <= borders.y && free > steer.safe_distance)
      return place - steer.RawCalculatedPosition.x;
  }
  return 0;
}

/// Steers the rival to the side, unless the rival is locked to the player.
void RidingAlongPlayer::SteerAside(float way) {
  rival->steer->PullAside(*this, _playerTogether && _playerTogether->IsWith(rival) ? 0 : way);
}

/// Returns how much the rival wants to hurry, from -1 (waits) to 1 (as fast as possible). A rival
/// who comes to strike rides a little ahead of the player, so that the player sees it.
float RidingAlongPlayer::Eagerness(float lead) {
  static const engine::Curve StrikeCurve = CurveFor(0);
  // How far ahead of the player the rival is when it strikes, m.
  constexpr float StrikeLead = 1.6f;
  const bool isToStrike = IsToStrike(lead);
  const float follow = _followDistance.GetNext(Time::PhysicsStep);
  const float gap = (isToStrike ? -StrikeLead : follow) + OutOfLine(lead) + lead;
  const engine::Curve& curve = isToStrike ? StrikeCurve : speedCurve;
  return Clamp(curve.Evaluate(Clamp(gap / FullHurryDistance, -1, 1)), -1, 1);
}

void RidingAlongPlayer::OnPhysicsStep() {
  if (!_player || rival->IsDead()) return;
  // A rival who waits is this much slower than the player, m/s.
  constexpr float WaitingSlowdown = 20;
  // A rival who hurries as much as possible is this many m/s faster than one who waits.
  constexpr float SpeedRange = 70;
  constexpr float SpeedChangeRate = 7.5f;  // how quickly the rival reaches its wanted speed, 1/s
  // If the calculated speed is lower than this, the rival keeps the speed that its engine gives it,
  // m/s.
  constexpr float MinSpeed = 20;
  const float lead = Lead(*rival, *_player);
  SteerAside(ShiftAside(lead));
  // At the start, the rival does not copy the extra speed that the player got in the duel.
  const float push = rival->steer->IsKeepLine() ? _player->nitro_boost : 1;
  const float wanted =
      _player->body->velocity.z / push - WaitingSlowdown + (Eagerness(lead) + 1) / 2 * SpeedRange;
  const float target = std::min({wanted, mind->MostSpeed(), rival->MaxSpeed + reserve});
  const float speed =
      Lerp(rival->Pace(), target, std::min(1.f, Time::PhysicsStep * SpeedChangeRate));
  if (speed > MinSpeed) rival->SetPace(speed);
}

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
  ridingAlongPlayer->BecomeLagging(startAt, speed);
  const float side = _player ? engine::Sign(Aside(*rival, *_player)) : 0;
  for (float left = time; left > 0 && _player; left -= Time::PhysicsStep) {
    StayOnSide(side);
    co_await engine::NextPhysicsStep();
  }
  rival->steer->PullAside(*this, 0);
  ridingAlongPlayer->BecomeCling();
}

/// After a blow, keeps the rival on the same side of the player. Otherwise the rival could ride
/// through the player while swaying or returning to the lane.
void RivalBehaviour::StayOnSide(float side) {
  constexpr float SteerDistance = 4;   // a rival farther ahead or behind may steer freely, m
  constexpr float WantedAside = 1.7f;  // a nearer rival tries to ride this far beside the player, m
  CarSteer& steer = *rival->steer;
  const float ahead = std::abs(Lead(*rival, *_player));
  const engine::Vector2 borders = steerTarget->clamp;
  const float place = Clamp(_player->body->Position().x + side * WantedAside, borders.x, borders.y);
  const float missing = place - steer.RawCalculatedPosition.x;
  const bool isFree = ridingAlongPlayer->IsEnabled() || missing * side < 0 || ahead > SteerDistance;
  steer.PullAside(*this, isFree ? 0 : missing);
}

/// Makes the rival fall a little ahead of the player, where the player sees it, and where no car is
/// near.
engine::Routine RivalBehaviour::FallOff(float time, float distance) {
  constexpr float VisibleTime = 1;       // seconds for which the player should see the fall
  constexpr float HighestSideSpeed = 3;  // m/s; a faster rival would leave the picture
  // The falling rival moves in front of the player. It moves this many m/s faster for each metre
  // that it is off to the side.
  constexpr float InwardRate = 1;
  // The falling rival is at least this many m/s faster than the player.
  constexpr float ExtraForwardSpeed = 4;
  constexpr float UpwardSpeed = 1.5f;  // m/s; lets the rider fly over cars
  // The rival waits with its fall for up to this many seconds, until the player can see it.
  constexpr float LongestDelay = 1;
  mind->isFalling = true;
  ridingAlongPlayer->SetEnabled(false);
  if (_player)
    if (const auto together = _player->Get<RideTogether>()) together->SimpleFollowing(rival);
  for (float left = time; _player && !rival->IsDead(); left -= Time::PhysicsStep) {
    const bool isFree = IsInView() && mind->FreeTime() > VisibleTime;
    if (left <= (isFree ? 0 : -LongestDelay)) break;
    StayInView(-distance);
    co_await engine::NextPhysicsStep();
  }
  Vector3& own = rival->body->velocity;
  if (_player) {
    const Vector3 players = _player->body->velocity;
    own.x = Clamp(players.x - InwardRate * Aside(*rival, *_player), -HighestSideSpeed,
                  HighestSideSpeed);
    own.z = std::max(own.z, players.z + ExtraForwardSpeed);
  }
  own.y = UpwardSpeed;
  death->TryDieFromKick(engine::Zero);
  // Lets the empty bike slide along the road: its wheels point straight ahead, and cars cannot stop
  // it.
  rival->steer->SetEnabled(false);
  rival->wheels[2]->steerAngle = rival->wheels[3]->steerAngle = 0;
  rival->SetLayer(Layer::PassedObstacles);
  for (float left = VisibleTime; left > 0 && _player && SlideInView(left);
       left -= Time::PhysicsStep)
    co_await engine::NextPhysicsStep();
  rival->steer->SetEnabled(true);
  mind->isFalling = false;
}

bool RivalBehaviour::IsInView() const {
  constexpr float LeastLead = 2.5f;  // players see a rival who is at least this far ahead, m
  constexpr float MostAside = 2;     // players see a rival who is at most this far to the side, m
  return Lead(*rival, *_player) > LeastLead && std::abs(Aside(*rival, *_player)) < MostAside;
}

/// Brings the rival `wanted` metres ahead of the player, however fast the player is.
void RivalBehaviour::StayInView(float wanted) {
  // The rival gets this many m/s faster for each metre that it is too far back.
  constexpr float SpeedPerMetre = 4;
  // How much slower or faster than the player the rival may be to get there, m/s.
  constexpr float MostSlower = 12, MostFaster = 25;
  constexpr float SpeedChangeRate = 7.5f;  // 1/s
  const float missing = wanted - Lead(*rival, *_player);
  const float speed =
      _player->body->velocity.z + Clamp(missing * SpeedPerMetre, -MostSlower, MostFaster);
  // m/s; a rival who crossed a lane faster would seem to jump
  constexpr float HighestSideSpeed = 6;
  Vector3& own = rival->body->velocity;
  own.z = Lerp(own.z, speed, SpeedChangeRate * Time::PhysicsStep);
  own.x = Clamp(own.x, -HighestSideSpeed, HighestSideSpeed);
}

/// Keeps the empty bike ahead of the player for a moment. Otherwise a fast player would pass it at
/// once and see nothing.
bool RivalBehaviour::SlideInView(float seconds) {
  constexpr float WantedLead = 3;  // how far ahead of the player the bike slides, m
  // The empty bike gets this many m/s faster for each metre that it is too far back.
  constexpr float SpeedPerMetre = 3;
  // The bike is at most this much slower or faster than the player, m/s.
  constexpr float MostSlower = 3, MostFaster = 10;
  constexpr float SideRate = 8;          // how fast the bike moves to a free place at the side, 1/s
  constexpr float HighestSideSpeed = 9;  // m/s
  if (!rival->IsDead() || _player->IsDead()) return false;
  Vector3& own = rival->body->velocity;
  const Vector3 players = _player->body->velocity;
  const float aside = FreePlaceBesidePlayer(seconds) - rival->body->Position().x;
  own.x = Clamp(players.x + aside * SideRate, -HighestSideSpeed, HighestSideSpeed);
  own.z = players.z +
          Clamp((WantedLead - Lead(*rival, *_player)) * SpeedPerMetre, -MostSlower, MostFaster);
  return true;
}

/// Returns an x beside the player at which the rival's empty bike can slide for `seconds` without
/// hitting a car. If there is none, returns a place that stays free for long.
float RivalBehaviour::FreePlaceBesidePlayer(float seconds) const {
  // Makes the bike prefer near places. A place 1 m farther away must be free this much longer, s.
  constexpr float PenaltyPerMetre = 0.15f;
  const float own = rival->body->Position().x, player = _player->body->Position().x;
  const engine::Vector2 borders = steerTarget->clamp;
  float best = own, most = -INFINITY;
  for (const float aside : {1.6f, 1.9f, 2.2f})
    for (const float side : {-1.f, 1.f}) {
      const float x = player + side * aside;
      if (x < borders.x || x > borders.y) continue;
      const float worth =
          std::min(mind->FreeTime(x), seconds) - PenaltyPerMetre * std::abs(x - own);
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
  // A rival slows down when its lead over the player reaches a random distance. Every second, this
  // distance gets a new value from `Least` to `Most`, m.
  constexpr float Least = -5, Most = 1;
  while (true) {
    co_await engine::Seconds(1);
    _liftOffDistance = random::Range(Least, Most);
  }
}

void RivalSlowDowner::OnPhysicsStep() {
  // Does nothing while the player or the rival is slower than this, m/s.
  constexpr float MinSpeed = 25;
  // The rival begins to slow down when its lead is this many metres below `_liftOffDistance`.
  constexpr float EarlyDistance = 3;
  // The rival gets at most this many m/s slower than the player.
  constexpr float MostSlower = 10;
  if (!_player) return;
  float& speed = rival->body->velocity.z;
  const float playerSpeed = _player->body->velocity.z;
  const float lead = Lead(*rival, *_player);
  if (playerSpeed <= MinSpeed || speed <= MinSpeed || lead <= _liftOffDistance - EarlyDistance)
    return;
  const float target = speed - Clamp((lead + _intensity) / 2, 0, 8);
  if (playerSpeed - target > MostSlower) return;
  speed = Lerp(speed, target, std::min(1.f, _intensity * Time::PhysicsStep));
}

}  // namespace game
