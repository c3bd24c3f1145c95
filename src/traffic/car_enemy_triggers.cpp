#include "traffic/car_enemy_triggers.h"

#include "traffic/car_enemy.h"

namespace traffic {

using engine::Vector3;

void CarEnemyTriggers::Revert() {
  _parked.clear();
  _lastWayIn = -INFINITY;
}

int& CarEnemyTriggers::Parked(size_t trigger) {
  _parked.resize(Triggers.size());
  return _parked[trigger];
}

void CarEnemyTriggers::Meet(CarEnemy& car) {
  constexpr float PlaceLength = 7;  // m from one parked car to the next
  constexpr float Decides = 15;     // m before he must begin to brake
  const Vector3 place = car.CarPosition();
  if (!car.CanPark() || place.x < 0) return;
  for (const world::SlipRoad& slipRoad : SlipRoads) {
    constexpr float Decides = 5;  // m
    const float late = place.z - (slipRoad.overpass - world::SlipRoad::Beginning);
    if (!slipRoad.joins && late > 0 && late < Decides) return car.TakeSlipRoad(slipRoad);
  }
  for (size_t i = 0; i < Triggers.size(); ++i) {
    int& parked = Parked(i);
    const float z = Triggers[i].At - PlaceLength * static_cast<float>(parked);
    const float room = z - place.z - car.WayToPark();
    if (parked >= Triggers[i].Room || room < 0 || room > Decides) continue;
    ++parked;
    return car.ParkAt({Triggers[i].X, 0, z});
  }
}

std::optional<Vector3> CarEnemyTriggers::TakeFirstPlace(float from, float to) {
  for (size_t i = 0; i < Triggers.size(); ++i) {
    if (Triggers[i].At < from || Triggers[i].At > to || Parked(i) > 0) continue;
    ++Parked(i);
    return Vector3(Triggers[i].X, 0, Triggers[i].At);
  }
  return {};
}

const world::SlipRoad* CarEnemyTriggers::TakeWayIn(float playerZ) {
  constexpr float Nearest = 200, Farthest = 650;  // m ahead: he meets them about where they join
  for (const world::SlipRoad& slipRoad : SlipRoads) {
    const float way = slipRoad.overpass - playerZ;
    if (!slipRoad.joins || slipRoad.overpass <= _lastWayIn || way < Nearest || way > Farthest)
      continue;
    _lastWayIn = slipRoad.overpass;
    return &slipRoad;
  }
  return nullptr;
}

}  // namespace traffic
