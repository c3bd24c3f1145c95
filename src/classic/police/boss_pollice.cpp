#include "classic/police/boss_pollice.h"

#include "classic/police/siren.h"
#include "race/game_service.h"
#include "race/race.h"
#include "road/level_road_service.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {

using engine::Time;
using engine::Vector3;

void Boss_Pollice::Constructor(game::Race& race, game::GameService& game,
                               game::LevelRoadService& road) {
  _race = &race;
  _game = &game;
  _road = &road;
}

void Boss_Pollice::OnStart() {
  const Vector3 start = ChasePoint() - engine::Forward * startsBehind;
  body->SetPosition({start.x, _road->ClosestPointOnRoad(start).y, start.z});
  _race->Started.Add(this, [this](bool) { GetInChildren<Siren>()->SetHowls(true); });
}

/// Chooses on which side of the player the van drives: where there is more road. To change sides,
/// the van first falls back and crosses behind the player.
void Boss_Pollice::ChooseSide() {
  // The van changes sides if the player is this far off the middle, on the van's side, m.
  constexpr float PlayerOffMiddle = 1.2f;
  constexpr float CrossingDistance = 10;  // how far behind the player the van crosses over, m
  const Vector3 player = _race->player->transform.Position();
  if (player.x * _side > PlayerOffMiddle) _fallsBack = true;
  if (!_fallsBack || player.z - body->Position().z < CrossingDistance) return;
  _side = player.x > 0 ? -1.f : 1.f;
  _fallsBack = false;
}

Vector3 Boss_Pollice::ChasePoint() const {
  constexpr float FallBackDistance = 14;  // the van changes sides this far behind the player, m
  return _race->player->transform.Position() +
         Vector3(_side * chasePoint.x, 0, _fallsBack ? -FallBackDistance : chasePoint.z);
}

/// Makes cars ahead of the van pull over. Pushes cars that are too slow off the road, away from the
/// player.
void Boss_Pollice::ClearItsWay() {
  constexpr float Reach = 130;  // cars up to this distance ahead of the van make way, m
  // Half the length and half the width of the van, m.
  constexpr float HalfLength = 2.6f, HalfWidth = 1;
  constexpr Vector3 Blow{20'000, 6000, 20'000};  // impulse on a car that the van hits, N s
  if (!_race->traffic) return;
  const Vector3 own = body->Position();
  const float outward = own.x < _race->player->transform.Position().x ? -1.f : 1.f;
  for (const auto& car : _race->traffic->Get<game::CarEnemySpawner>()->ActiveUnits()) {
    const Vector3 way = car->CarPosition() - own;
    if (car->IsKilled() || way.z < 0 || way.z > Reach) continue;
    car->driver.ReactOnObstacle(own, 0);
    if (way.z < HalfLength + car->Length() / 2 && std::abs(way.x) < HalfWidth + car->HalfWidth())
      car->KillTrafficCar({outward * Blow.x, Blow.y, Blow.z}, car->body->WorldCenterOfMass());
  }
}

/// Brakes the van to a stop after the run. While it is behind the player, it is never faster than
/// the player.
void Boss_Pollice::RollOut() {
  const Vector3 own = body->Position();
  _speed = std::max(0.f, _speed - brakes * Time::PhysicsStep);
  if (own.z < _race->player->transform.Position().z)
    _speed = std::min(_speed, _race->player->Get<engine::RigidBody>()->velocity.z);
  if (_speed > 0) MoveTo(own.x, own.z + _speed * Time::PhysicsStep);
}

/// Drives the van to its place near the player (see `chasePoint`).
void Boss_Pollice::OnPhysicsStep() {
  if (!_race->player) return;
  if (!_game->ControllAllowed) return RollOut();
  constexpr float SideSpeed = 5;  // highest speed to the side, m/s
  ChooseSide();
  ClearItsWay();
  const Vector3 own = body->Position(), goal = ChasePoint();
  const float playerSpeed = _race->player->Get<engine::RigidBody>()->velocity.z;
  const float wanted = engine::Clamp(playerSpeed + closing * (goal.z - own.z), 0, mostSpeed);
  _speed = engine::MoveTowards(_speed, wanted, agility * Time::PhysicsStep);
  MoveTo(engine::MoveTowards(own.x, goal.x, SideSpeed * Time::PhysicsStep),
         own.z + _speed * Time::PhysicsStep);
}

void Boss_Pollice::MoveTo(float x, float z) {
  const float height = _road->ClosestPointOnRoad({x, body->Position().y, z}).y;
  const Vector3 way = Vector3(x, height, z) - body->Position();
  const auto heading = engine::LookRotation({way.x, way.y, std::max(way.z, 0.5f)});
  body->MoveTo({{x, height, z}, engine::Slerp(body->Rotation(), heading, 0.1f)});
}

}  // namespace classic
