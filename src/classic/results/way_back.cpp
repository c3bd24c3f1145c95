/*
 * Waits for the end of a run, whatever its result, gives the bike time to roll out, and then loads
 * the garage.
 */
#include "classic/results/way_back.h"

#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "engine/async/wait.h"

namespace classic {

void WayBack::Constructor(Run& run, game::GameStateMachine& machine) {
  _machine = &machine;
  run.Ended.Add(this, &WayBack::Ended);
}

engine::Routine WayBack::Leave() {
  co_await engine::Seconds(wait);
  _machine->Enter<game::GameStates::LoadGarage>(game::GuestLevel);
}

}  // namespace classic
