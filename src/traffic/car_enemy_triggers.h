// Where drivers of small cars leave a level's road. In lay-bys they pull over and park, one behind
// the other, until there is no room left. Slip roads lead them away over a bridge.
#pragma once
#include "engine/scene/scene.h"
#include "road/road_plan.h"
#include "road/slip_road.h"
#include "traffic/traffic_car.h"

namespace game {

class CarEnemy;

class CarEnemyTriggers : public engine::Component {
 public:
  // Set by the template.
  std::vector<LayBy> Triggers;
  std::vector<SlipRoad> SlipRoads;

  /// For a level whose right lane runs this way.
  void Orient(Direction direction);
  /// Of those who may leave the road.
  Direction DriversDirection() const { return _direction; }
  /// All are empty again: a new race begins.
  void Revert();
  /// Whoever comes along just now may leave the road.
  void Meet(CarEnemy& car);
  /// A place at the head of an empty lay-by between these two z, for somebody who stands there
  /// already when the player comes; from now on it is taken.
  std::optional<engine::Vector3> TakeFirstPlace(float from, float to);

  /// The next way into the road that somebody should come down when the player is here; only once.
  const SlipRoad* TakeWayIn(float playerZ);

 private:
  int& Parked(size_t trigger);
  /// z of the next free place: they stand one behind the other.
  float NextPlace(size_t trigger);

  Direction _direction = Direction::Forward;
  std::vector<int> _parked;      // cars in each
  float _lastWayIn = -INFINITY;  // z
};

}  // namespace game
