// The time that is left for a run, on levels that have a clock; and the way to the next gate. Each
// run begins it anew: whoever puts up the gates does it (GameModeRallyGate, Knockouter).
//
//   _clock.AddTime(5);      // a booster
#pragma once
#include <limits>

#include "engine/async/event.h"

namespace classic {

class RunClock {
 public:
  static constexpr float Unlimited = std::numeric_limits<float>::max();

  float Timer = Unlimited;      // s
  float distance_to_goal = 0;   // m to the next gate
  float CHECKPOINT_LENGTH = 0;  // m from one gate to the next
  int checkpoints_checked = 0;

  bool IsLimited() const { return Timer < Unlimited; }
  void Begin(float seconds, float toGate) {
    *this = {};
    Timer = seconds;
    CHECKPOINT_LENGTH = distance_to_goal = toGate;
  }
  void AddTime(float seconds) {
    if (!IsLimited()) return;
    Timer += seconds;
    ++additions;
  }

  int additions = 0;  // for whoever shows them
};

}  // namespace classic
