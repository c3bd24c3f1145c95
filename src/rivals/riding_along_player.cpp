#include "rivals/riding_along_player.h"

#include "bike/car_steer.h"
#include "bike/steer_target_setter.h"
#include "rivals/ride_together.h"
#include "rivals/rival_mind.h"

namespace game {

using engine::Clamp, engine::Clamp01, engine::Lerp;
using engine::random;
using engine::Time;

namespace {

// A rival who is this many metres from the wanted place hurries as much as possible.
constexpr float FullHurryDistance = 20;
// A rival less than this many metres to the side rides in one line with the player.
constexpr float InLineDistance = 0.9f;
// Two bikes are only closer than this many metres if one pushes the other.
constexpr float TouchingDistance = 0.8f;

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

engine::Curve RidingAlongPlayer::CurveFor(float lead) {
  // How much the rival hurries, from -1 (waits) to 1 (rides as fast as possible):
  constexpr float EqualSpeed = -0.43f;  // makes the rival as fast as the player
  constexpr float AttackSpeed = -0.1f;  // makes the rival 12 m/s faster than the player
  constexpr float ReturnSpeed = 0.3f;   // makes the rival 25 m/s faster than the player
  const float rest = Clamp(lead / FullHurryDistance, -0.5f, 0.5f);
  return engine::Curve::Straight(
      {{-1, ReturnSpeed}, {rest - 0.25f, AttackSpeed}, {rest, EqualSpeed}, {1, -1}});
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

float RidingAlongPlayer::Lead() const {
  return rival->body->Position().z - _player->body->Position().z;
}

float RidingAlongPlayer::Aside() const {
  const engine::Vector2 way = PlayersPath();
  const float own = rival->body->Position().x;
  return std::max({0.f, way.x - own, own - way.y});
}

bool RidingAlongPlayer::IsInPlayersWay() const {
  // A rival more than this many metres ahead or behind is not in the player's way.
  constexpr float Nearby = 5;
  return std::abs(Lead()) < Nearby && Aside() < InLineDistance;
}

bool RidingAlongPlayer::IsToStrike(float lead) const {
  // A rival more than this many metres ahead or behind does not come to strike.
  constexpr float Nearby = 8;
  return comesToStrike && std::abs(lead) < Nearby;
}

bool RidingAlongPlayer::IsTogether() const {
  const auto ride = _player->Get<RideTogether>();
  return ride && ride->IsWith(rival);
}

/// Returns how far a rival in line with the player must fall back, so that it does not hide the
/// player from the camera, m. Below 0, the rival must ride ahead instead. Returns 0 while the
/// player rides together with this rival.
float RidingAlongPlayer::OutOfLine(float lead) const {
  if (IsTogether()) return 0;
  // Without room beside the player, the rival rides this many metres ahead or behind.
  constexpr float DistanceAhead = 6.5f, DistanceBehind = 11;
  // A rival who comes from the side begins to fall back or ride ahead this many metres before it is
  // in line with the player.
  constexpr float EvasionDistance = 0.6f;
  const bool mayTouch = IsToStrike(lead) || rival->steer->IsWeaving();
  const float beside = mayTouch ? TouchingDistance : InLineDistance + EvasionDistance;
  const float share = Clamp01((beside - Aside()) / EvasionDistance);
  return share * (lead > 0 ? -DistanceAhead : DistanceBehind);
}

float RidingAlongPlayer::ShiftAside(float lead) const {
  // A rival more than this many metres ahead or behind stays in its lane.
  constexpr float Nearby = 14;
  // Distance that two bikes side by side need, m.
  const float elbowroom = IsToStrike(lead) ? 1.15f : 1.7f;
  if (std::abs(lead) > Nearby || IsTogether()) return 0;
  const auto& steer = *rival->steer;
  const engine::Vector2 borders = steerTarget->clamp;
  const engine::Vector2 way = PlayersPath();
  const float own = engine::Sign(rival->body->Position().x - _player->body->Position().x);
  for (const float side : {own, -own}) {
    const float place = (side > 0 ? way.y : way.x) + side * elbowroom;
    const float free = place > 0 ? steer.dist2nearest_r : steer.dist2nearest_l;
    const bool isFree = free > steer.safe_distance || steer.IsWeaving();
    if (isFree && borders.x <= place && place <= borders.y)
      return place - steer.RawCalculatedPosition.x;
  }
  return 0;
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

void RidingAlongPlayer::OnDisabled() {
  rival->steer->PullAside(*this, 0);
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
  const float lead = Lead();
  rival->steer->PullAside(*this, ShiftAside(lead));
  // At the start, the rival does not copy the extra speed that the player got in the duel.
  const float push = rival->steer->IsKeepLine() ? _player->nitro_boost : 1;
  const float wanted =
      _player->body->velocity.z / push - WaitingSlowdown + (Eagerness(lead) + 1) / 2 * SpeedRange;
  const float target = std::min({wanted, mind->MostSpeed(), rival->MaxSpeed + reserve});
  const float speed =
      Lerp(rival->Pace(), target, std::min(1.f, Time::PhysicsStep * SpeedChangeRate));
  if (speed > MinSpeed) rival->SetPace(speed);
}

}  // namespace game
