#include "traffic/coins_near_cars.h"

#include "road/pickable_item.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/road_traffic.h"

namespace game {

void CoinsNearCars::OnUpdate() {
  constexpr float CheckedLength = 450;  // coins up to this far ahead of the player are checked, m
  constexpr float CheckInterval = 1 / 12.f;  // s
  const BikeOnRoad& player = spawner->Player();
  _untilCheck -= engine::Time::Delta();
  if (!player.isThere || _untilCheck > 0) return;
  _untilCheck = CheckInterval;
  for (const auto& item : world.FindAll<PickableItem>()) {
    const engine::Vector3 place = item->transform.Position();
    const float distance = place.z - player.position.z;
    if (distance > 0 && distance < CheckedLength) item->MakeWay(IsNearCar(place, distance));
  }
}

bool CoinsNearCars::IsNearCar(engine::Vector3 place, float distance) const {
  constexpr float BikeHalfWidth = 0.5f;  // m
  // Coins close to a car are hidden, because they would look like part of the car.
  constexpr float Behind = 15;  // coins up to this far behind a car are hidden, m
  constexpr float Ahead = 6;    // coins up to this far ahead of a car are hidden, m
  // Far from the player, coins are hidden even farther behind a car: up to this many metres for
  // each metre from the player to the coin.
  constexpr float BehindPerMetre = 0.15f;
  constexpr float SwerveTime = 0.4f;      // s that the player needs to swerve after the last coin
  constexpr float LeastPlayerSpeed = 10;  // a slower player counts as this fast, m/s
  const float speed = std::max(spawner->Player().speed, LeastPlayerSpeed);
  return std::ranges::any_of(_traffic->cars, [&](const CarOnRoad& car) {
    if (!car.car || car.isRamp ||
        std::abs(car.position.x - place.x) > car.halfWidth + BikeHalfWidth)
      return false;
    const float gapNow = car.rear - place.z;
    if (gapNow < std::max(Behind, BehindPerMetre * distance) && gapNow > -car.length - Ahead)
      return true;
    // Predicts how far the car will be from the coin when the player reaches the coin, m. With the
    // present distance, coins would appear or vanish right in front of the player.
    const float gapThen = gapNow + car.speed * distance / speed;
    return gapThen > -car.length && gapThen < (speed - car.speed) * SwerveTime;
  });
}

}  // namespace game
