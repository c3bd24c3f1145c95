// Shows the health of the player's bike. Appears when the bike is hit, and hides some seconds
// later. If the bike has little health left, the bar stays visible.
#pragma once
#include "bike/health.h"
#include "engine/animation/animation.h"
#include "engine/ui/ui.h"

namespace game {

class BarSlider;
class Race;

class HealthBar : public engine::Component {
 public:
  static constexpr float YellowLevel = 0.6f, RedLevel = 0.3f;

  // --- set by the template
  engine::Ref<engine::Dashes> bar;
  engine::Ref<BarSlider> slider;  // moves down slowly, to show how much was lost
  engine::Animation<"Hidden", "Hurt"> animator;

  void Constructor(Race& race) { _race = &race; }
  void SetHealth(engine::Ref<Health> health);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Display(float value);
  void Mended(float value);
  void Hurt(float value);

  Race* _race = nullptr;
  engine::Ref<Health> _health;
  float _left = 0;  // s until the bar hides
};

}  // namespace game
