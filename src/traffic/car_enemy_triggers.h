// Where drivers of small cars leave a level's road, or stop on it. In boxes they pull over and
// park, one behind the other, until there is no room left. Slip roads lead them away over a bridge.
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
  // Set by the template.
  std::vector<CarEnemyTrigger> Triggers;
  std::vector<SlipRoad> SlipRoads;

  /// For a level: its right lane may run the other way, and some boxes are not for it.
  void Orient(const ScriptableAccident& level);
  /// Of those who may leave the road.
  Direction DriversDirection() const { return _direction; }
  /// All are empty again: a new race begins.
  void Revert();
  /// Whoever comes along just now may leave the road.
  void Meet(CarEnemy& car);
  /// Places at the head of empty boxes between these two z, for those who stand there already when
  /// the player comes; from now on they are taken.
  std::vector<ParkingPlace> TakeFirstPlaces(float from, float to);
  /// Where boxes lead everybody aside, or up, or past somebody who stops in his lane.
  std::vector<LaneShift> Shifts() const;
  /// He drives where the player, still far away, shall find nobody.
  bool ClearsAway(const CarEnemy& car, float playerZ) const;

  /// The next way into the road that somebody should come down when the player is here; only once.
  const SlipRoad* TakeWayIn(float playerZ);

 private:
  bool IsOpen(const CarEnemyTrigger& trigger) const { return trigger.IsFor(_traffic, _lines); }
  int& Parked(size_t trigger);
  /// They stand one behind the other.
  ParkingPlace NextPlace(size_t trigger);

  Direction _direction = Direction::Forward;
  TrafficType _traffic = TrafficType::Forward;
  LineCount _lines = LineCount::Two;
  std::vector<int> _parked;      // cars in each
  float _lastWayIn = -INFINITY;  // z
};

}  // namespace game
