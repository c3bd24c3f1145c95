/*
 * Registers the publisher windows as a service and adds the three pause states to the factory of
 * level states.
 */
#include "core/game_state_machine.h"
#include "engine/container/container.h"
#include "menu/pause.h"
#include "menu/publisher_windows.h"

namespace game {

void InstallMenu(engine::Container& services) {
  services.Add<PublisherWindows>();

  auto& states = services.Get<LevelStateFactory>();
  states.Add<LevelStates::Pause>();
  states.Add<LevelStates::PauseNoInternet>();
  states.Add<LevelStates::PauseDebug>();
}

}  // namespace game
