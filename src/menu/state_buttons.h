// Actions for buttons that start, restart, continue or leave a level. Templates add these
// components to a button. The actions run in the order in which they were added. The action that
// leaves the race must be the last one:
//   auto& restart = game::DarkButton(window, "RESTART", {72, 744, 636, 220}, Icon::Restart);
//   restart.object.Add<SendAnalyticFinishLevelButton>().gameResult = GameResult::Restart;
//   restart.object.Add<LoadConductorButton>().loadType = LoadConductorButton::LoadType::Reload;
//
// An action that leaves the race also closes its window. So a second tap does nothing while the
// next level loads.
#pragma once
#include "ads_analytics/send_analytic_service.h"
#include "engine/async/task.h"
#include "save/analytics_data.h"
#include "ui/button_actions.h"

namespace game {

class GameStateMachine;
class IAdsService;
class ILoadConductorService;
class IRaceRewardService;
class InternetAccessCheckService;
class LevelStateMachine;
class PersistenceProgressService;
class Race;

enum class LevelIndexProvider {
  ProgressLevel,   // the next level to win
  CurrentLevelId,  // the loaded level
};

class WayOut : public ButtonAction {
 public:
  void Act() final;

 protected:
  virtual void Go() = 0;
};

// --- to another level, or restart

/// Loads or restarts a level. The rewards of the unfinished race are lost.
class LoadConductorButton final : public WayOut {
 public:
  enum class LoadType { Load, Reload };
  LoadType loadType = LoadType::Load;
  LevelIndexProvider levelIndexProvider = LevelIndexProvider::ProgressLevel;

  void Constructor(PersistenceProgressService& progress, ILoadConductorService& conductor,
                   IRaceRewardService& reward);

 protected:
  void Go() override;

 private:
  PersistenceProgressService* _progressService = nullptr;
  ILoadConductorService* _loadConductorService = nullptr;
  IRaceRewardService* _raceRewardService = nullptr;
};

/// Enters one of three states of the game, whatever kind of level is loaded. The rewards of the
/// unfinished race are lost.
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

// --- within the loaded level

/// Continues the paused race.
class ChangeLevelStateButton final : public WayOut {
 public:
  void Constructor(LevelStateMachine& machine) { _levelStateMachine = &machine; }

 protected:
  void Go() override;

 private:
  LevelStateMachine* _levelStateMachine = nullptr;
};

/// Runs another action if the internet can be reached. Otherwise does nothing.
class ChangeLevelStateIfInternetExistButton final : public ButtonAction {
 public:
  // The action that runs if the internet can be reached. It is on an object without a button, so
  // that nothing else starts it.
  engine::Ref<ButtonAction> changeLevelStateButton;

  void Constructor(InternetAccessCheckService& internet, LevelStateMachine& machine);
  void Act() override { Change().Forget(); }

 private:
  engine::Task<> Change();

  InternetAccessCheckService* _internetAccessCheckService = nullptr;
  LevelStateMachine* _levelStateMachine = nullptr;
  engine::Task<bool> _checkInternetTask;
};

// --- extra actions of a button

/// Shows an ad when the player leaves a level.
class ShowInterstitialButton final : public ButtonAction {
 public:
  void Constructor(IAdsService& ads) { _adsService = &ads; }
  void Act() override;

 private:
  IAdsService* _adsService = nullptr;
};

/// Reports how the player left the level.
class SendAnalyticFinishLevelButton final : public ButtonAction {
 public:
  GameResult gameResult = GameResult::Restart;

  void Constructor(SendAnalyticService& analytics, Race& race);
  void Act() override;

 private:
  SendAnalyticService* _send = nullptr;
  Race* _race = nullptr;
};

/// Remembers for analytics where the player opened the garage.
class GarageOpenPlaceSetter final : public ButtonAction {
 public:
  GarageOpenPlaceId place = GarageOpenPlaceId::Unknown;

  void Constructor(PersistenceProgressService& progress) { _progress = &progress; }
  void Act() override;

 private:
  PersistenceProgressService* _progress = nullptr;
};

}  // namespace game
