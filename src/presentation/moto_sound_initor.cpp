/*
 * Passes events of the player's bike on to the feedback service. OnStart does the wiring and
 * leaves the bikes of rivals out, so their hits and overtakes give no feedback here.
 */
#include "presentation/moto_sound_initor.h"

#include "bike/car_control.h"
#include "bike/overtake_register.h"
#include "presentation/car_sound.h"
#include "presentation/feedback_service.h"

namespace presentation {

void MotoSoundInitor::OnStart() {
  if (!Get<bike::CarControl>()->IsPlayer()) return;
  // Either component may be missing. Its event is then not passed on.
  if (const auto overtakes = Get<bike::OvertakeRegister>())
    overtakes->Overtake.Add(this, &MotoSoundInitor::OnOvertakeRegister);
  if (const auto nearMisses = Get<bike::NearMissRegistrar>())
    nearMisses->NearMissed.Add(this, &MotoSoundInitor::OnNearMiss);
  sound->Felt.Add(this, &MotoSoundInitor::OnHit);
}

void MotoSoundInitor::OnOvertakeRegister() {
  _feedback->Overtaking();
}

void MotoSoundInitor::OnNearMiss() {
  _feedback->NearMiss();
}

void MotoSoundInitor::OnHit(float strength, float) {
  constexpr float Strong = 0.7f;
  // Exactly 0.7 still counts as weak.
  if (strength > Strong)
    _feedback->StrongAccident();
  else
    _feedback->WeakAccident();
}

}  // namespace presentation
