#include "effects/moto_sound_initor.h"

#include "bike/car_control.h"
#include "bike/nitro_initor.h"
#include "bike/overtake_register.h"
#include "effects/car_sound.h"
#include "sound/feedback_service.h"
#include "sound/sound_effect_service.h"

namespace game {

void MotoSoundInitor::OnStart() {
  if (!Get<CarControl>()->IsPlayer()) return;
  if (const auto overtakes = Get<OvertakeRegister>())
    overtakes->Overtake.Add(this, &MotoSoundInitor::OnOvertakeRegister);
  if (const auto nearMisses = Get<NearMissRegistrar>())
    nearMisses->NearMissed.Add(this, &MotoSoundInitor::OnNearMiss);
  if (const auto nitro = Get<PlayerNitroInitor>())
    nitro->NitroEmpty.Add(this, &MotoSoundInitor::OnEmptyNitro);
  sound->Felt.Add(this, &MotoSoundInitor::OnHit);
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

void MotoSoundInitor::OnHit(float strength, float) {
  constexpr float Strong = 0.7f;
  if (strength > Strong)
    _feedback->StrongAccident();
  else
    _feedback->WeakAccident();
}

}  // namespace game
