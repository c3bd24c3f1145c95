#include "hud/health_bar.h"

#include "bike/moto_death.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "race/race.h"
#include "ui/bar_slider.h"
#include "ui/kit/style.h"

namespace game {

void HealthBar::OnStart() {
  animator.SetBool("Hidden", true);
  if (!_race->player) return;
  SetHealth(_race->player->Get<Health>());
  _race->player->Get<MotoDeath>()->Alive.Add(this, &HealthBar::Revived);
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
  if (_left <= 0) HideUnlessItWarns();
}

void HealthBar::Hurt(float value) {
  constexpr float ShownTime = 4;  // how long players see the bar after a hit, s
  slider->Display(value);
  _left = ShownTime;
  animator.SetBool("Hidden", false);
  animator.Play("Hurt");
}

/// Turns the lost part of the bar red when the player has no free revive left.
void HealthBar::Revived() {
  const int falls = _race->player->Get<MotoDeath>()->DeathCount();
  if (falls < _staticData->Balance().Gameplay.FastReviveCount) return;
  _isLastLife = true;
  lost->empty = Danger;
  HideUnlessItWarns();
}

void HealthBar::OnUpdate() {
  if (_left <= 0) return;
  _left -= engine::Time::Delta();
  if (_left <= 0) HideUnlessItWarns();
}

void HealthBar::HideUnlessItWarns() {
  animator.SetBool("Hidden", !_isLastLife && _health->Value() > RedLevel);
}

}  // namespace game
