#include "effects/enemy_danger_effect.h"

#include "traffic/car_enemy.h"

namespace game {

using engine::Time;
using engine::Vector3;

void EnemyDangerEffect::OnStart() {
  if (nearMissRegistrar)
    nearMissRegistrar->NearMissProcess.Add(this, &EnemyDangerEffect::NearMissProcess);
}

void EnemyDangerEffect::NearMissProcess(NearMissRegistrar::Car car, bool isActive) {
  if (isActive) _car = car;
  if (isActive || !car || car == _car) _isActive = isActive;
}

/// Lets the glow fade if the car is a wreck or no longer exists.
void EnemyDangerEffect::OnUpdate() {
  if (!_car || _car->IsKilled()) _isActive = false;
  _strength = engine::MoveTowards(_strength, _isActive ? 1 : 0, 6 * Time::Delta());
}

engine::Bounds EnemyDangerEffect::WorldBounds() const {
  const Vector3 place = _car ? _car->CarPosition() : transform.Position();
  return {place - Vector3(2, 0, 6), place + Vector3(2, 2, 6)};
}

void EnemyDangerEffect::Gather(engine::Shot& shot) {
  if (_strength <= 0 || !_car) return;
  // Height of the glow, and its distance from the front of the car, m. If the glow were closer, the
  // car would hide it.
  constexpr float Height = 0.7f, DistanceToCar = 0.3f;
  // The glow fades between these distances to the camera, m. Closer, it would be a disc on the
  // player's wheel.
  constexpr float FadesFrom = 11, GoneAt = 5;
  const Vector3 half = _car->CarBody().Size() / 2.f;
  const float front = half.z + DistanceToCar;
  const bool isOncoming = _car->MoveDirection() == Direction::Backward;
  const float pulse = _strength * (0.8f + 0.2f * std::sin(static_cast<float>(shot.time) * 25));
  for (const float side : {-half.x, half.x}) {
    const Vector3 place = _car->CarPosition() + Vector3(side, Height, isOncoming ? -front : front);
    const float distance = engine::Distance(place, shot.view.eye.position);
    const float seen = pulse * engine::InverseLerp(GoneAt, FadesFrom, distance);
    if (seen <= 0) continue;  // a speck without glow would be smoke
    shot.specks.push_back({.place = place, .size = 0.7f, .color = color, .glow = 1.2f * seen});
    shot.lights.push_back({place, color, 0.8f * seen});
  }
}

}  // namespace game
