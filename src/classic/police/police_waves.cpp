/*
 * Counts the metres ridden to step through a list of police waves and raises an event at each
 * turning point, which the applier turns into new police cars or the end of a chase. Distance is
 * measured from where the current wave began, not from the start of the run. The applier
 * subscribes to both events before it activates the waves, and activation itself raises no event.
 */
#include "classic/police/police_waves.h"

#include "bike/odometer.h"
#include "classic/missions/conditions_progress.h"
#include "classic/police/police_factory.h"
#include "classic/run/run.h"
#include "data/firebase_parameters.h"

namespace classic {

void PoliceWaves::Activate(engine::Ref<game::Odometr> odometr, std::vector<Wave> waves) {
  _odometr = odometr;
  _waves = std::move(waves);
  _currentWave = 0;
  _waveStartedDistance = Ridden();
  _isReleased = false;
}

float PoliceWaves::Ridden() const {
  return _odometr->Distance;
}

void PoliceWaves::OnUpdate() {
  if (!_odometr || _waves.empty()) return;
  const Wave& wave = CurrentWave();
  const float since = Ridden() - _waveStartedDistance;
  // With lenght 300 and safeZone 100, Relesed fires past 300 m and Changed past 400 m. This test
  // comes first, so an update that jumps past both marks at once skips Relesed.
  if (since > static_cast<float>(wave.lenght + wave.safeZone)) {
    _isReleased = false;
    _currentWave = std::min(_currentWave + 1, _waves.size() - 1);
    _waveStartedDistance = Ridden();
    Changed();
  } else if (!_isReleased && since > static_cast<float>(wave.lenght)) {
    _isReleased = true;
    Relesed();
  }
}

void PoliceWaveApplier::Constructor(PoliceFactory& police,
                                    game::legacy::FirebaseParameters& parameters, game::Race& race,
                                    Run& run, ConditionsProgress& conditions) {
  _police = &police;
  _parameters = &parameters;
  _race = &race;
  _run = &run;
  _conditions = &conditions;
}

void PoliceWaveApplier::Begin() {
  waves->Changed.Add(this, &PoliceWaveApplier::ApplyWave);
  waves->Relesed.Add(this, &PoliceWaveApplier::DeactivateOldPolice);
  waves->Activate(_race->player->Get<game::Odometr>(), _parameters->Endless.EndlessPoliceWaves);
}

void PoliceWaveApplier::End(GameResult) {
  waves->SetEnabled(false);
}

void PoliceWaveApplier::ApplyWave() {
  _run->PoliceLevel = PoliceLevelOf(waves->CurrentWave().mode);
  _police->CreatePoliceCars(waves->CurrentWave().carAmount).Forget();
}

void PoliceWaveApplier::DeactivateOldPolice() {
  // Without police in the run there is no chase to end, so no AwayChase is reported.
  if (_run->police.empty()) return;
  _police->ReleasePlayer();
  _conditions->MissionProcessEvent({MissionEventKind::AwayChase});
}

}  // namespace classic
