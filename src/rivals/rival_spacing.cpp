#include "rivals/rival_spacing.h"

#include "bike/car_steer.h"
#include "engine/render/trail_renderer.h"
#include "race/race.h"

namespace game {

using engine::Clamp, engine::Clamp01;
using engine::Vector3;

namespace {

/// Returns the x at which this bike would ride if no other bike were near.
float WantedX(const CarControl& bike) {
  return bike.steer->RawCalculatedPosition.x + bike.steer->SteerOffset();
}
/// True for a rival who is beside the player or fights with the player. Other rivals make room for
/// that one.
bool HasRightOfWay(const CarControl& bike) {
  constexpr float DistanceAside = 3.5f;  // a rival who fights is at most this far to the side, m
  constexpr float DistanceAlong = 8;     // a rival who fights is at most this far ahead or back, m
  const Vector3 way = bike.mind->PlayerBike()->body->Position() - bike.body->Position();
  return bike.steer->SteerOffset() != 0 && std::abs(way.x) < DistanceAside &&
         std::abs(way.z) < DistanceAlong;
}

}  // namespace

void RivalSpacing::PassAtADistance() {
  _isRaceOver = true;
  besidePlayer = 2;
  // After the finish, rivals make room earlier, because they are twice as fast as the player.
  nearby = 90;
  beside = 60;
  // The rival passes the winner on the side where the rival rides now. To stay on that side, the
  // rival may move this far away from its lane, m.
  mostAside = 8;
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

void RivalSpacing::KeepPlace(const engine::RigidBody& winner) {
  // The rival returns to its place at this many m/s for each metre that it is away from there.
  constexpr float SpeedPerMetre = 4;
  constexpr float HighestSpeed = 12;  // highest speed of the rival on its way back, m/s
  const Vector3 missing = winner.Position() + *_fromWinner - control->body->Position();
  const auto hurry = [](float way) {
    return Clamp(way * SpeedPerMetre, -HighestSpeed, HighestSpeed);
  };
  Vector3& own = control->body->velocity;
  own.x = winner.velocity.x + hurry(missing.x);
  own.z = winner.velocity.z + hurry(missing.z);
}

/// After the finish, pushes the rival to the side, away from the winner. Otherwise the rival would
/// roll into the winner, because a bike hardly steers while its engine is off.
void RivalSpacing::OnPhysicsStep() {
  const auto player = mind->PlayerBike();
  if (!_isRaceOver || !player || control->IsDead()) return;
  if (_fromWinner) return KeepPlace(*player->body);
  // A rival more than this many metres ahead of the winner is out of the way.
  constexpr float PassedDistance = 15;
  // The rival moves aside at this many m/s for each metre that it is too close to the winner.
  constexpr float SpeedPerMetre = 4;
  constexpr float HighestSideSpeed = 6;  // m/s
  const Vector3 way = control->body->Position() - player->body->Position();
  if (way.z > PassedDistance) return;
  const float missing = besidePlayer - _side * way.x;
  float& own = control->body->velocity.x;
  if (missing > 0)
    own = _side * std::max(_side * own, std::min(missing * SpeedPerMetre, HighestSideSpeed));
}

void RivalSpacing::OnUpdate() {
  const auto player = mind->PlayerBike();
  if (!player) return;
  const bool isFirst = HasRightOfWay(*control);
  mind->Neighbours.clear();
  const float awayFromPlayer =
      engine::Sign(control->body->Position().x - player->body->Position().x);
  // A rival more than this many metres farther back than the player counts as behind the player,
  // not beside.
  constexpr float BehindDistance = 0.8f;
  const bool isBehind = control->body->Position().z < player->body->Position().z - BehindDistance;
  float way = ShiftFor(*player, isBehind ? std::max(behindPlayer, besidePlayer) : besidePlayer);
  for (const auto& rival : _race->rivals) {
    if (!rival || rival.Get() == &object) continue;
    const auto other = rival->Get<CarControl>();
    const float share = isFirst == HasRightOfWay(*other) ? 0.5f : isFirst ? 0 : 1;
    const float more = ShiftFor(*other, room) * share;
    if (!_isRaceOver || more * awayFromPlayer > 0) way += more;
  }
  control->steer->GiveWay = Clamp(way, -mostAside, mostAside);
}

float RivalSpacing::ShiftFor(const CarControl& other, float room) {
  // If the heights differ by more than this many metres, the other bike is on another road.
  constexpr float SameRoadHeight = 1.5f;
  const Vector3 between = control->body->Position() - other.body->Position();
  if (other.IsDead() || std::abs(between.y) > SameRoadHeight) return 0;
  const float closing = std::abs(control->body->velocity.z - other.body->velocity.z);
  const float from = nearby + closing * lookAhead;
  const float share = Clamp01((from - std::abs(between.z)) / (from - beside));
  if (share > 0.5f) mind->Neighbours.push_back(other.body->Position().x);
  const float side = engine::Sign(between.x);
  const float missing =
      room - std::min(side * (WantedX(*control) - WantedX(other)), std::abs(between.x));
  return side * std::max(missing, 0.f) * share;
}

}  // namespace game
