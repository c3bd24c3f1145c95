#include "flow/game_states/clean_up_level.h"

#include "ads_analytics/send_analytic_service.h"
#include "core/states.h"
#include "flow/level_states/garage.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game::GameStates {

/// Opens the lobby in the loaded scene. If the next level is a different one, loads it first.
void OpenLobbyHere::Enter(int level) {
  if (_progress.Player().Progress.CurrentLevelId != level)
    return void(_gameMachine.Enter<LoadGarage>(level));
  LoadOrOfferRetry(_curtain, Open(level), [this, level] {
    _gameMachine.Enter<LoadGarage>(level);
  }).Forget();
}

engine::Task<> OpenLobbyHere::Open(int level) {
  co_await _restarter.Restart(level);
  ++_progress.Analytics().LevelLoadingCount;
  ++_progress.Analytics().GarageOpenCount;
  _analytics.GarageShowed();
  co_await _levelMachine.EnterAsync<LevelStates::Garage>(
      LevelStates::GarageConfiguration{.Level = level, .IsShowShop = true});
}

}  // namespace game::GameStates
