// Shows the damage to engine and wheels. It appears for a moment after each damage or repair, and
// stays while a part is badly damaged.
#pragma once
#include <array>

#include "classic/bikes/car_damage.h"
#include "engine/animation/animation.h"
#include "engine/ui/ui.h"
#include "ui/element_motions.h"

namespace classic {

class CarDamageRenderer final : public engine::Component {
 public:
  // --- set by the template
  // Icons of the parts, in the order of BikePart.
  std::array<engine::Ref<engine::Rectangle>, 3> parts;
  std::array<engine::Color, 4> colors;  // colours for the damage stages from 1 to 4
  engine::Animation<"Repaired"> animator;
  engine::Ref<game::UIPositionLerp> panel;
  float away = -440;              // how far to the side the display moves when it hides, units
  float showTime = 3.5f;          // how long the display stays visible, s
  int alwaysShowDamageStage = 3;  // damage stage from which the display stays visible

  void Follow(CarDamage& damage);

 protected:
  void OnUpdate() override;

 private:
  void Damage(BikePart part, int stage);
  void Repaired();

  float _timeLeft = 0;           // time until the display hides again, s
  std::array<int, 3> _stages{};  // damage of each part, in the order of BikePart
};

}  // namespace classic
