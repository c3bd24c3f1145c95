// A bar that shows how much is left of something, such as the health.
#pragma once
#include <array>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// Sinks smoothly to a lower value, and shows the lost part for a moment. The bar has 13 steps.
class BarSlider : public engine::Component {
 public:
  // --- set by the template
  std::array<engine::Color, 3> colors;  // colours for a full, a half full and a nearly empty bar
  engine::Ref<engine::Rectangle> HP_fill, dmgHP_fill;
  engine::Animation<"HpBar_Dmg"> animation;  // optional

  /// Moves the bar to `value`, from 0 to 1.
  void Display(float value);

 protected:
  void OnEnabled() override;
  void OnDisabled() override { _sinking.Stop(); }

 private:
  void Begin();
  engine::Routine Sink();

  float _newValue = 1;
  engine::Routine _sinking;
};

}  // namespace game
