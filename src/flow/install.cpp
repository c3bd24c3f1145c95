/*
 * Registers the flow services in the container, then fills the factories of game states and level
 * states. The two lobby states are functions that forward the level number to LevelLoader, while
 * the states added below them are registered by type.
 */
#include "core/game_state_machine.h"
#include "core/states.h"
#include "engine/container/container.h"
#include "flow/bike_factory.h"
#include "flow/game_loop.h"
#include "flow/level_loader.h"
#include "flow/level_states/garage.h"
#include "flow/level_states/race_loop.h"
#include "flow/load_conductor_service.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"

namespace game {

void InstallFlow(engine::Container& services) {
  services.Add<BikeFactory>();
  services.Add<LevelLoader>();
  services.Add<RunLevelService>();
  services.Add<RaceBeginning>();
  services.Add<LoadConductorService>().As<ILoadConductorService>();

  LoadConductorService::AddStates(services);
  auto& gameStates = services.Get<GameStateFactory>();
  // LevelLoader is looked up when the state is entered, not here. The function keeps a reference
  // to the container, which must therefore outlive it.
  gameStates.Add(engine::KeyOf<GameStates::LoadGarage>(),
                 [&](int level) { services.Get<LevelLoader>().LoadLobby(level); });
  gameStates.Add(engine::KeyOf<GameStates::CleanUpLevelWithGarage>(),
                 [&](int level) { services.Get<LevelLoader>().ReopenLobby(level); });
  gameStates.Add<GameStates::GameLoop>();
  auto& levelStates = services.Get<LevelStateFactory>();
  levelStates.Add<LevelStates::Garage>();
  levelStates.Add<LevelStates::Idle>();
  levelStates.Add<LevelStates::RaceLoop>();
}

}  // namespace game
