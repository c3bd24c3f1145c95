// The last two states while the game starts. One loads the saved progress, the other opens the
// player's level. bootstrap.h lists all states of the start.
#pragma once
#include <optional>

#include "core/state_machine.h"

namespace engine {
class Ads;
}

namespace game {

class AppInfoService;
class FPSMeter;
class GameStateMachine;
class GarageService;
class IAnalyticService;
class ILoadConductorService;
class ISaveLoadService;
class NewPlayer;
class PersistenceProgressService;
class RandomService;
class StaticDataService;
class UpgradeService;
struct PlayerData;

namespace GameStates {

/// Loads the saved progress and converts it to this version. If there is none, creates a new
/// player. Does not save, because the next change of the progress will.
class LoadProgress final : public IState {
 public:
  LoadProgress(GameStateMachine& machine, PersistenceProgressService& progress,
               ISaveLoadService& saving, NewPlayer& newPlayer, StaticDataService& staticData,
               AppInfoService& appInfo, UpgradeService& upgrades)
      : _machine(machine),
        _progress(progress),
        _saving(saving),
        _newPlayer(newPlayer),
        _staticData(staticData),
        _appInfo(appInfo),
        _upgrades(upgrades) {}

  void Enter() override;

 private:
  void CreateAnalyticsData();
  void BringUpToDate(PlayerData& player);
  void Repair(PlayerData& player);
  void Migrate(PlayerData& player);
  void PayBack(PlayerData& player);
  void BringIntoRange(PlayerData& player);
  void LeaveOutTheUnknown(PlayerData& player);

  GameStateMachine& _machine;
  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  NewPlayer& _newPlayer;
  StaticDataService& _staticData;
  AppInfoService& _appInfo;
  UpgradeService& _upgrades;
};

/// A level that was requested on the command line. It starts at once and does not change the saved
/// progress.
struct AskedRace {
  std::optional<int> level;
};

/// Counts the session and opens the player's level. The first levels start at once, and later
/// levels start in the lobby.
class BootstrapAnalytic final : public IState {
 public:
  BootstrapAnalytic(GameStateMachine& machine, PersistenceProgressService& progress,
                    StaticDataService& staticData, RandomService& random, FPSMeter& fpsMeter,
                    engine::Ads& ads, ILoadConductorService& conductor, AppInfoService& appInfo,
                    IAnalyticService& analytics, GarageService& garage, const AskedRace& asked)
      : _machine(machine),
        _analytics(analytics),
        _progress(progress),
        _staticData(staticData),
        _random(random),
        _fpsMeter(fpsMeter),
        _ads(ads),
        _conductor(conductor),
        _appInfo(appInfo),
        _garage(garage),
        _asked(asked) {}

  void Enter() override;

 private:
  GameStateMachine& _machine;
  IAnalyticService& _analytics;
  PersistenceProgressService& _progress;
  StaticDataService& _staticData;
  RandomService& _random;
  FPSMeter& _fpsMeter;
  engine::Ads& _ads;
  ILoadConductorService& _conductor;
  AppInfoService& _appInfo;
  GarageService& _garage;
  const AskedRace& _asked;
};

}  // namespace GameStates
}  // namespace game
