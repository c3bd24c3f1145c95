// The last two states of the start; see bootstrap.h.
#pragma once
#include "core/state_machine.h"

namespace ads_analytics {
class IAnalyticService;
}
namespace economy {
class IUpgradeService;
}
namespace engine {
class Ads;
}
namespace flow {
class ILoadConductorService;
}

namespace core {

class FPSMeter;
class GameStateMachine;
class IAppInfoService;
class IPersistenceProgressService;
class IRandomService;
class ISaveLoadService;
class IStaticDataService;
class NewPlayer;
struct PlayerData;

namespace GameStates {

/// Loads the saved tree or makes a new one, and brings it up to date. Nothing is written: the next
/// service that changes something saves it all.
class LoadProgress final : public IState {
 public:
  LoadProgress(GameStateMachine& machine, IPersistenceProgressService& progress,
               ISaveLoadService& saving, NewPlayer& newPlayer, IStaticDataService& staticData,
               IAppInfoService& appInfo, economy::IUpgradeService& upgrades)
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
  void LeaveOutTheUnknown(PlayerData& player);

  GameStateMachine& _machine;
  IPersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  NewPlayer& _newPlayer;
  IStaticDataService& _staticData;
  IAppInfoService& _appInfo;
  economy::IUpgradeService& _upgrades;
};

/// Counts the session and asks for the player's level: the first ones directly, later ones through
/// the lobby.
class BootstrapAnalytic final : public IState {
 public:
  BootstrapAnalytic(GameStateMachine& machine, IPersistenceProgressService& progress,
                    IStaticDataService& staticData, IRandomService& random, FPSMeter& fpsMeter,
                    engine::Ads& ads, flow::ILoadConductorService& conductor,
                    IAppInfoService& appInfo, ads_analytics::IAnalyticService& analytics)
      : _machine(machine),
        _analytics(analytics),
        _progress(progress),
        _staticData(staticData),
        _random(random),
        _fpsMeter(fpsMeter),
        _ads(ads),
        _conductor(conductor),
        _appInfo(appInfo) {}

  void Enter() override;

 private:
  GameStateMachine& _machine;
  ads_analytics::IAnalyticService& _analytics;
  IPersistenceProgressService& _progress;
  IStaticDataService& _staticData;
  IRandomService& _random;
  FPSMeter& _fpsMeter;
  engine::Ads& _ads;
  flow::ILoadConductorService& _conductor;
  IAppInfoService& _appInfo;
};

}  // namespace GameStates
}  // namespace core
