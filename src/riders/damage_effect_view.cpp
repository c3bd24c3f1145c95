#include "riders/damage_effect_view.h"

namespace game {

void DamageEffectView::Show(float side) {
  _isShown = true;
  _side = side;
  _time = 0;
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
  constexpr float RiseTime = 0.5f;   // the stars need this long to rise above the head, s
  constexpr float HitAside = 0.35f;  // from the neck to the place that was hit, m
  _time += engine::Time::Delta();
  const engine::Vector3 hit{_side * HitAside, 0, 0};
  const float risen = engine::SmoothStep(0, 1, _time / RiseTime);
  transform.SetPose(
      {object.Parent()->transform.Position() + engine::Lerp(hit, engine::Up * height, risen),
       engine::NoRotation});
}

}  // namespace game
