#include "core/install.h"

#include "core/content/asset_preloader.h"
#include "core/content/asset_provider.h"
#include "core/content/preload_list.h"
#include "core/content/scene_loader.h"
#include "core/factory/game_factory.h"
#include "core/legacy/install.h"
#include "core/persistence/new_player.h"
#include "core/persistence/persistence_progress_service.h"
#include "core/persistence/save_load_service.h"
#include "core/services/app_info_service.h"
#include "core/services/date_providers.h"
#include "core/services/device_data_service.h"
#include "core/services/internet_access_check_service.h"
#include "core/services/localization_service.h"
#include "core/services/log_service.h"
#include "core/services/progress_cleaner.h"
#include "core/services/random_service.h"
#include "core/startup/bootstrap.h"
#include "core/startup/fps_meter.h"
#include "core/startup/load_progress.h"
#include "core/state_machine/game_state_machine.h"
#include "core/static_data/level_description_service.h"
#include "core/static_data/static_data_service.h"
#include "engine/device/network.h"

namespace core {

void Install(engine::Container& services) {
  // Data first: whatever is wrong with them stops the start before anything else exists.
  services.Add<StaticDataService>().As<IStaticDataService>().Eager();
  services.Add<LevelDescriptionService>().As<ILevelDescriptionService>();

  services.Add<PersistenceProgressService>().As<IPersistenceProgressService>();
  services.Add<SaveLoadService>().As<ISaveLoadService>();
  services.Add<NewPlayer>();
  services.Add<ProgressCleaner>();

  services.Add<AssetProviderService>().As<IAssetProvider>();
  services.Add<AssetPreloaderService>().As<IAssetPreloader>();
  services.Add<PreloadList>();
  services.Add<SceneLoader>().As<ISceneLoader>();
  services.Add<GameFactory>().As<IGameFactory>();

  services.Add<AppInfoService>().As<IAppInfoService>();
  services.Add<DeviceDataService>().As<IDeviceDataService>();
  services.Add<InternetAccessCheckService>().As<IInternetAccessCheckService>();
  services.Add<LocalizationService>().As<ILocalization>();
  services.Add<LogService>().As<ILogService>();
  services.Add<RandomService>().As<IRandomService>();
  services.Add<UtcDateProvider>();
  services.Add<CurrentTimeFromInternet>();

  legacy::Install(services);

  services.Add<GameStateFactory>();
  services.Add<GameStateMachine>();
  services.Add<LevelStateFactory>();
  services.Add<LevelStateMachine>();
  services.Add<FPSMeter>();
  auto& states = services.Get<GameStateFactory>();
  states.Add<GameStates::Bootstrap>();
  states.Add<GameStates::LoadRemoteConfig>();
  states.Add<GameStates::LoadProgress>();
  states.Add<GameStates::BootstrapAnalytic>();
}

}  // namespace core
