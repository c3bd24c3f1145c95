// Shows the health of the player's bike. Appears after a hit and hides some seconds later. Stays if
// the bike has little health left, or if the next fall ends the race.
#pragma once
#include "bike/health.h"
#include "engine/animation/animation.h"
#include "engine/ui/ui.h"

namespace game {

class BarSlider;
class Race;
class StaticDataService;

class HealthBar : public engine::Component {
 public:
  static constexpr float YellowLevel = 0.6f, RedLevel = 0.3f;

  // --- set by the template
  engine::Ref<engine::Dashes> bar, lost;
  // Sinks slowly after a hit, so that players see how much they lost.
  engine::Ref<BarSlider> slider;
  engine::Animation<"Hidden", "Hurt"> animator;

  void Constructor(Race& race, StaticDataService& staticData) {
    _race = &race;
    _staticData = &staticData;
  }
  void SetHealth(engine::Ref<Health> health);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Display(float value);
  void Mended(float value);
  void Hurt(float value);
  void Revived();
  void HideUnlessItWarns();

  Race* _race = nullptr;
  StaticDataService* _staticData = nullptr;
  engine::Ref<Health> _health;
  float _left = 0;  // time until the bar hides, s
  bool _isLastLife = false;
};

}  // namespace game
