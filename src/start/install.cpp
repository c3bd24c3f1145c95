/*
 * Registers the frame rate meter as a service and adds the four start states to the state factory,
 * which the container must be able to provide.
 */
#include "core/game_state_machine.h"
#include "engine/container/container.h"
#include "start/bootstrap.h"
#include "start/fps_meter.h"
#include "start/load_progress.h"

namespace game {

void InstallStart(engine::Container& services) {
  services.Add<FPSMeter>();

  auto& states = services.Get<GameStateFactory>();
  states.Add<GameStates::Bootstrap>();
  states.Add<GameStates::LoadRemoteConfig>();
  states.Add<GameStates::LoadProgress>();
  states.Add<GameStates::BootstrapAnalytic>();
}

}  // namespace game
