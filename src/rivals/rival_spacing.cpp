#include "rivals/rival_spacing.h"

#include "bike/car_steer.h"
#include "engine/render/trail_renderer.h"
#include "race/race.h"

namespace game {

using engine::Clamp, engine::Clamp01;
using engine::Vector3;

namespace {

/// Where he would ride alone.
float Wish(const CarControl& bike) {
  return bike.steer->RawCalculatedPosition.x + bike.steer->SteerOffset();
}
/// Whoever is at the player's side, or fights with him, stays there.
bool HasRightOfWay(const CarControl& bike) {
  constexpr float AtHisSide = 3.5f, Near = 8;  // m across the road, and along it
  const Vector3 way = bike.mind->PlayerBike()->body->Position() - bike.body->Position();
  return bike.steer->SteerOffset() != 0 && std::abs(way.x) < AtHisSide && std::abs(way.z) < Near;
}

}  // namespace

void RivalSpacing::PassAtADistance() {
  _isRaceOver = true;
  besidePlayer = 2;
  nearby = 90;  // they come at twice his speed
  beside = 60;
  mostAside = 8;  // his own lane may lie on the other side
  if (const auto player = mind->PlayerBike())
    _side = engine::Sign(control->body->Position().x - player->body->Position().x);
}

/// At first a cut has just been made: nobody sees him come there.
void RivalSpacing::RideAlong(Vector3 fromWinner) {
  constexpr float Slow = 25;  // m/s: nobody brakes as hard as that
  const auto player = mind->PlayerBike();
  if (!player || control->IsDead()) return;
  if (_fromWinner) return void(_fromWinner = fromWinner);
  if (player->body->velocity.z < Slow) return;
  _fromWinner = fromWinner;
  // Where the winner has been the road is, also on a slope.
  const Vector3 way = player->body->velocity * (fromWinner.z / player->body->velocity.z);
  control->body->Teleport({player->body->Position() + Vector3(fromWinner.x, way.y, fromWinner.z),
                           player->body->Rotation()});
  control->body->velocity = player->body->velocity;
  for (const auto& light : control->object.GetAllInChildren<engine::TrailRenderer>())
    light->Clear();
}

void RivalSpacing::KeepPlace(const engine::RigidBody& winner) {
  constexpr float Eagerness = 4, Most = 12;  // m/s for each metre that is missing, and at most
  const Vector3 missing = winner.Position() + *_fromWinner - control->body->Position();
  const auto hurry = [](float way) { return Clamp(way * Eagerness, -Most, Most); };
  Vector3& own = control->body->velocity;
  own.x = winner.velocity.x + hurry(missing.x);
  own.z = winner.velocity.z + hurry(missing.z);
}

/// His engine is off, and without its pull a bike hardly obeys its handlebar: whoever came over to
/// the winner's lane when the race ended would roll on into it.
void RivalSpacing::OnPhysicsStep() {
  const auto player = mind->PlayerBike();
  if (!_isRaceOver || !player || control->IsDead()) return;
  if (_fromWinner) return KeepPlace(*player->body);
  constexpr float Past = 15;                    // m ahead of him
  constexpr float Eagerness = 4, Sideways = 6;  // m/s for each metre that is missing, and at most
  const Vector3 way = control->body->Position() - player->body->Position();
  if (way.z > Past) return;
  const float missing = besidePlayer - _side * way.x;
  float& own = control->body->velocity.x;
  if (missing > 0) own = _side * std::max(_side * own, std::min(missing * Eagerness, Sideways));
}

void RivalSpacing::OnUpdate() {
  const auto player = mind->PlayerBike();
  if (!player) return;
  const bool isFirst = HasRightOfWay(*control);
  mind->Neighbours.clear();
  const float awayFromPlayer =
      engine::Sign(control->body->Position().x - player->body->Position().x);
  constexpr float AtHisTail = 0.8f;  // m
  const bool isBehind = control->body->Position().z < player->body->Position().z - AtHisTail;
  float way = WayFor(*player, isBehind ? std::max(behindPlayer, besidePlayer) : besidePlayer);
  for (const auto& rival : _race->rivals) {
    if (!rival || rival.Get() == &object) continue;
    const auto other = rival->Get<CarControl>();
    const float share = isFirst == HasRightOfWay(*other) ? 0.5f : isFirst ? 0 : 1;
    const float more = WayFor(*other, room) * share;
    if (!_isRaceOver || more * awayFromPlayer > 0) way += more;
  }
  control->steer->GiveWay = Clamp(way, -mostAside, mostAside);
}

float RivalSpacing::WayFor(const CarControl& other, float room) {
  constexpr float SameRoad = 1.5f;  // m of height
  const Vector3 between = control->body->Position() - other.body->Position();
  if (other.IsDead() || std::abs(between.y) > SameRoad) return 0;
  const float closing = std::abs(control->body->velocity.z - other.body->velocity.z);
  const float from = nearby + closing * lookAhead;
  const float share = Clamp01((from - std::abs(between.z)) / (from - beside));
  if (share > 0.5f) mind->Neighbours.push_back(other.body->Position().x);
  const float side = engine::Sign(between.x);
  const float missing = room - std::min(side * (Wish(*control) - Wish(other)), std::abs(between.x));
  return side * std::max(missing, 0.f) * share;
}

}  // namespace game
