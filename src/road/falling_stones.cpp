#include "road/falling_stones.h"

#include "content/game_factory.h"
#include "engine/async/wait.h"
#include "race/race.h"

namespace game {

using engine::Vector3;

void StoneObstacle::Constructor(RoadHazards& hazards, Race& race) {
  RoadHazard::Constructor(hazards);
  _race = &race;
}

/// Rolls the stone toward the player. The stone stays in its lane, so that the player sees early
/// which lane to avoid.
void StoneObstacle::OnPhysicsStep() {
  constexpr float Acceleration = 6;     // of a stone toward the player, m/s²
  constexpr float ReturnRate = 1.5f;    // how fast the stone returns to its lane, 1/s
  constexpr float DeleteDistance = 25;  // stones are deleted this far behind the player, m
  constexpr float LowestHeight = -50;   // a stone that falls lower is deleted, m
  const Vector3 place = transform.Position();
  if (_laneX == 0) _laneX = place.x;
  Vector3 speed = body->velocity;
  speed.z = std::max(speed.z - Acceleration * engine::Time::PhysicsStep, -maxSpeed);
  speed.x = (_laneX - place.x) * ReturnRate;
  body->velocity = speed;
  const auto& player = _race->player;
  if (place.y < LowestHeight ||
      (player && place.z < player->transform.Position().z - DeleteDistance))
    object.Destroy();
}

std::optional<RoadHazards::Blocked> StoneObstacle::WhereBlocked() const {
  const Vector3 place = transform.Position(), size{radius, radius, radius};
  return RoadHazards::Blocked{{place - size, place + size}, std::min(body->velocity.z, 0.f)};
}

void StoneObstacle::MakeWay(float from, float to) {
  const float z = transform.Position().z;
  if (z > from && z < to) object.Destroy();
}

void StoneSpawner::OnStart() {
  Spawn();
}

engine::Routine StoneSpawner::Spawn() {
  constexpr float LeastDistance = 60;  // no new stones fall when the player is closer than this, m
  const auto distanceToPlayer = [this] {
    return transform.Position().z - _race->player->transform.Position().z;
  };
  co_await engine::Until([&] { return _race->player && distanceToPlayer() < distanceToActivate; });
  while (_race->player && distanceToPlayer() > LeastDistance) {
    const float aside = engine::random::Range(-plan.Spread, plan.Spread);
    const Vector3 place = transform.Position() + Vector3(aside, plan.Height, 0);
    co_await _factory->Create("Boulder", object, engine::Pose{place});
    co_await engine::Seconds(plan.Every);
  }
}

}  // namespace game
