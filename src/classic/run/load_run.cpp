#include "classic/run/load_run.h"

#include "classic/levels/played_level.h"
#include "classic/run/guest.h"
#include "classic/run/run.h"
#include "classic/run/set_up_run.h"
#include "core/game_state_machine.h"
#include "flow/level_loader.h"
#include "flow/level_restarter.h"

namespace classic {

void LoadRun::Enter(int level) {
  _played.isRestart = false;
  _run.Clear();
  _guest.Publish();
  const auto begin = [level](game::LevelStateMachine& run) { run.Enter<SetUpRun>(level); };
  LoadOrOfferRetry(_curtain, _loader.LoadRace(level, begin), [this, level] {
    _machine.Enter<LoadRun>(level);
  }).Forget();
}

void RestartRun::Enter(int level) {
  _played.isRestart = true;
  LoadOrOfferRetry(_curtain, Restart(level), [this, level] {
    _machine.Enter<LoadRun>(level);
  }).Forget();
}

engine::Task<> RestartRun::Restart(int level) {
  _run.Leave();
  _run.Clear();
  _guest.Publish();
  co_await _restarter.Restart(level);
  _levelMachine.Enter<SetUpRun>(level);
}

}  // namespace classic
