#include "effects/moto_sound_initor.h"

#include "bike/car_control.h"
#include "bike/nitro_initor.h"
#include "bike/overtake_register.h"
#include "race/race.h"
#include "riders/player_fighting_behaviour.h"
#include "sound/feedback_service.h"
#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"

namespace game {

void MotoSoundInitor::OnStart() {
  if (!Get<CarControl>()->IsPlayer()) return;
  if (const auto overtakes = Get<OvertakeRegister>())
    overtakes->Overtake.Add(this, &MotoSoundInitor::OnOvertakeRegister);
  if (const auto nearMisses = Get<NearMissRegistrar>())
    nearMisses->NearMissed.Add(this, &MotoSoundInitor::OnNearMiss);
  if (const auto nitro = Get<PlayerNitroInitor>())
    nitro->NitroEmpty.Add(this, &MotoSoundInitor::OnEmptyNitro);
  Get<Nitro>()->PickableItemGeted.Add(this, &MotoSoundInitor::OnNitroTaken);
  if (const auto fighting = Get<PlayerFightingBehaviour>()) {
    fighting->Attacked.Add(this, &MotoSoundInitor::OnBlow);
    fighting->Defended.Add(this, &MotoSoundInitor::OnRivalsBlow);
  }
  sound->Felt.Add(this, &MotoSoundInitor::OnHit);
  _race->CoinTaken.Add(this, &MotoSoundInitor::OnCoin);
  _race->Ended.Add(this, &MotoSoundInitor::OnGate);
}

void MotoSoundInitor::OnGate() {
  if (_race->result != RaceResult::Lost) sound->OnGate();
}

void MotoSoundInitor::OnOvertakeRegister() {
  _feedback->Overtaking();
}

void MotoSoundInitor::OnNearMiss() {
  _feedback->NearMiss();
}

/// Where there is no nitro yet, two taps mean nothing; and a nervous thumb hears it once.
void MotoSoundInitor::OnEmptyNitro() {
  constexpr float Pause = 0.8f;  // s
  const auto control = Get<CarControl>();
  if (!control->nitro->CanUseNitro || control->nitro->IsEnoughCount()) return;
  const bool isNervous = engine::Time::Now() - _lastEmptyNitro < Pause;
  _lastEmptyNitro = engine::Time::Now();
  if (!isNervous) _soundEffect->EmptyNitro();
}

/// A fist sounds higher than a boot.
void MotoSoundInitor::OnBlow(AttackTypeId typeId) {
  sound->Blow(typeId == AttackTypeId::Punch ? 1.4f : 1.1f);
}

void MotoSoundInitor::OnRivalsBlow(bool hasHit) {
  if (!hasHit) return _soundEffect->Whoosh();
  sound->Blow(1.25f);
  _feedback->WeakAccident();
}

void MotoSoundInitor::OnHit(float strength, float seconds) {
  _vibration->ContinuousHaptic(strength, seconds);
}

}  // namespace game
