/*
 * Drops the state of the last run and publishes the level anew before the loader starts.
 */
#include "classic/run/load_run.h"

#include "classic/levels/played_level.h"
#include "classic/run/guest.h"
#include "classic/run/run.h"
#include "classic/run/set_up_run.h"
#include "flow/level_loader.h"

namespace classic {

void LoadRun::Enter(int level) {
  _played.isRestart = false;
  _run.Clear();
  _guest.Publish();
  _loader.LoadRace(level, engine::KeyOf<SetUpRun>(), engine::KeyOf<LoadRun>());
}

void RestartRun::Enter(int level) {
  _played.isRestart = true;
  // Must come before Clear: Leave ends a run through its parts, which Clear destroys.
  _run.Leave();
  _run.Clear();
  _guest.Publish();
  _loader.RestartRace(level, engine::KeyOf<SetUpRun>(), engine::KeyOf<LoadRun>());
}

}  // namespace classic
