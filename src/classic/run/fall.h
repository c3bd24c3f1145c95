// The player has fallen. A run forgives as many falls as a race does; the next one ends it.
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
