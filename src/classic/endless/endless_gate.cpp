/*
 * Runs one gate from set-up to payout. `Begin` stores the gate's number, from which the two modulo
 * tests derive what the gate offers, and `OnUpdate` waits for the player's z to reach the gate.
 * `Pass` then clears `_isActive`, the flag that also ends the blinking sign and that `IsAhead`
 * reports.
 */
#include "classic/endless/endless_gate.h"

#include <fmt/format.h>

#include "bike/moto_death.h"
#include "classic/bikes/car_damage.h"
#include "classic/gates/run_clock.h"
#include "classic/pickups/coin_counter.h"
#include "classic/run/run.h"
#include "data/firebase_parameters.h"
#include "sound/ui_sound.h"
#include "sound/vibration_service.h"

namespace classic {

void EndlessGate::Constructor(game::legacy::FirebaseParameters& parameters, game::Race& race,
                              Run& run, RunClock& clock, CoinCounter& gems,
                              game::VibrationService& vibration, game::legacy::UISound& sound) {
  _parameters = &parameters;
  _race = &race;
  _run = &run;
  _clock = &clock;
  _gems = &gems;
  _vibration = &vibration;
  _sound = &sound;
}

bool EndlessGate::IsGemsGate() const {
  // Numbers count from 0, so with an index of 2 the gates 1, 3 and 5 match. The index is a divisor
  // and must not be 0.
  return (_gateId + 1) % _parameters->EndlessGemsGateIndex == 0;
}

bool EndlessGate::IsRepairGate() const {
  constexpr int RepairGateInterval = 5;
  return (_gateId + 1) % RepairGateInterval == 0;
}

engine::Routine EndlessGate::CheckpointBonusAnimate() {
  for (size_t shown = 0; _isActive; shown = 1 - shown) {
    repairSign->sprite = repairSprites[shown];
    co_await engine::Seconds(0.33);
  }
}

void EndlessGate::Begin(int gateId, int percent) {
  _gateId = gateId;
  _percent = percent;
  timer->text = fmt::format("+{}", static_cast<int>(_parameters->EndlessTimeAdditionOnGate));
  timeLook->SetActive(!IsGemsGate());
  gemsLook->SetActive(IsGemsGate());
  // Set before the animation starts, because its loop runs only while this is true.
  _isActive = true;
  repairSign->object.SetActive(IsRepairGate());
  if (IsRepairGate()) CheckpointBonusAnimate();
}

void EndlessGate::OnUpdate() {
  if (!_isActive || _run->IsOver() || !_race->player) return;
  const int bonus = IsGemsGate() ? _gems->Bonus(_percent) : 0;
  multiple->text = bonus > 0 ? fmt::format("+{}", bonus) : "";
  // A dead player does not pass. The gate stays active meanwhile.
  if (_race->player->transform.Position().z >= transform.Position().z &&
      !_race->player->Get<game::MotoDeath>()->IsDied())
    Pass();
}

void EndlessGate::Pass() {
  // Cleared first, so that later updates return early and the reward is paid once.
  _isActive = false;
  ++_clock->checkpoints_checked;
  _vibration->Heavy();
  _sound->GetReward();
  _clock->AddTime(_parameters->EndlessTimeAdditionOnGate);
  if (IsGemsGate()) _gems->Multiply(_percent);
  const auto damage = _run->object ? _run->object->GetInChildren<CarDamage>() : nullptr;
  if (IsRepairGate() && damage) damage->Repair();
}

}  // namespace classic
