// Handles a fall of the player. A run allows as many falls as a race. The next one ends it.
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
