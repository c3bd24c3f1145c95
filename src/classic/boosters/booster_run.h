// Lets the player's booster work during a run. At the start of a run, removes the effects of an
// earlier booster.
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
