/*
 * Runs the restart as one chain behind the curtain: clears the old race and its windows, creates a
 * new enemy spawner, then passes through Garage. The race state is entered only when that chain
 * has ended. If it fails, the retry loads the level through the conductor.
 */
#include "flow/level_restarter.h"

#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "core/game_state_machine.h"
#include "core/load_conductor_service.h"
#include "core/states.h"
#include "engine/scene/scene.h"
#include "flow/level_loader.h"
#include "flow/level_states/garage.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/window_service.h"

namespace game {

void LevelRestarter::RestartInto(StateName race, int level) {
  LoadOrOfferRetry(_curtain, RestartAndEnter(race, level), [this, level] {
    _conductor.Load(level);
  }).Forget();
}

engine::Task<> LevelRestarter::RestartAndEnter(StateName race, int level) {
  co_await Restart(level);
  _levelMachine.EnterByName(race, level);
}

engine::Task<> LevelRestarter::Restart(int level) {
  _curtain.Show();
  _progress.Player().Progress.CurrentLevelId = level;
  _race.Clear();
  _windows.CleanUp();
  co_await _factory.CreateEnemySpawner(_world.FindByName("MainScripts"));
  _gameMachine.Enter<GameStates::GameLoop>();
  // With IsShowShop false, Garage opens no lobby and so leaves the curtain up for the state that
  // follows.
  co_await _levelMachine.EnterAsync<LevelStates::Garage>(
      LevelStates::Garage::Configuration{.Level = level, .IsShowShop = false});
}

}  // namespace game
