// What the buttons of HUDs and windows lead to. Templates put them on a button, in the order in
// which they act; what leaves the race comes last:
//
//   auto& lobby = ui::DarkButton(window, "LOBBY", {732, 744, 636, 220}, Icon::House);
//   lobby.object.Add<SendAnalyticFinishLevelButton>().gameResult = GameResult::ToGarage;
//   lobby.object.Add<ShowInterstitialButton>().place = ShowInterstitialButton::Place::LevelLeave;
//   lobby.object.Add<ChangeGameStateButton>().stateType =
//   ChangeGameStateButton::StateType::LoadGarage;
//
// Those that lead somewhere close the window around them, and with it all its other ways out: a
// second tap while the next place loads goes nowhere.
#pragma once
#include "save/analytics_data.h"
#include "ads_analytics/send_analytic_service.h"
#include "engine/async/task.h"
#include "ui/button_actions.h"

namespace ads_analytics {
class IAdsService;
}
namespace core {
class GameStateMachine;
class IGameFactory;
class IInternetAccessCheckService;
class IPersistenceProgressService;
class LevelStateMachine;
}  // namespace core
namespace economy {
class IRaceRewardService;
}
namespace flow {
class ILoadConductorService;
}
namespace traffic {
class ITrafficFactory;
}

namespace ui {

enum class LevelIndexProvider {
  ProgressLevel,   // the level that the player has to win next
  CurrentLevelId,  // the one that is loaded
};

class WayOut : public ButtonAction {
 public:
  void Act() final;

 protected:
  virtual void Go() = 0;
};

// --- to another level, or the same anew

/// By the level's own kind. What was earned and not yet paid is given up.
class LoadConductorButton final : public WayOut {
 public:
  enum class LoadType { Load, Reload };
  LoadType loadType = LoadType::Load;
  LevelIndexProvider levelIndexProvider = LevelIndexProvider::ProgressLevel;

  void Constructor(core::IPersistenceProgressService& progress,
                   flow::ILoadConductorService& conductor, economy::IRaceRewardService& reward);

 protected:
  void Go() override;

 private:
  core::IPersistenceProgressService* _progressService = nullptr;
  flow::ILoadConductorService* _loadConductorService = nullptr;
  economy::IRaceRewardService* _raceRewardService = nullptr;
};

/// Into one state of the game, whatever the level's kind. What was earned is given up.
class ChangeGameStateButton final : public WayOut {
 public:
  enum class StateType {
    Unknown,
    CleanUpLevelAndStartRace,
    LoadTapTutorial,
    CleanUpLevelAndStartDrag,
    LoadGarage,
    LoadDragDebug
  };
  StateType stateType = StateType::Unknown;
  LevelIndexProvider levelIndexProvider = LevelIndexProvider::ProgressLevel;

  void Constructor(core::GameStateMachine& machine, core::IPersistenceProgressService& progress,
                   economy::IRaceRewardService& reward);

 protected:
  void Go() override;

 private:
  core::GameStateMachine* _gameStateMachine = nullptr;
  core::IPersistenceProgressService* _progress = nullptr;
  economy::IRaceRewardService* _raceRewardService = nullptr;
};

// --- within the level that is loaded

class ChangeLevelStateButton final : public WayOut {
 public:
  enum class StateType { Garage, RaceLoad, Revive, DragRace, Pause, RaceLoop };
  StateType stateType = StateType::RaceLoop;

  void Constructor(core::LevelStateMachine& machine, traffic::ITrafficFactory& traffic,
                   core::IPersistenceProgressService& progress);

 protected:
  void Go() override;

 private:
  core::LevelStateMachine* _levelStateMachine = nullptr;
  traffic::ITrafficFactory* _trafficFactory = nullptr;
  core::IPersistenceProgressService* _progressService = nullptr;
};

/// The same, once the internet can be reached. Until then the window stays.
class ChangeLevelStateIfInternetExistButton final : public ButtonAction {
 public:
  engine::Ref<ChangeLevelStateButton> changeLevelStateButton;  // on an object without a button

  void Constructor(core::IInternetAccessCheckService& internet, core::LevelStateMachine& machine);
  void Act() override { Change().Forget(); }

 private:
  engine::Task<> Change();

  core::IInternetAccessCheckService* _internetAccessCheckService = nullptr;
  core::LevelStateMachine* _levelStateMachine = nullptr;
  engine::Task<bool> _checkInternetTask;
};

// --- on the way

class ShowInterstitialButton final : public ButtonAction {
 public:
  enum class Place { LevelComplete, LevelRestart, LevelLeave };
  Place place = Place::LevelComplete;

  void Constructor(ads_analytics::IAdsService& ads) { _adsService = &ads; }
  void Act() override;

 private:
  ads_analytics::IAdsService* _adsService = nullptr;
};

/// Reports how the level was left.
class SendAnalyticFinishLevelButton final : public ButtonAction {
 public:
  ads_analytics::GameResult gameResult = ads_analytics::GameResult::Restart;

  void Constructor(ads_analytics::ISendAnalyticService& analytics, core::IGameFactory& factory);
  void Act() override;

 private:
  ads_analytics::ISendAnalyticService* _send = nullptr;
  core::IGameFactory* _gameFactory = nullptr;
};

/// Notes from where the garage is opened.
class GarageOpenPlaceSetter final : public ButtonAction {
 public:
  ads_analytics::GarageOpenPlaceId place = ads_analytics::GarageOpenPlaceId::Unknown;

  void Constructor(core::IPersistenceProgressService& progress) { _progress = &progress; }
  void Act() override;

 private:
  core::IPersistenceProgressService* _progress = nullptr;
};

}  // namespace ui
