#include "riders/damage_effect_view.h"

namespace game {

void DamageEffectView::Show() {
  _isShown = true;
  bigDamageStars->SetActive(_power == DamagePower::Hard);
  animator.SetBool("Stop", false);
  object.SetActive(true);
}

void DamageEffectView::Stop() {
  animator.SetBool("Stop", true);
}

void DamageEffectView::Deactivate() {
  _isShown = false;
  object.SetActive(false);
}

void DamageEffectView::OnLateUpdate() {
  transform.SetPose(
      {object.Parent()->transform.Position() + engine::Up * height, engine::NoRotation});
}

}  // namespace game
