#include "hud/health_bar.h"

#include "race/race.h"
#include "ui/bar_slider.h"
#include "ui/kit/style.h"

namespace game {

void HealthBar::OnStart() {
  animator.SetBool("Hidden", true);
  if (!_health && _race->player) SetHealth(_race->player->Get<Health>());
}

void HealthBar::SetHealth(engine::Ref<Health> health) {
  _health = health;
  health->Damaged.Add(this, &HealthBar::Hurt);
  health->Healed.Add(this, &HealthBar::Mended);
  Display(health->Value());
}

void HealthBar::Display(float value) {
  bar->fill = value;
  bar->color = value <= RedLevel ? Danger : value <= YellowLevel ? GoodStart : White;
}

/// Shows the new health after a repair. If the bar is still sinking after a hit, stops it at the
/// new health.
void HealthBar::Mended(float value) {
  slider->Display(value);
  Display(value);
  if (_left <= 0) animator.SetBool("Hidden", value > RedLevel);
}

void HealthBar::Hurt(float value) {
  constexpr float ShownTime = 4;  // how long players see the bar after a hit, s
  slider->Display(value);
  _left = ShownTime;
  animator.SetBool("Hidden", false);
  animator.Play("Hurt");
}

void HealthBar::OnUpdate() {
  if (_left <= 0) return;
  _left -= engine::Time::Delta();
  if (_left <= 0 && _health && _health->Value() > RedLevel) animator.SetBool("Hidden", true);
}

}  // namespace game
