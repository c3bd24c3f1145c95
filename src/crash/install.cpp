/*
 * Registers the two crash states, Death and Revive, with the level state factory taken from the
 * container.
 */
#include "core/game_state_machine.h"
#include "crash/death.h"
#include "crash/revive.h"
#include "engine/container/container.h"

namespace game {

void InstallCrash(engine::Container& services) {
  auto& states = services.Get<LevelStateFactory>();
  states.Add<LevelStates::Death>();
  states.Add<LevelStates::Revive>();
}

}  // namespace game
