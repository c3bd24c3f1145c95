// The clock of runs against time. It turns red and pulses when little is left.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class UIGameTimer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> timer;
  engine::Color normal, medium, low, added;

  /// Seconds. `alive`: it still counts.
  void SetTime(float time, bool alive);
  /// A gate has given some.
  void AddTime();

 private:
  double _lastAddTime = -100;
};

}  // namespace classic
