#include "classic/police/boss_pollice.h"

#include "race/game_service.h"
#include "race/race.h"
#include "road/level_road_service.h"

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
}

/// Where there is more road. It crosses behind him, never through him.
void Boss_Pollice::ChooseSide() {
  constexpr float Clearly = 1.2f, Behind = 10;  // m
  const Vector3 player = _race->player->transform.Position();
  if (player.x * _side > Clearly) _fallsBack = true;
  if (!_fallsBack || player.z - body->Position().z < Behind) return;
  _side = player.x > 0 ? -1.f : 1.f;
  _fallsBack = false;
}

Vector3 Boss_Pollice::ChasePoint() const {
  constexpr float Back = 14;  // m
  return _race->player->transform.Position() +
         Vector3(_side * chasePoint.x, 0, _fallsBack ? -Back : chasePoint.z);
}

/// Behind the player it is never faster than he.
void Boss_Pollice::RollOut() {
  const Vector3 own = body->Position();
  _speed = std::max(0.f, _speed - brakes * Time::PhysicsStep);
  if (own.z < _race->player->transform.Position().z)
    _speed = std::min(_speed, _race->player->Get<engine::RigidBody>()->velocity.z);
  if (_speed > 0) MoveTo(own.x, own.z + _speed * Time::PhysicsStep);
}

/// No step passes the chase point.
void Boss_Pollice::OnPhysicsStep() {
  if (!_race->player) return;
  if (!_game->ControllAllowed) return RollOut();
  constexpr float SideSpeed = 5;  // m/s
  ChooseSide();
  const Vector3 own = body->Position(), goal = ChasePoint();
  const float playerSpeed = _race->player->Get<engine::RigidBody>()->velocity.z;
  _speed = engine::Clamp(playerSpeed + closing * (goal.z - own.z), 0, mostSpeed);
  MoveTo(engine::MoveTowards(own.x, goal.x, SideSpeed * Time::PhysicsStep),
         std::min(own.z + _speed * Time::PhysicsStep, std::max(own.z, goal.z)));
}

void Boss_Pollice::MoveTo(float x, float z) {
  const float height = _road->ClosestPointOnRoad({x, body->Position().y, z}).y;
  const Vector3 way = Vector3(x, height, z) - body->Position();
  const auto heading = engine::LookRotation({way.x, way.y, std::max(way.z, 0.5f)});
  body->MoveTo({{x, height, z}, engine::Slerp(body->Rotation(), heading, 0.1f)});
}

}  // namespace classic
