#include "effects/moto_sound_initor.h"

#include "bike/car_control.h"
#include "bike/nitro_initor.h"
#include "bike/overtake_register.h"
#include "race/race.h"
#include "rivals/player_fighting_behaviour.h"
#include "sound/feedback_service.h"
#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"

namespace game {

void MotoSoundInitor::OnStart() {
  if (!control->IsPlayer()) return;
  nearMisses->NearMissed.Add(this, &MotoSoundInitor::OnNearMiss);
  nitroInitor->NitroEmpty.Add(this, &MotoSoundInitor::OnEmptyNitro);
  control->nitro->PickableItemGeted.Add(this, &MotoSoundInitor::OnNitroTaken);
  if (fighting) {
    fighting->Attacked.Add(this, &MotoSoundInitor::OnBlow);
    fighting->Defended.Add(this, &MotoSoundInitor::OnRivalsBlow);
  }
  sound->Felt.Add(this, &MotoSoundInitor::OnHit);
  _race->Ended.Add(this, &MotoSoundInitor::OnGate);
}

void MotoSoundInitor::OnGate() {
  if (_race->result != RaceResult::Lost) return sound->OnGate();
  const bool hasLeft = engine::Time::Scale() == 0;  // the player left the race during a pause
  if (!hasLeft) sound->OnLost();
}

void MotoSoundInitor::OnNearMiss() {
  _feedback->NearMiss();
}

/// Plays a sound if the player taps for nitro but has too little. Levels without nitro have no such
/// sound, and quick taps do not repeat it.
void MotoSoundInitor::OnEmptyNitro() {
  constexpr float Pause = 0.8f;  // for this many seconds after a tap, further taps make no sound
  if (!control->nitro->CanUseNitro || control->nitro->IsEnoughCount()) return;
  const bool isNervous = engine::Time::Now() - _lastEmptyNitro < Pause;
  _lastEmptyNitro = engine::Time::Now();
  if (!isNervous) _soundEffect->EmptyNitro();
}

/// Plays the sound of a blow by the player. A punch sounds higher than a kick.
void MotoSoundInitor::OnBlow(AttackTypeId typeId) {
  sound->Blow(typeId == AttackTypeId::Punch ? 1.4f : 1.1f);
}

void MotoSoundInitor::OnRivalsBlow(bool hasHit) {
  if (!hasHit) return sound->Miss();
  sound->Blow(1.25f);
  _feedback->WeakAccident();
}

void MotoSoundInitor::OnHit(float strength, float seconds) {
  _vibration->ContinuousHaptic(strength, seconds);
}

}  // namespace game
