// Shows the patients on board in runs against the clock. Patients who are alive at the finish are
// rescued. Rescued patients increase the reward for the distance.
#pragma once

#include "classic/rescue/patient.h"
#include "classic/run/i_run_part.h"
#include "engine/async/event.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class Race;
}

namespace classic {

class Run;

class PatientRenderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Text> health;

  void Show(const Patient& patient);
  void SetAsRescued();
};

/// Shows the patients one by one after the run, and which of them were rescued.
class ConsistentPatientListRenderer final : public engine::Component {
 public:
  // --- set by the template
  std::vector<engine::Ref<PatientRenderer>> patientsRenderers;  // one per patient; hidden at first
  float delay = 0.2f;  // time until the next patient appears, s

  bool WinMode = false;  // true if patients who are alive count as rescued
  std::vector<Patient> patients;

  engine::Event<> PatientShowed;
  void Begin() {
    if (IsActive()) Show();  // the list is not active if there are no patients
  }

 protected:
  void OnCreated() override;

 private:
  engine::Routine Show();
};

class InGamePatientListRenderer final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  std::vector<engine::Ref<PatientRenderer>> patientsRenderers;  // one display for each patient
  // With 4, a hit that costs the bike 10% of its health costs each patient 40%.
  float knocksHurt = 4;
  void (*drawBench)(engine::SceneObject&) = nullptr;  // draws the bench below the patients

  void Constructor(game::Race& race, Run& run);

  const std::vector<Patient>& Patients() const { return _patients; }

  void Begin() override;
  void End(GameResult result) override;

 private:
  void Hurt(float health);
  void ShowPatients();

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  std::vector<Patient> _patients;
  float _bikeHealth = 1;
};

}  // namespace classic
