#include "rivals/fighting_target.h"

#include "bike/car_steer.h"
#include "bike/moto_death.h"
#include "data/static_data_service.h"
#include "riders/damage_effect_view.h"
#include "riders/fight_animation.h"
#include "riders/fighting_hits_viewer.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_fighting_behaviour.h"

namespace game {

using engine::Vector3;

/// Counts a rival who falls while out of control because of the player. A deadly blow has already
/// counted when it landed, see ShowStars.
void FightingTarget::OnStart() {
  death->Died.Add(this, [this] {
    if (_contusionLeft > 0 && !behaviour->IsFalling()) KnockedOut();
  });
}

bool FightingTarget::CanBeStruck() const {
  return IsAlive() && !behaviour->IsFalling();
}

void FightingTarget::ApplySideKick(AttackTypeId typeId, FightSide side) {
  const auto& reaction = _staticData->Balance().Gameplay.Fighting.SideKick.ReactionOn(typeId);
  const float toAttacker = -static_cast<float>(side);
  animation->Damage(toAttacker);
  if (typeId != AttackTypeId::Push) fighting->LastReceivedAttack = typeId;
  control->body->AddForce(
      {reaction.SideForce * static_cast<float>(side), 0, IsAlive() ? -reaction.BackForce : 0});
  ShowStars(reaction.Effect, toAttacker);
  _wobblingAmplitude = reaction.WobblingAmplitude;
  _wobblingFrequency = reaction.WobblingFrequency;
  _wobblingIncreasing = reaction.WobblingIncreasing;
  _contusionLeft = reaction.KnockoutTime;
  const bool isDeadly = reaction.KickResult == balance::KickResult::Kill;
  hits->Init(isDeadly ? HitAction::Dead : HitAction::Hit);
  if (isDeadly) {
    behaviour->Kill(reaction.KnockoutTime, reaction.KnockoutStartDistance);
  } else {
    behaviour->Dizzing(reaction.KnockoutTime, reaction.KnockoutStartDistance,
                       reaction.KnockoutLaggingSpeed);
  }
}

/// Shows stars where the rival was hit. While there are big stars, small ones do not replace them.
void FightingTarget::ShowStars(balance::DamagePower power, float side) {
  const auto rider = spawner->Personage();
  if (!rider || !rider->DamageEffect) return;
  DamageEffectView& stars = *rider->DamageEffect;
  if (_contusionLeft > 0 && stars.IsActive() && stars.IsHard()) return;
  stars.SetPower(power);
  stars.Show(side);
  if (stars.IsHard()) KnockedOut();
}

void FightingTarget::ApplyBackKick(Vector3 impulse) {
  if (std::abs(impulse.z) <= _staticData->Balance().Gameplay.Fighting.BackKick.Threshold) return;
  // A rammed rival is out of control, so this fall counts as the player's. After the fall, the
  // rival does not sway any more.
  _contusionLeft = std::max(_contusionLeft, engine::Time::RealDelta());
  death->TryDieFromKick(engine::Zero);
  _contusionLeft = 0;
  RegainControl();
}

void FightingTarget::OnUpdate() {
  const bool wasDizzy = _contusionLeft > 0;
  _contusionLeft -= engine::Time::Delta();
  if (_contusionLeft > 0)
    LoseControl();
  else if (wasDizzy)
    RegainControl();
}

void FightingTarget::LoseControl() {
  control->steer->Weave(*this, _wobblingAmplitude, _wobblingFrequency);
  _wobblingAmplitude += _wobblingIncreasing * engine::Time::Delta();
  const auto rider = spawner->Personage();
  if (rider && rider->DamageEffect && !rider->DamageEffect->IsActive()) rider->DamageEffect->Show();
  fighting->SetEnabled(false);
}

void FightingTarget::RegainControl() {
  control->steer->Weave(*this, 0, 0);
  const auto rider = spawner->Personage();
  if (rider && rider->DamageEffect && rider->DamageEffect->IsActive()) rider->DamageEffect->Stop();
  fighting->SetEnabled(true);
}

}  // namespace game
