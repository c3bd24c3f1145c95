// Places where small cars leave a level's road or stop on it. In parking areas they park one behind
// the other until the area is full. Slip roads lead cars away over a bridge.
#pragma once
#include "engine/scene/scene.h"
#include "road/road_plan.h"
#include "road/slip_road.h"
#include "traffic/lane_shift.h"
#include "traffic/traffic_car.h"

namespace game {

class CarEnemy;
struct ParkingPlace;
struct ScriptableAccident;

class CarEnemyTriggers : public engine::Component {
 public:
  // Set by the template that builds this object.
  std::vector<CarEnemyTrigger> Triggers;
  std::vector<SlipRoad> SlipRoads;

  /// Adapts the parking areas and slip roads to this level. Some levels do not use all of them, and
  /// on some the cars in the right lane drive toward the player.
  void Orient(const ScriptableAccident& level);
  /// Returns the direction of the cars that may leave the road.
  Direction DriversDirection() const { return _direction; }
  /// Marks all parking areas as empty, for a new race or a new lap.
  void Revert();
  /// Lets this car park or take a slip road if the car is close enough to one.
  void LetLeaveRoad(CarEnemy& car);
  /// Returns places for cars that are already parked when the player arrives, and marks them as
  /// taken. Only uses empty parking areas with a z between `from` and `to`.
  std::vector<ParkingPlace> TakeFirstPlaces(float from, float to);
  /// Returns the stretches where cars leave their lane: to pass parked cars, to move aside, or
  /// to drive up a ramp.
  std::vector<LaneShift> Shifts() const;
  /// True if the car is on a stretch that must be empty before the player arrives.
  bool ClearsAway(const CarEnemy& car, float playerZ) const;

  /// Returns the slip road where the next car should join ahead of the player, or null. Returns
  /// each slip road only once.
  const SlipRoad* TakeWayIn(float playerZ);

 private:
  bool IsOpen(const CarEnemyTrigger& trigger) const { return trigger.IsFor(_traffic, _lines); }
  int& Parked(size_t trigger);
  /// Returns the next free place in a parking area. Cars stand one behind the other.
  ParkingPlace NextPlace(size_t trigger);

  Direction _direction = Direction::Forward;
  TrafficType _traffic = TrafficType::Forward;
  LineCount _lines = LineCount::Two;
  std::vector<int> _parked;      // number of cars in each parking area
  float _lastWayIn = -INFINITY;  // z of the last slip road that TakeWayIn has returned
};

}  // namespace game
