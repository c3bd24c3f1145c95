// Makes a car change lanes now and then, as the level's rules say. The driver blinks, checks for
// other vehicles and moves to the other lane of the same direction. On two-way roads cars stay in
// their lane, because each direction has only one lane.
#pragma once
#include "data/traffic_settings.h"
#include "engine/async/routine.h"
#include "engine/physics/physics.h"

namespace game {

class CarEnemy;

class CarLineSwitcher : public engine::Component {
 public:
  engine::Ref<CarEnemy> car;  // set by the template

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  void StartSwitch(std::vector<SwitchLineRule> rules);
  /// Prevents further lane changes. A lane change that has begun is completed.
  void StopSwitch();
  /// Returns the seconds until the next lane change, or 0 if no change is planned.
  float TimeToNextRule() const;
  /// Returns the number of lane changes so far.
  int Switches() const { return _switches; }

 private:
  engine::Routine SwitchLines(std::vector<SwitchLineRule> rules);
  bool IsLineBusy(float x) const;

  engine::Physics* _physics = nullptr;
  engine::Routine _switching;
  double _nextRule = 0;  // game time of the next lane change
  int _switches = 0;
};

}  // namespace game
