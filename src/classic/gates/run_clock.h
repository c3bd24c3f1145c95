// The time left on levels with a clock, and the distance to the next gate. GameModeRallyGate or
// Knockouter resets both at the start of each run.
//
//   _clock.AddTime(5);      // a booster adds 5 s
#pragma once
#include <limits>

#include "engine/async/event.h"

namespace classic {

class RunClock {
 public:
  static constexpr float Unlimited = std::numeric_limits<float>::max();

  float Timer = Unlimited;      // time left, s
  float given = 0;              // time at the start and all time added since, s; 0 without a limit
  float distance_to_goal = 0;   // distance to the next gate, m
  float CHECKPOINT_LENGTH = 0;  // distance from one gate to the next, m
  int checkpoints_checked = 0;

  bool IsLimited() const { return Timer < Unlimited; }
  void Begin(float seconds, float toGate) {
    *this = {};
    Timer = seconds;
    if (IsLimited()) given = seconds;
    CHECKPOINT_LENGTH = distance_to_goal = toGate;
  }
  void AddTime(float seconds) {
    if (!IsLimited()) return;
    Timer += seconds;
    given += seconds;
    ++additions;
  }

  int additions = 0;  // how often time was added to the clock
};

}  // namespace classic
