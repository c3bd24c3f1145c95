#include "rivals/rival_spacing.h"

#include "bike/car_steer.h"
#include "bike/steer_target_setter.h"
#include "engine/render/trail_renderer.h"
#include "race/race.h"
#include "rivals/rival_behaviour.h"

namespace game {

using engine::Clamp, engine::Clamp01, engine::Lerp;
using engine::Time;
using engine::Vector3;

namespace {

/// Returns the x at which this bike would ride if no other bike were near.
float WantedX(const CarControl& bike) {
  return bike.steer->RawCalculatedPosition.x + bike.steer->SteerOffset();
}

/// False if the other bike is so much higher or lower that it must be on another road.
bool IsOnSameRoad(Vector3 way) {
  constexpr float Height = 1.5f;  // m
  return std::abs(way.y) < Height;
}

}  // namespace

void RivalSpacing::PassAtADistance() {
  if (const auto player = mind->PlayerBike())
    _side = engine::Sign(control->body->Position().x - player->body->Position().x);
}

/// Puts the rival near the winner. The first call comes right after the camera has changed, so
/// players do not see the jump.
void RivalSpacing::RideAlong(Vector3 fromWinner) {
  // The rival only jumps beside a winner who is at least this fast, m/s.
  constexpr float SlowestWinner = 25;
  const auto player = mind->PlayerBike();
  if (!player || control->IsDead()) return;
  if (_fromWinner) return void(_fromWinner = fromWinner);
  if (player->body->velocity.z < SlowestWinner) return;
  _fromWinner = fromWinner;
  // Puts the rival on the road even if the road rises or falls. The winner's velocity shows how
  // steep the road is.
  const Vector3 way = player->body->velocity * (fromWinner.z / player->body->velocity.z);
  control->body->Teleport({player->body->Position() + Vector3(fromWinner.x, way.y, fromWinner.z),
                           player->body->Rotation()});
  control->body->velocity = player->body->velocity;
  for (const auto& light : control->object.GetAllInChildren<engine::TrailRenderer>())
    light->Clear();
}

void RivalSpacing::MeetBlow(float aside, float seconds, float fastest) {
  _blow = {aside, fastest, Time::Now() + seconds};
}

void RivalSpacing::SlidePast(float seconds, float behind) {
  _slide = {seconds, behind, Time::Now() + seconds};
}

/// Returns the rival's fixed place, or nothing if the rival rides freely.
std::optional<RivalSpacing::Place> RivalSpacing::FindPlace(const CarControl& player) const {
  const Vector3 way = control->body->Position() - player.body->Position();
  const auto until = [](double moment) { return static_cast<float>(moment - Time::Now()); };
  if (player.IsDead()) return {};
  if (_fromWinner) return Place{*_fromWinner};
  if (const float left = until(_slide.endsAt); left > 0) {
    constexpr float LastBehind = 2;                       // m behind the player
    constexpr float LeastAside = 1.1f, MostAside = 1.6f;  // m
    const engine::Vector2 borders = steerTarget->clamp;
    const float x = player.body->Position().x, room = way.x > 0 ? borders.y - x : x - borders.x;
    return Place{{engine::Sign(way.x) * Clamp(room, LeastAside, MostAside), 0,
                  -Lerp(LastBehind, _slide.behind, left / _slide.seconds)}};
  }
  if (const float left = until(_blow.landsAt); left > 0 && !control->IsDead()) {
    constexpr float Early = 0.06f;     // the rival is there this long before the blow lands, s
    constexpr float MostAhead = 0.3f;  // a rival this far ahead of the player may stay there, m
    return Place{{_blow.aside, 0, Clamp(way.z, 0, MostAhead)},
                 std::max(left - Early, Time::PhysicsStep),
                 _blow.fastest};
  }
  return {};
}

void RivalSpacing::GoTo(const Place& place, const CarControl& player) {
  constexpr float Fastest = 12;  // greatest difference between the two speeds ahead, m/s
  const Vector3 missing = player.body->Position() + place.fromPlayer - control->body->Position();
  const auto hurry = [&](float way, float fastest) {
    return Clamp(way / place.seconds, -fastest, fastest);
  };
  Vector3& own = control->body->velocity;
  own.x = player.body->velocity.x + hurry(missing.x, place.fastest);
  own.z = player.body->velocity.z + hurry(missing.z, Fastest);
}

/// Keeps the rival off all bikes near the player, and last of all off the player. Only a rival who
/// presses against the player may touch.
void RivalSpacing::KeepOffOthers(const CarControl& player) {
  constexpr float InSight = 15;  // players do not notice rivals farther ahead or behind, m
  const float lead = control->body->Position().z - player.body->Position().z;
  if (std::abs(lead) > InSight || control->steer->IsKeepLine()) return;
  for (const auto& rival : _race->rivals)
    if (rival && rival.Get() != &object) KeepOff(*rival->Get<CarControl>(), 2.2f, 1.1f);
  constexpr float MostAhead = 0.8f;  // the player can ram a rival who is farther ahead, m
  // Leaves more room behind the player, because the camera is there.
  if (!rage->IsEnabled() && lead < MostAhead) KeepOff(player, 5.5f, 1.4f);
}

/// Moves the rival to the side before it rides into another bike. If a car is there, or the player,
/// the rival falls back or rides ahead instead. A dizzy rival does not look for cars. Nobody looks
/// back: for a bike from behind, which may ram it, the rival only makes room when the two are side
/// by side. `length` and `aside`: up to `length` metres behind the other bike, the rival is at
/// least `aside` metres to the side.
void RivalSpacing::KeepOff(const CarControl& other, float length, float aside) {
  constexpr float Beside = 1.6f;  // side by side, two bikes are at most this far ahead or back, m
  constexpr float BesideAside = 1.1f;                       // and at least this far apart, m
  constexpr float ShortestPush = 0.1f, LongestPush = 0.4f;  // s
  constexpr float FastestPush = 6;                          // m/s
  constexpr float LeastFreeTime = 0.7f;  // a car that the rival reaches earlier is in the way, s
  constexpr float FastestPassing = 16;   // a rival who makes room by speed passes this fast, m/s
  constexpr float Acceleration = 100;    // and changes its speed this quickly, m/s²
  const Vector3 way = control->body->Position() - other.body->Position();
  const Vector3 speed = control->body->velocity - other.body->velocity;
  const bool isBehind = way.z < 0;
  const float gap = isBehind ? -way.z - length : way.z - Beside;
  const float seconds = gap / std::max(isBehind ? speed.z : 0, 0.01f);
  const float missing = (way.z < -Beside ? aside : BesideAside) - std::abs(way.x);
  if (missing <= 0 || seconds > LongestPush || other.IsDead() || !IsOnSameRoad(way)) return;
  const float side = engine::Sign(way.x), ahead = engine::Sign(way.z);
  const float place = other.body->Position().x;
  const bool isPlayerThere = side * (mind->PlayerBike()->body->Position().x - place) > 0;
  if (!isPlayerThere &&
      (control->steer->IsWeaving() || mind->FreeTime(place + side * aside) > LeastFreeTime)) {
    const float push = std::min(missing / std::max(seconds, ShortestPush), FastestPush);
    control->body->velocity.x = other.body->velocity.x + side * std::max(side * speed.x, push);
  } else if (ahead * speed.z < FastestPassing) {
    control->SetPace(control->Pace() + ahead * Acceleration * Time::PhysicsStep);
  }
}

/// After the finish, pushes the rival to the side, away from the winner. Otherwise the rival would
/// roll into the winner, because a bike hardly steers while its engine is off.
void RivalSpacing::PassWinner(const CarControl& winner) {
  // A rival more than this many metres ahead of the winner is out of the way.
  constexpr float PassedDistance = 15;
  constexpr float Aside = 2;  // sideways distance that the rival keeps from the winner, m
  // The rival moves aside at this many m/s for each metre that it is too close to the winner.
  constexpr float SpeedPerMetre = 4;
  constexpr float HighestSideSpeed = 6;  // m/s
  const Vector3 way = control->body->Position() - winner.body->Position();
  if (way.z > PassedDistance) return;
  const float missing = Aside - _side * way.x;
  float& own = control->body->velocity.x;
  if (missing > 0)
    own = _side * std::max(_side * own, std::min(missing * SpeedPerMetre, HighestSideSpeed));
}

void RivalSpacing::OnPhysicsStep() {
  const auto player = mind->PlayerBike();
  if (!player) return;
  if (const auto place = FindPlace(*player)) return GoTo(*place, *player);
  if (!control->IsDead()) _side != 0 ? PassWinner(*player) : KeepOffOthers(*player);
}

void RivalSpacing::OnUpdate() {
  const auto player = mind->PlayerBike();
  if (!player) return;
  mind->Neighbours.clear();
  float way = ShiftFor(*player, besidePlayer);
  for (const auto& rival : _race->rivals)
    if (rival && rival.Get() != &object)
      way += ShiftFor(*rival->Get<CarControl>(), room) / 2;  // both make room
  control->steer->GiveWay = rage->IsEnabled() ? 0 : Clamp(way, -mostAside, mostAside);
}

float RivalSpacing::ShiftFor(const CarControl& other, float room) {
  const Vector3 between = control->body->Position() - other.body->Position();
  if (other.IsDead() || !IsOnSameRoad(between)) return 0;
  const float closing = control->body->velocity.z - other.body->velocity.z;
  const float from = nearby + (between.z < 0 ? std::max(closing, 0.f) * lookAhead : 0);
  const float share = Clamp01((from - std::abs(between.z)) / (from - beside));
  if (share > 0.5f) mind->Neighbours.push_back(other.body->Position().x);
  const float side = engine::Sign(between.x);
  const float missing =
      room - std::min(side * (WantedX(*control) - WantedX(other)), std::abs(between.x));
  return side * std::max(missing, 0.f) * share;
}

}  // namespace game
