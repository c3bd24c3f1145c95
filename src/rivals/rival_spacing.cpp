#include "rivals/rival_spacing.h"

#include "bike/car_steer.h"
#include "engine/render/trail_renderer.h"
#include "race/race.h"

namespace game {

using engine::Clamp, engine::Clamp01;
using engine::Vector3;

namespace {

/// Returns the x where this bike would ride if no other bike were near.
float Wish(const CarControl& bike) {
  return bike.steer->RawCalculatedPosition.x + bike.steer->SteerOffset();
}
/// True for a rival who is beside the player or fights with the player. Other rivals make room for
/// this rival.
bool HasRightOfWay(const CarControl& bike) {
  // Metres: `AtHisSide` across the road, `Near` along it.
  constexpr float AtHisSide = 3.5f, Near = 8;
  const Vector3 way = bike.mind->PlayerBike()->body->Position() - bike.body->Position();
  return bike.steer->SteerOffset() != 0 && std::abs(way.x) < AtHisSide && std::abs(way.z) < Near;
}

}  // namespace

void RivalSpacing::PassAtADistance() {
  _isRaceOver = true;
  besidePlayer = 2;
  nearby = 90;  // m; larger after the finish, because rivals ride twice as fast as the player
  beside = 60;
  mostAside = 8;  // m; the rival's own lane may be on the winner's other side
  if (const auto player = mind->PlayerBike())
    _side = engine::Sign(control->body->Position().x - player->body->Position().x);
}

/// Puts the rival beside the winner. The first call comes right after the camera changes, so the
/// player does not see the jump.
void RivalSpacing::RideAlong(Vector3 fromWinner) {
  constexpr float Slow = 25;  // m/s; beside a slower winner the rival does not jump
  const auto player = mind->PlayerBike();
  if (!player || control->IsDead()) return;
  if (_fromWinner) return void(_fromWinner = fromWinner);
  if (player->body->velocity.z < Slow) return;
  _fromWinner = fromWinner;
  // Estimates the height of the road from the winner's movement, so that the rival is on the road
  // even on a slope.
  const Vector3 way = player->body->velocity * (fromWinner.z / player->body->velocity.z);
  control->body->Teleport({player->body->Position() + Vector3(fromWinner.x, way.y, fromWinner.z),
                           player->body->Rotation()});
  control->body->velocity = player->body->velocity;
  for (const auto& light : control->object.GetAllInChildren<engine::TrailRenderer>())
    light->Clear();
}

void RivalSpacing::KeepPlace(const engine::RigidBody& winner) {
  // `Eagerness`: m/s for each missing metre. `Most`: highest speed, m/s.
  constexpr float Eagerness = 4, Most = 12;
  const Vector3 missing = winner.Position() + *_fromWinner - control->body->Position();
  const auto hurry = [](float way) { return Clamp(way * Eagerness, -Most, Most); };
  Vector3& own = control->body->velocity;
  own.x = winner.velocity.x + hurry(missing.x);
  own.z = winner.velocity.z + hurry(missing.z);
}

/// Pushes the bike aside after the finish. Bikes hardly steer without their engine, so the rival
/// would otherwise roll into the winner.
void RivalSpacing::OnPhysicsStep() {
  const auto player = mind->PlayerBike();
  if (!_isRaceOver || !player || control->IsDead()) return;
  if (_fromWinner) return KeepPlace(*player->body);
  constexpr float Past = 15;  // metres ahead of the winner
  // `Eagerness`: m/s for each missing metre. `Sideways`: highest speed, m/s.
  constexpr float Eagerness = 4, Sideways = 6;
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
  // A rival farther back than this counts as behind the player, m.
  constexpr float AtHisTail = 0.8f;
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
  // Bikes with a greater difference in height are on another road, m.
  constexpr float SameRoad = 1.5f;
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
