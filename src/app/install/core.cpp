/*
 * Binds the base services of the game: static data, saves, assets, device facts, dates and the
 * state machines. Most lines just register a type with the container. At the end the function
 * fetches the state factory and fills it with the first game states, so this step depends on the
 * bindings above it.
 */
#include "app/install/core.h"

#include "app/install/core_legacy.h"
#include "content/asset_preloader.h"
#include "content/asset_provider.h"
#include "content/game_factory.h"
#include "content/preload_list.h"
#include "content/scene_loader.h"
#include "core/app_info_service.h"
#include "core/date_providers.h"
#include "core/device_data_service.h"
#include "core/game_state_machine.h"
#include "core/internet_access_check_service.h"
#include "core/localization_service.h"
#include "core/log_service.h"
#include "core/random_service.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "engine/device/network.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/progress_cleaner.h"
#include "save/save_load_service.h"
#include "start/bootstrap.h"
#include "start/fps_meter.h"
#include "start/load_progress.h"

namespace game {

void InstallCore(engine::Container& services) {
  // Data first: whatever is wrong with them stops the start before anything else exists.
  services.Add<StaticDataService>().Eager();
  services.Add<LevelDescriptionService>();

  services.Add<PersistenceProgressService>();
  // Also bound under its interface, so that other code can ask for ISaveLoadService without
  // knowing the class.
  services.Add<SaveLoadService>().As<ISaveLoadService>();
  services.Add<NewPlayer>();
  services.Add<ProgressCleaner>();

  services.Add<AssetProviderService>();
  services.Add<AssetPreloaderService>();
  services.Add<PreloadList>();
  services.Add<SceneLoader>();
  services.Add<GameFactory>();

  services.Add<AppInfoService>();
  services.Add<DeviceDataService>();
  services.Add<InternetAccessCheckService>();
  services.Add<LocalizationService>();
  services.Add<LogService>();
  services.Add<RandomService>();
  services.Add<UtcDateProvider>();
  services.Add<CurrentTimeFromInternet>();

  // Adds FirebaseParameters, which is built by a function of its own because it needs lists from
  // the resources.
  legacy::InstallOlderParameters(services);

  services.Add<GameStateFactory>();
  services.Add<GameStateMachine>();
  services.Add<LevelStateFactory>();
  services.Add<LevelStateMachine>();
  services.Add<FPSMeter>();
  // Get() needs the binding made above, so this must stay below Add<GameStateFactory>(). The
  // states go into the container's own factory, hence the reference.
  auto& states = services.Get<GameStateFactory>();
  states.Add<GameStates::Bootstrap>();
  states.Add<GameStates::LoadRemoteConfig>();
  states.Add<GameStates::LoadProgress>();
  states.Add<GameStates::BootstrapAnalytic>();
}

}  // namespace game
