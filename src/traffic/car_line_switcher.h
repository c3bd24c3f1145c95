// A driver who changes lanes now and then, as the level's rules say: he blinks for a while, looks
// over his shoulder, and moves over to the other lane of his half of the road. On a two-way road
// nobody does: there each way has but one lane.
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
  /// Keeps to its lane from now on; a move that has begun goes on.
  void StopSwitch();
  /// s until he next means to change lanes; 0 if he does not.
  float TimeToNextRule() const;
  /// How often he has changed them.
  int Switches() const { return _switches; }

 private:
  engine::Routine SwitchLines(std::vector<SwitchLineRule> rules);
  bool IsLineBusy(float x) const;

  engine::Physics* _physics = nullptr;
  engine::Routine _switching;
  double _nextRule = 0;  // game time
  int _switches = 0;
};

}  // namespace game
