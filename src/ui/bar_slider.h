// A bar that shows how much of something is left.
#pragma once
#include <array>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// Sinks to its value and leaves a trail where it was. It shows thirteenths.
class BarSlider : public engine::Component {
 public:
  // --- set by the template
  std::array<engine::Color, 3> colors;  // full, half, nearly empty
  engine::Ref<engine::Rectangle> HP_fill, dmgHP_fill;
  engine::Animation<"HpBar_Dmg"> animation;  // optional

  /// 0 to 1.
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
