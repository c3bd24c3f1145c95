#include "menu/state_buttons.h"

#include <fmt/format.h>

#include "ads_analytics/ads_service.h"
#include "bike/skier.h"
#include "core/game_state_machine.h"
#include "core/internet_access_check_service.h"
#include "core/load_conductor_service.h"
#include "core/states.h"
#include "engine/log.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "social/match_making_service.h"
#include "traffic/traffic_streams.h"
#include "ui/window_base.h"

namespace game {

namespace {

int LevelFrom(LevelIndexProvider provider, PersistenceProgressService& progress) {
  const auto& saved = progress.Player().Progress;
  return provider == LevelIndexProvider::CurrentLevelId ? saved.CurrentLevelId : saved.Level;
}

}  // namespace

void WayOut::Act() {
  const auto window = GetInParents<WindowBase>();
  if (window && window->IsClosing()) return;
  Go();
  if (window) window->CloseWindow();  // only now: after an error there has to be a way on
}

// --- to another level, or the same anew

void LoadConductorButton::Constructor(PersistenceProgressService& progress,
                                      ILoadConductorService& conductor, IRaceRewardService& reward,
                                      Race& race, IMatchMakingService& matchMaking,
                                      GameStateMachine& machine) {
  _progressService = &progress;
  _loadConductorService = &conductor;
  _raceRewardService = &reward;
  _race = &race;
  _matchMaking = &matchMaking;
  _gameStateMachine = &machine;
}

void LoadConductorButton::Go() {
  const int level = LevelFrom(levelIndexProvider, *_progressService);
  _raceRewardService->CleanUp();
  // A race that a search began has no duel, and the same opponents once more.
  const bool wasSearched = _race->kind.hasOpponents && !_race->kind.hasDuel;
  if (loadType == LoadType::Reload && wasSearched && level == _race->level) {
    _matchMaking->ChallengeAgain();
    return void(_gameStateMachine->Enter<GameStates::CleanUpLevelWithRace>(level));
  }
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
  switch (stateType) {
    case StateType::Unknown:
      break;
    case StateType::CleanUpLevelAndOpenGarage:
      return void(_gameStateMachine->Enter<CleanUpLevelWithGarage>(level));
    case StateType::CleanUpLevelAndStartRace:
      return void(_gameStateMachine->Enter<CleanUpLevelWithRace>(level));
    case StateType::LoadTapTutorial:
      return void(_gameStateMachine->Enter<LoadTapTutorial>(level));
    case StateType::CleanUpLevelAndStartDrag:
      return void(_gameStateMachine->Enter<CleanUpLevelWithDrag>(level));
    case StateType::LoadGarage:
      return void(_gameStateMachine->Enter<LoadGarage>(level));
    case StateType::LoadDragDebug:
      return void(_gameStateMachine->Enter<LoadDragDebug>(level));
  }
  throw std::out_of_range(fmt::format("_stateType: {}", static_cast<int>(stateType)));
}

// --- within the level that is loaded

void ChangeLevelStateButton::Constructor(LevelStateMachine& machine, TrafficFactory& traffic,
                                         PersistenceProgressService& progress) {
  _levelStateMachine = &machine;
  _trafficFactory = &traffic;
  _progressService = &progress;
}

void ChangeLevelStateButton::Go() {
  using namespace LevelStates;
  LevelStateMachine& machine = *_levelStateMachine;
  const int level = _progressService->Player().Progress.Level;
  switch (stateType) {
    case StateType::Garage:
      return void(machine.Enter<Garage>(GarageConfiguration{.Level = level, .IsShowShop = true}));
    case StateType::RaceLoad:
      return void(machine.Enter<LoadRace>(level));
    case StateType::Revive:
      return void(machine.Enter<Revive>());
    case StateType::DragRace:
      return void(machine.Enter<DragRace>(level));
    case StateType::Pause:
      return void(machine.Enter<Pause>());
    case StateType::RaceLoop:
      return void(machine.Enter<RaceLoop>(TrafficStreams(_trafficFactory->Traffic())));
  }
}

void ChangeLevelStateIfInternetExistButton::Constructor(InternetAccessCheckService& internet,
                                                        LevelStateMachine& machine) {
  _internetAccessCheckService = &internet;
  _levelStateMachine = &machine;
}

/// The check may take a while. Meanwhile the player can have gone elsewhere.
engine::Task<> ChangeLevelStateIfInternetExistButton::Change() {
  if (_checkInternetTask.WasStarted() && !_checkInternetTask.IsDone()) co_return;
  const std::string_view state = _levelStateMachine->ActiveStateName();
  _checkInternetTask = _internetAccessCheckService->HasInternet();
  const bool hasInternet = co_await _checkInternetTask;
  if (hasInternet && IsActive() && _levelStateMachine->ActiveStateName() == state)
    changeLevelStateButton->Act();
}

// --- on the way

void ShowInterstitialButton::Act() {
  switch (place) {
    case Place::LevelComplete:
      return _adsService->ShowInterstitial(placements::LevelComplete);
    case Place::LevelRestart:
      return _adsService->ShowInterstitial(placements::LevelRestart);
    case Place::LevelLeave:
      return _adsService->ShowInterstitial(placements::LevelLeave);
  }
}

void SendAnalyticFinishLevelButton::Constructor(ISendAnalyticService& analytics, Race& race) {
  _send = &analytics;
  _race = &race;
}

void SendAnalyticFinishLevelButton::Act() {
  constexpr int Place = 1;
  const auto odometer = _race->player->GetInChildren<Odometr>();
  _send->FinishLevel(gameResult, odometer->Distance, Place);
}

void GarageOpenPlaceSetter::Act() {
  engine::log::Info("Set place {0}", engine::NameOf(place));
  _progress->Analytics().GarageOpenedPlace = place;
}

}  // namespace game
