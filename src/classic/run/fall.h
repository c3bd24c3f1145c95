// Handles the player's falls. After the first falls, the player gets up and rides on. After one
// fall too many, the run ends. As many falls are allowed as in a race of the main game.
#pragma once
#include "crash/death.h"

namespace classic {

class Run;

class Fall final : public game::LevelStates::Death {
 public:
  using Death::Death;
  void Constructor(Run& run) { _run = &run; }

 protected:
  void GiveUp(int falls) override;

 private:
  Run* _run = nullptr;
};

}  // namespace classic
