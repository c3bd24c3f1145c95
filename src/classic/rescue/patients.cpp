/*
 * Tracks and draws the health of the patients during a run, and shows them one by one afterwards.
 * `Begin` creates the patients and listens to the bike's health; a hit then goes through `Hurt` to
 * the patients and refreshes their displays. `End` adds the survivors to the run after a win.
 * `Constructor` must come before `Begin`, which uses the race.
 */
#include "classic/rescue/patients.h"

#include "bike/health.h"
#include "classic/run/run.h"
#include "ui/kit/icons.h"
#include "ui/kit/style.h"

namespace classic {

// --- one patient

void PatientRenderer::Show(const Patient& patient) {
  health->text = std::to_string(patient.Health()) + "%";
  const float share = static_cast<float>(patient.Health()) / 100;
  // Both halves meet at GoodStart for 50%. 75% is halfway between GoodStart and White, 25% halfway
  // between Danger and GoodStart.
  const auto color = share > 0.5f ? engine::Lerp(game::GoodStart, game::White, 2 * share - 1)
                                  : engine::Lerp(game::Danger, game::GoodStart, 2 * share);
  icon->color = health->color = color;
}

void PatientRenderer::SetAsRescued() {
  icon->sprite = game::Icon::Check;
  icon->color = health->color = game::Accent;
}

// --- after the run

void ConsistentPatientListRenderer::OnCreated() {
  for (const auto& renderer : patientsRenderers) renderer->object.SetActive(false);
}

engine::Routine ConsistentPatientListRenderer::Show() {
  for (size_t i = 0; i < std::min(patients.size(), patientsRenderers.size()); ++i) {
    PatientRenderer& renderer = *patientsRenderers[i];
    renderer.object.SetActive(true);
    renderer.Show(patients[i]);
    // Must follow `Show`, which would otherwise replace the rescue colour.
    if (WinMode && patients[i].IsAlive()) renderer.SetAsRescued();
    PatientShowed();
    co_await engine::RealSeconds(delay);
  }
}

// --- all patients during a run

void InGamePatientListRenderer::Constructor(game::Race& race, Run& run) {
  _race = &race;
  _run = &run;
}

void InGamePatientListRenderer::Begin() {
  _patients.resize(patientsRenderers.size());
  const auto leaning = _race->player->Find("RotationPoint/Model");
  (leaning ? leaning : _race->player)->Child("Patients", drawBench);
  const auto health = _race->player->Get<game::Health>();
  health->Damaged.Add(this, &InGamePatientListRenderer::Hurt);
  // Without this, the next hit would be measured from the health before the healing.
  health->Healed.Add(this, [this](float left) { _bikeHealth = left; });
  ShowPatients();
}

void InGamePatientListRenderer::Hurt(float health) {
  // A fall from 1.0 to 0.9 with `knocksHurt` at 4 gives 80, which `Patient::Damage` halves to 40.
  // A rise counts as 0, because `Damage` throws for negative values.
  const float lost = std::max(0.f, std::exchange(_bikeHealth, health) - health);
  for (Patient& patient : _patients) patient.Damage(static_cast<int>(200 * lost * knocksHurt));
  ShowPatients();
}

void InGamePatientListRenderer::ShowPatients() {
  for (size_t i = 0; i < _patients.size(); ++i) patientsRenderers[i]->Show(_patients[i]);
}

void InGamePatientListRenderer::End(GameResult result) {
  if (result != GameResult::Win) return;
  for (size_t i = 0; i < _patients.size(); ++i) {
    if (!_patients[i].IsAlive()) continue;
    patientsRenderers[i]->SetAsRescued();
    ++_run->rescued;
  }
}

}  // namespace classic
