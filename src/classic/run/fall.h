// Handles falls of the player. A run allows as many falls as a race. After one more fall, it ends.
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
