/*
 * Adds the finish builder and the race results as services, and the End state to the level states.
 */
#include "core/game_state_machine.h"
#include "engine/container/container.h"
#include "finish/end.h"
#include "finish/race_gate.h"
#include "finish/race_results.h"

namespace game {

void InstallFinish(engine::Container& services) {
  services.Add<RaceGate>();
  services.Add<RaceResults>();

  services.Get<LevelStateFactory>().Add<LevelStates::End>();
}

}  // namespace game
