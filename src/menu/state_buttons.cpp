/*
 * Carries out what the menu buttons do to the game. For a way out, WayOut::Act finds the window,
 * runs the subclass's Go and then closes the window. Go clears the race rewards where the level is
 * left, and enters a state or calls the load conductor. The internet check instead waits for an
 * answer and passes control to a second action. The remaining actions report, show an ad or note a
 * value, and don't close the window themselves.
 */
#include "menu/state_buttons.h"

#include "ads_analytics/ads_service.h"
#include "bike/odometer.h"
#include "core/game_state_machine.h"
#include "core/i_load_conductor_service.h"
#include "core/internet_access_check_service.h"
#include "core/states.h"
#include "engine/log.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/window_base.h"

namespace game {

namespace {

int LevelFrom(LevelIndexProvider provider, PersistenceProgressService& progress) {
  const auto& saved = progress.Player().Progress;
  return provider == LevelIndexProvider::CurrentLevelId ? saved.CurrentLevelId : saved.Level;
}

}  // namespace

void WayOut::Act() {
  // The window is optional: without one above the button, Go still runs and nothing is closed.
  const auto window = GetInParents<WindowBase>();
  if (window && window->IsClosing()) return;
  Go();
  if (window) window->CloseWindow();  // comes last, so that the window stays open if Go() throws
}

// --- to another level, or restart

void LoadConductorButton::Constructor(PersistenceProgressService& progress,
                                      ILoadConductorService& conductor,
                                      IRaceRewardService& reward) {
  _progressService = &progress;
  _loadConductorService = &conductor;
  _raceRewardService = &reward;
}

void LoadConductorButton::Go() {
  const int level = LevelFrom(levelIndexProvider, *_progressService);
  // The level number is read beforehand, and the rewards are cleared before the load begins.
  _raceRewardService->CleanUp();
  loadType == LoadType::Load ? _loadConductorService->Load(level)
                             : _loadConductorService->Reload(level);
}

void ChangeGameStateButton::Constructor(GameStateMachine& machine,
                                        PersistenceProgressService& progress,
                                        IRaceRewardService& reward) {
  _gameStateMachine = &machine;
  _progress = &progress;
  _raceRewardService = &reward;
}

void ChangeGameStateButton::Go() {
  using namespace GameStates;
  const int level = LevelFrom(levelIndexProvider, *_progress);
  _raceRewardService->CleanUp();
  // Each case returns. The cast to void drops the result of Enter, whatever its type.
  switch (stateType) {
    case StateType::CleanUpLevelAndOpenGarage:
      return void(_gameStateMachine->Enter<CleanUpLevelWithGarage>(level));
    case StateType::LoadGarage:
      return void(_gameStateMachine->Enter<LoadGarage>(level));
    case StateType::LoadDragDebug:
      return void(_gameStateMachine->Enter<LoadDragDebug>(level));
  }
}

// --- within the loaded level

void ChangeLevelStateButton::Go() {
  _levelStateMachine->Enter<LevelStates::RaceLoop>();
}

void ChangeLevelStateIfInternetExistButton::Constructor(InternetAccessCheckService& internet,
                                                        LevelStateMachine& machine) {
  _internetAccessCheckService = &internet;
  _levelStateMachine = &machine;
}

/// Runs `changeLevelStateButton` if the internet can be reached. Does nothing if the player has
/// left the window during the check.
engine::Task<> ChangeLevelStateIfInternetExistButton::Change() {
  // Taps during a running check end here, so one check runs at a time. After it is done, a new tap
  // may check again.
  if (_checkInternetTask.WasStarted() && !_checkInternetTask.IsDone()) co_return;
  // Kept for comparison after the wait: if the level is in another state by then, the answer comes
  // too late and is ignored.
  const std::string_view state = _levelStateMachine->ActiveStateName();
  _checkInternetTask = _internetAccessCheckService->HasInternet();
  const bool hasInternet = co_await _checkInternetTask;
  if (hasInternet && IsActive() && _levelStateMachine->ActiveStateName() == state)
    changeLevelStateButton->Act();
}

// --- extra actions of a button

void ShowInterstitialButton::Act() {
  _adsService->ShowInterstitial(placements::LevelLeave);
}

void SendAnalyticFinishLevelButton::Constructor(SendAnalyticService& analytics, Race& race) {
  _send = &analytics;
  _race = &race;
}

void SendAnalyticFinishLevelButton::Act() {
  // Reads the distance from the race's player, so this must run before an action that leaves the
  // race.
  const auto odometer = _race->player->GetInChildren<Odometr>();
  _send->FinishLevel(gameResult, odometer->Distance);
}

void GarageOpenPlaceSetter::Act() {
  engine::log::Info("Set place {0}", engine::NameOf(place));
  // Changes the data in memory and doesn't save it here.
  _progress->Analytics().GarageOpenedPlace = place;
}

}  // namespace game
