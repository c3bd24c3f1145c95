#include "traffic/coins_near_cars.h"

#include "road/pickable_item.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/road_traffic.h"

namespace game {

void CoinsNearCars::OnUpdate() {
  constexpr float Seen = 450;  // m
  constexpr int Frames = 5;    // from one check to the next
  const BikeOnRoad& player = spawner->Player();
  if (!player.isThere || engine::Time::Frame() % Frames != 0) return;
  for (const auto& item : world.FindAll<PickableItem>()) {
    const engine::Vector3 place = item->transform.Position();
    const float way = place.z - player.position.z;
    if (way > 0 && way < Seen) item->MakeWay(IsNearCar(place, way));
  }
}

bool CoinsNearCars::IsNearCar(engine::Vector3 place, float way) const {
  constexpr float Beside = 0.5f;  // m: half a bike
  // metres around a car in which a coin cannot be told from the car. Grows with the distance.
  constexpr float Behind = 15, BehindPerMetre = 0.15f, Ahead = 6;
  constexpr float ToSwerve = 0.4f;  // seconds from the last coin to the car
  constexpr float Slowest = 10;     // m/s
  const float speed = std::max(spawner->Player().speed, Slowest);
  return std::ranges::any_of(_traffic->CarsOnRoad(), [&](const CarOnRoad& car) {
    if (!car.car || car.isRamp || std::abs(car.position.x - place.x) > car.halfWidth + Beside)
      return false;
    const float now = car.rear - place.z;
    if (now < std::max(Behind, BehindPerMetre * way) && now > -car.length - Ahead) return true;
    // Predicts the moment when the player is there, so that the coin does not appear or vanish in
    // between.
    const float then = now + car.speed * way / speed;
    return then > -car.length && then < (speed - car.speed) * ToSwerve;
  });
}

}  // namespace game
