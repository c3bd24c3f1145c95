// Sends police bikes in waves on the endless road. Each wave chases the player for some distance.
// Then there is a pause. The last wave in the list repeats.
#pragma once
#include <vector>

#include "classic/run/i_run_part.h"
#include "data/json_firebase_parameter.h"
#include "engine/async/event.h"
#include "engine/scene/scene.h"

namespace game {
class Odometr;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class ConditionsProgress;
class PoliceFactory;
class Run;

/// Decides when each wave of police bikes starts and ends.
class PoliceWaves : public engine::Component {
 public:
  using Wave = game::legacy::PoliceWave;

  engine::Event<> Changed, Relesed;

  void Activate(engine::Ref<game::Odometr> odometr, std::vector<Wave> waves);
  const Wave& CurrentWave() const { return _waves[_currentWave]; }

 protected:
  void OnUpdate() override;

 private:
  float Ridden() const;

  engine::Ref<game::Odometr> _odometr;
  std::vector<Wave> _waves;
  size_t _currentWave = 0;
  float _waveStartedDistance = 0;  // distance that the player had ridden when the wave started, m
  bool _isReleased = false;
};

/// Creates the police bikes of a wave, and ends the chase when the wave ends.
class PoliceWaveApplier final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  engine::Ref<PoliceWaves> waves;

  void Constructor(PoliceFactory& police, game::legacy::FirebaseParameters& parameters,
                   game::Race& race, Run& run, ConditionsProgress& conditions);

  void Begin() override;
  void End(GameResult result) override;

 private:
  void ApplyWave();
  void DeactivateOldPolice();

  PoliceFactory* _police = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  ConditionsProgress* _conditions = nullptr;
};

}  // namespace classic
