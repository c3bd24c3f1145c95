// The last state of the program's start. Counts this start for the analytics, as the main game
// does. The classic splash screen then chooses the next scene.
#pragma once
#include "classic/levels/job_manager.h"
#include "content/i_loading_curtain.h"
#include "core/random_service.h"
#include "core/state_machine.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "start/fps_meter.h"

namespace classic {

class StartIsDone final : public game::IState {
 public:
  StartIsDone(game::ILoadingCurtain& curtain, JobManager& jobs, game::FPSMeter& fpsMeter,
              game::PersistenceProgressService& progress, game::RandomService& random)
      : _curtain(curtain), _jobs(jobs), _fpsMeter(fpsMeter), _progress(progress), _random(random) {}

  void Enter() override {
    _fpsMeter.Begin();
    ++_progress.Analytics().SessionAmount;
    _progress.Analytics().CurrentSession.Id = _random.GenerateId();
    _jobs.ReadLevels();
    _curtain.Hide();
    _isDone = true;
  }
  explicit operator bool() const { return _isDone; }

 private:
  game::ILoadingCurtain& _curtain;
  JobManager& _jobs;
  game::FPSMeter& _fpsMeter;
  game::PersistenceProgressService& _progress;
  game::RandomService& _random;
  bool _isDone = false;
};

}  // namespace classic
