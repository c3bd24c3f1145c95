// Runs the active booster during a run. Clears effects of the last run at the start.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameService;
}

namespace classic {

class BoosterManager;
class Run;

class BoosterRun final : public engine::Component, public IRunPart {
 public:
  void Constructor(BoosterManager& boosters, Run& run, game::GameService& game) {
    _boosters = &boosters;
    _run = &run;
    _game = &game;
  }

  void Begin() override;

 protected:
  void OnPhysicsStep() override;

 private:
  BoosterManager* _boosters = nullptr;
  Run* _run = nullptr;
  game::GameService* _game = nullptr;
};

}  // namespace classic
