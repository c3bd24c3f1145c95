// A bar for the level of an upgrade. It moves to its new length, and the gain of the next upgrade
// glows behind it.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class SpectsBar final : public engine::Component {
 public:
  // --- set by the template; the two bars lie on top of each other
  engine::Ref<engine::Dashes> mainBar, preview;

  /// Shows the level of an upgrade. `value` is the filled share of the bar. `progress` is the share
  /// that the next upgrade would add. `steps` is the number of dashes in the bar.
  void Display(float value, float progress, int steps);

 protected:
  void OnUpdate() override;

 private:
  float _value = 0, _progress = 0;
};

}  // namespace classic
