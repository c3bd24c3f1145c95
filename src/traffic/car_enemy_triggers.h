// The lay-bys of a level's road. Drivers of small cars pull over there and park, one behind the
// other, until there is no room left.
#pragma once
#include "engine/scene/scene.h"
#include "world/road_plan.h"

namespace traffic {

class CarEnemy;

class CarEnemyTriggers : public engine::Component {
 public:
  std::vector<world::LayBy> Triggers;  // set by the template

  /// All are empty again: a new race begins.
  void Revert() { _parked.clear(); }
  /// Whoever comes along just now may pull over.
  void Meet(CarEnemy& car);
  /// A place at the head of an empty lay-by between these two z, for somebody who stands there
  /// already when the player comes; from now on it is taken.
  std::optional<engine::Vector3> TakeFirstPlace(float from, float to);

 private:
  int& Parked(size_t trigger);

  std::vector<int> _parked;  // cars in each
};

}  // namespace traffic
