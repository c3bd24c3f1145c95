#include "traffic/car_enemy_triggers.h"

#include <algorithm>

#include "data/level_static_data.h"
#include "road/lanes.h"
#include "road/passing_line.h"
#include "traffic/car_enemy.h"

namespace game {

using engine::Vector3;

void CarEnemyTriggers::Orient(const ScriptableAccident& level) {
  _traffic = level.TrafficType;
  _lines = level.LineCount;
  const auto direction =
      _traffic == TrafficType::Backward ? Direction::Backward : Direction::Forward;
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

ParkingPlace CarEnemyTriggers::NextPlace(size_t index) {
  const CarEnemyTrigger& trigger = Triggers[index];
  const int parked = Parked(index);
  const int fromFront = _direction == Direction::Forward ? parked : trigger.Room - 1 - parked;
  const float back = CarEnemyTrigger::PlaceLength * static_cast<float>(fromFront);
  ParkingPlace parking{.place = {trigger.Line(), trigger.Height, trigger.At - back},
                       .isInLane = trigger.Parking == DirectionParking::Stay};
  if (trigger.Length > 0) parking.straight = std::max(parking.straight, trigger.Length - back);
  return parking;
}

void CarEnemyTriggers::LetLeaveRoad(CarEnemy& car) {
  // Drivers decide to park at most this many metres before they must begin to brake or steer.
  constexpr float DecisionDistance = 15;
  if (!car.CanPark() || car.MoveDirection() != _direction) return;
  const Vector3 place = car.CarPosition();
  const bool isChangingLane = std::abs(car.route.ShiftAhead(5)) > 0.1f;
  if (std::abs(place.x) > LaneWidth || isChangingLane) return;
  for (const SlipRoad& slipRoad : SlipRoads) {
    // Drivers can still take the slip road this far past its start, m.
    constexpr float TurnOffLength = 5;
    // They stay on the road if the player will pass on their right within this time, s.
    constexpr float TimeToTurnOff = 2.5f;
    const float distancePastStart = slipRoad.Past(place.z) + SlipRoad::Beginning;
    if (place.x > 0 && !slipRoad.joins && distancePastStart > 0 &&
        distancePastStart < TurnOffLength && car.driver.TimeToPlayer() > TimeToTurnOff)
      return car.route.TakeSlipRoad(slipRoad);
  }
  for (size_t i = 0; i < Triggers.size(); ++i) {
    const CarEnemyTrigger& trigger = Triggers[i];
    const bool isHisLane = (place.x > 0) == (trigger.Lane == RoadSide::Right);
    // A car crosses the road to park only if the player will take longer than this to arrive, s.
    constexpr float TimeToCross = 5;
    if (trigger.Parking == DirectionParking::Left && car.driver.TimeToPlayer() < TimeToCross)
      continue;
    if (trigger.Parking == DirectionParking::None || !isHisLane || !IsOpen(trigger)) continue;
    const ParkingPlace parking = NextPlace(i);
    constexpr float SteeringLength = 70;  // m that other cars need to steer around the stopped car
    const float before = parking.isInLane
                             ? parking.place.z - trigger.ClosedFrom() + SteeringLength
                             : std::max(car.route.ParkingDistance(), parking.Beginning(place.x));
    const float room = car.route.DistanceTo(parking.place.z) - before;
    if (Parked(i) >= trigger.Room || room < 0 || room > DecisionDistance) continue;
    ++Parked(i);
    return car.ParkAt(parking);
  }
}

std::vector<ParkingPlace> CarEnemyTriggers::TakeFirstPlaces(float from, float to) {
  std::vector<ParkingPlace> places;
  for (size_t i = 0; i < Triggers.size(); ++i) {
    const CarEnemyTrigger& trigger = Triggers[i];
    const bool isHere = trigger.At >= from && trigger.At <= to;
    if (!isHere || trigger.Parking == DirectionParking::None || Parked(i) > 0 || !IsOpen(trigger))
      continue;
    for (; Parked(i) < std::min(trigger.Waiting, trigger.Room); ++Parked(i))
      places.push_back(NextPlace(i));
  }
  return places;
}

std::vector<LaneShift> CarEnemyTriggers::Shifts() const {
  // Other cars return to their lane this many metres after they have passed the parked cars.
  constexpr float ReturnDistance = 15;
  std::vector<LaneShift> shifts;
  for (const CarEnemyTrigger& trigger : Triggers) {
    if (!IsOpen(trigger)) continue;
    if (trigger.Parking == DirectionParking::None)
      shifts.push_back({.from = trigger.At - trigger.Length,
                        .to = trigger.At,
                        .x = trigger.LaneShift,
                        .isBeside = true,
                        .height = trigger.Height});
    if (trigger.Parking == DirectionParking::Stay)
      shifts.push_back({.from = trigger.ClosedFrom(),
                        .to = trigger.At + ReturnDistance,
                        .x = trigger.Lane == RoadSide::Right ? -PassingLine : PassingLine});
  }
  return shifts;
}

bool CarEnemyTriggers::ClearsAway(const CarEnemy& car, float playerZ) const {
  // Removes cars from a stretch of road only while it is more than this many metres ahead of the
  // player.
  constexpr float FarAhead = 300;
  constexpr float ClearedBefore = 100;  // cars are removed from this far before the place, m
  constexpr float ClearedBehind = 50;   // cars are removed up to this far past the place, m
  if (!car.IsCruising() || std::abs(car.route.Line()) > LaneWidth) return false;
  const float z = car.CarPosition().z;
  return std::ranges::any_of(Triggers, [&](const CarEnemyTrigger& trigger) {
    return trigger.ClearsFarAhead && trigger.At > playerZ + FarAhead &&
           z > trigger.At - ClearedBefore && z < trigger.At + ClearedBehind && IsOpen(trigger);
  });
}

const SlipRoad* CarEnemyTriggers::TakeWayIn(float playerZ) {
  // A car starts on a slip road that is this far ahead of the player, m. The player then arrives
  // when the car joins the main road.
  constexpr float Nearest = 200, Farthest = 650;
  constexpr float FarthestStreet = 460;  // for side streets, used instead of `Farthest`, m
  for (const SlipRoad& slipRoad : SlipRoads) {
    const bool isStreet = slipRoad.line > 0;
    const float distance = slipRoad.overpass - playerZ;
    const bool isHere = distance > Nearest && distance < (isStreet ? FarthestStreet : Farthest);
    if (!slipRoad.joins || slipRoad.overpass <= _lastWayIn || !isHere) continue;
    // No car leaves a side street if the cars in the right lane drive toward the player.
    if (isStreet && _direction == Direction::Backward) continue;
    _lastWayIn = slipRoad.overpass;
    return &slipRoad;
  }
  return nullptr;
}

}  // namespace game
