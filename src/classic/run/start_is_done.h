// The last state of the start. The live game counts the session here and goes to its level; the
// splash of the classic game waits for this, and then decides where to go.
#pragma once
#include "classic/levels/job_manager.h"
#include "content/i_loading_curtain.h"
#include "core/state_machine.h"

namespace classic {

class StartIsDone final : public game::IState {
 public:
  StartIsDone(game::ILoadingCurtain& curtain, JobManager& jobs) : _curtain(curtain), _jobs(jobs) {}

  void Enter() override {
    _jobs.ReadLevels();
    _curtain.Hide();
    _isDone = true;
  }
  explicit operator bool() const { return _isDone; }

 private:
  game::ILoadingCurtain& _curtain;
  JobManager& _jobs;
  bool _isDone = false;
};

}  // namespace classic
