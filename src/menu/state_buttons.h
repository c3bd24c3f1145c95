// What the buttons of HUDs and windows lead to. Templates put them on a button, in the order in
// which they act; what leaves the race comes last:
//
//   auto& restart = game::DarkButton(window, "RESTART", {72, 744, 636, 220}, Icon::Restart);
//   restart.object.Add<SendAnalyticFinishLevelButton>().gameResult = GameResult::Restart;
//   restart.object.Add<LoadConductorButton>().loadType = LoadConductorButton::LoadType::Reload;
//
// Those that lead somewhere close the window around them, and with it all its other ways out: a
// second tap while the next place loads goes nowhere.
#pragma once
#include "ads_analytics/send_analytic_service.h"
#include "engine/async/task.h"
#include "save/analytics_data.h"
#include "ui/button_actions.h"

namespace game {

class GameStateMachine;
class IAdsService;
class ILoadConductorService;
class IMatchMakingService;
class IRaceRewardService;
class InternetAccessCheckService;
class LevelStateMachine;
class PersistenceProgressService;
class Race;
class TrafficFactory;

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

  void Constructor(PersistenceProgressService& progress, ILoadConductorService& conductor,
                   IRaceRewardService& reward, Race& race, IMatchMakingService& matchMaking,
                   GameStateMachine& machine);

 protected:
  void Go() override;

 private:
  PersistenceProgressService* _progressService = nullptr;
  ILoadConductorService* _loadConductorService = nullptr;
  IRaceRewardService* _raceRewardService = nullptr;
  Race* _race = nullptr;
  IMatchMakingService* _matchMaking = nullptr;
  GameStateMachine* _gameStateMachine = nullptr;
};

/// Into one state of the game, whatever the level's kind. What was earned is given up.
class ChangeGameStateButton final : public WayOut {
 public:
  enum class StateType { CleanUpLevelAndOpenGarage, LoadGarage, LoadDragDebug };
  StateType stateType = StateType::LoadGarage;
  LevelIndexProvider levelIndexProvider = LevelIndexProvider::ProgressLevel;

  void Constructor(GameStateMachine& machine, PersistenceProgressService& progress,
                   IRaceRewardService& reward);

 protected:
  void Go() override;

 private:
  GameStateMachine* _gameStateMachine = nullptr;
  PersistenceProgressService* _progress = nullptr;
  IRaceRewardService* _raceRewardService = nullptr;
};

// --- within the level that is loaded

/// Back into the race that stands still.
class ChangeLevelStateButton final : public WayOut {
 public:
  void Constructor(LevelStateMachine& machine, TrafficFactory& traffic);

 protected:
  void Go() override;

 private:
  LevelStateMachine* _levelStateMachine = nullptr;
  TrafficFactory* _trafficFactory = nullptr;
};

/// Lets another act once the internet can be reached. Until then the window stays.
class ChangeLevelStateIfInternetExistButton final : public ButtonAction {
 public:
  engine::Ref<ButtonAction> changeLevelStateButton;  // on an object without a button

  void Constructor(InternetAccessCheckService& internet, LevelStateMachine& machine);
  void Act() override { Change().Forget(); }

 private:
  engine::Task<> Change();

  InternetAccessCheckService* _internetAccessCheckService = nullptr;
  LevelStateMachine* _levelStateMachine = nullptr;
  engine::Task<bool> _checkInternetTask;
};

// --- on the way

/// For whoever leaves a level.
class ShowInterstitialButton final : public ButtonAction {
 public:
  void Constructor(IAdsService& ads) { _adsService = &ads; }
  void Act() override;

 private:
  IAdsService* _adsService = nullptr;
};

/// Reports how the level was left.
class SendAnalyticFinishLevelButton final : public ButtonAction {
 public:
  GameResult gameResult = GameResult::Restart;

  void Constructor(SendAnalyticService& analytics, Race& race);
  void Act() override;

 private:
  SendAnalyticService* _send = nullptr;
  Race* _race = nullptr;
};

/// Notes from where the garage is opened.
class GarageOpenPlaceSetter final : public ButtonAction {
 public:
  GarageOpenPlaceId place = GarageOpenPlaceId::Unknown;

  void Constructor(PersistenceProgressService& progress) { _progress = &progress; }
  void Act() override;

 private:
  PersistenceProgressService* _progress = nullptr;
};

}  // namespace game
