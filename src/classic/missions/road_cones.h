// Cones at the right edge of the road, for whoever wants to knock some over.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/physics/physics.h"

namespace game {
class GameFactory;
class LevelDescriptionService;
class Race;
}  // namespace game

namespace classic {

class ConditionsProgress;

/// On each of them: tells the missions when the player hits it, once.
class CrashPropsObjectEventObserver : public engine::Component, public engine::TouchListener {
 public:
  void Constructor(ConditionsProgress& conditions, game::Race& race) {
    _conditions = &conditions;
    _race = &race;
  }
  void OnTriggerEnter(engine::Collider& other) override;

 private:
  ConditionsProgress* _conditions = nullptr;
  game::Race* _race = nullptr;
  bool _isCrash = false;
};

/// Rows of cones at the edge. What else stands on the road and can be smashed is counted with them.
class RoadCones : public engine::Component, public IRunPart {
 public:
  float first = 500, every = 700;  // m: where a row begins
  int inRow = 6;
  float step = 9;   // m
  float x = 3.55f;  // m: only whoever keeps to the very edge meets them

  void Constructor(game::Race& race, game::LevelDescriptionService& levels,
                   game::GameFactory& factory);
  void Begin() override { Put().Forget(); }

 private:
  engine::Task<> Put();
  /// Crates, barrels and swing gates: by the start they stand there.
  void CountTheOthers();

  game::Race* _race = nullptr;
  game::LevelDescriptionService* _levels = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
