// Places cones at the right edge of the road. Some missions ask the player to knock things over.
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

/// Reports to the missions when the player hits this object. Only the first hit counts.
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

/// Places rows of cones. Also counts hits on other objects that can be smashed.
class RoadCones : public engine::Component, public IRunPart {
 public:
  float first = 500;  // distance from the start to the first row of cones, m
  float every = 700;  // distance from one row to the next, m
  int inRow = 6;
  float step = 9;   // distance between two cones of a row, m
  float x = 3.55f;  // x of the cones, m; only a player at the road's edge hits them

  void Constructor(game::Race& race, game::LevelDescriptionService& levels,
                   game::GameFactory& factory);
  void Begin() override { Put().Forget(); }

 private:
  engine::Task<> Put();
  /// Makes hits on crates, barrels and swing gates count like hits on cones. Call this at the
  /// start, when these things exist.
  void CountTheOthers();

  game::Race* _race = nullptr;
  game::LevelDescriptionService* _levels = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
