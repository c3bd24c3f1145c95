#include "classic/run/run_conductor.h"

#include "classic/run/load_run.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_description_service.h"

namespace classic {

void RunConductor::Load(int) {
  _machine.Enter<LoadRun>(game::GuestLevel);
}
void RunConductor::Reload(int) {
  // Restarts the run. In the classic game, the state RestartRun takes the place of the one named
  // here.
  _machine.Enter<game::GameStates::CleanUpLevelWithRace>(game::GuestLevel);
}

}  // namespace classic
