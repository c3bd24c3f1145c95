// The clock in runs against time. It turns red and pulses when little time is left.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class UIGameTimer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> timer;
  engine::Color normal, medium, low, added;

  /// Shows the time left, in seconds. `alive` is true while the clock runs.
  void SetTime(float time, bool alive);
  /// Plays the effect for time added by a gate.
  void AddTime();

 private:
  double _lastAddTime = -100;
};

}  // namespace classic
