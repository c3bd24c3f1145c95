#include "riders/rider_gestures.h"

#include "traffic/road_traffic.h"

namespace game {

void RiderGestures::OnCreated() {
  nearMisses->NearMiss.Add(this, &RiderGestures::OnNearMiss);
}
/// Raises a fist after every third near miss, unless the rider is striking or was hit.
void RiderGestures::OnNearMiss() {
  constexpr int MissesForFist = 3;
  if (nearMisses->Streak() % MissesForFist == 0 && !animator.IsPlaying()) animator.Play("Fist");
}

void RiderGestures::OnUpdate() {
  // The rider looks at a car for at least this many seconds. Less would look like a twitch.
  constexpr float ShortestLook = 0.25f;
  constexpr float TurnRate = 9, BackRate = 4;  // how fast the head turns to the car and back, 1/s
  const float seconds = engine::Time::Delta();
  _timeLeft -= seconds;
  if (const float side = SideOfCloseCar()) {
    _side = side;
    _timeLeft = ShortestLook;
  }
  const bool looks = _timeLeft > 0;
  _look = engine::Lerp(_look, looks ? _side : 0, seconds * (looks ? TurnRate : BackRate));
  animator.SetFloat("Look", 0.5f + 0.5f * _look);
}

float RiderGestures::SideOfCloseCar() const {
  // Ignores cars more than `FarthestAhead` metres ahead or `FarthestBehind` metres behind.
  constexpr float FarthestAhead = 16, FarthestBehind = 2;
  const engine::Vector3 own = transform.Position();
  for (const CarOnRoad& car : _traffic->cars) {
    const float aside = car.position.x - own.x, ahead = car.position.z - own.z;
    const float gap = std::abs(aside) - car.halfWidth;
    if (gap > 0 && gap < closeBy && ahead < FarthestAhead && ahead > -FarthestBehind)
      return aside < 0 ? -1.f : 1.f;
  }
  return 0;
}

}  // namespace game
