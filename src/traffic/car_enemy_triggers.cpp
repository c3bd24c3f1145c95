#include "traffic/car_enemy_triggers.h"

#include "traffic/car_enemy.h"

namespace game {

using engine::Vector3;

void CarEnemyTriggers::Orient(Direction direction) {
  if (direction == _direction) return;
  _direction = direction;
  for (SlipRoad& slipRoad : SlipRoads) slipRoad = slipRoad.TurnedRound();
}

void CarEnemyTriggers::Revert() {
  _parked.clear();
  _lastWayIn = -INFINITY;
}

int& CarEnemyTriggers::Parked(size_t trigger) {
  _parked.resize(Triggers.size());
  return _parked[trigger];
}

float CarEnemyTriggers::NextPlace(size_t trigger) {
  constexpr float PlaceLength = 7;  // m from one parked car to the next
  const LayBy& layBy = Triggers[trigger];
  const int parked = Parked(trigger);
  const int fromFront = _direction == Direction::Forward ? parked : layBy.Room - 1 - parked;
  return layBy.At - PlaceLength * static_cast<float>(fromFront);
}

void CarEnemyTriggers::Meet(CarEnemy& car) {
  constexpr float Decides = 15;  // m before he must begin to brake
  const Vector3 place = car.CarPosition();
  if (!car.CanPark() || place.x < 0 || car.MoveDirection() != _direction) return;
  for (const SlipRoad& slipRoad : SlipRoads) {
    constexpr float Decides = 5;  // m
    const float late = slipRoad.Past(place.z) + SlipRoad::Beginning;
    if (!slipRoad.joins && late > 0 && late < Decides) return car.TakeSlipRoad(slipRoad);
  }
  for (size_t i = 0; i < Triggers.size(); ++i) {
    int& parked = Parked(i);
    const float z = NextPlace(i);
    const float room = car.WayTo(z) - car.WayToPark();
    if (parked >= Triggers[i].Room || room < 0 || room > Decides) continue;
    ++parked;
    return car.ParkAt({Triggers[i].X, 0, z});
  }
}

std::optional<Vector3> CarEnemyTriggers::TakeFirstPlace(float from, float to) {
  for (size_t i = 0; i < Triggers.size(); ++i) {
    if (Triggers[i].At < from || Triggers[i].At > to || Parked(i) > 0) continue;
    const Vector3 place(Triggers[i].X, 0, NextPlace(i));
    ++Parked(i);
    return place;
  }
  return {};
}

const SlipRoad* CarEnemyTriggers::TakeWayIn(float playerZ) {
  constexpr float Nearest = 200, Farthest = 650;  // m ahead: he meets them about where they join
  constexpr float FarthestStreet = 460;           // m: he sees them turn, and has 3 s from there
  for (const SlipRoad& slipRoad : SlipRoads) {
    const bool isStreet = slipRoad.line > 0;
    const float way = slipRoad.overpass - playerZ;
    const bool isHere = way > Nearest && way < (isStreet ? FarthestStreet : Farthest);
    if (!slipRoad.joins || slipRoad.overpass <= _lastWayIn || !isHere) continue;
    if (isStreet && _direction == Direction::Backward) continue;  // they would turn into all others
    _lastWayIn = slipRoad.overpass;
    return &slipRoad;
  }
  return nullptr;
}

}  // namespace game
