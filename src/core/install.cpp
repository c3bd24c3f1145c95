/*
 * Registers the core services in the container by their concrete types.
 */
#include "core/app_info_service.h"
#include "core/date_providers.h"
#include "core/device_data_service.h"
#include "core/game_state_machine.h"
#include "core/internet_access_check_service.h"
#include "core/localization_service.h"
#include "core/log_service.h"
#include "core/random_service.h"
#include "engine/container/container.h"

namespace game {

void InstallCore(engine::Container& services) {
  services.Add<AppInfoService>();
  services.Add<DeviceDataService>();
  services.Add<InternetAccessCheckService>();
  services.Add<LocalizationService>();
  services.Add<LogService>();
  services.Add<RandomService>();
  services.Add<UtcDateProvider>();
  // The two factories are separate types, although they add nothing to StateFactory. Each
  // machine's constructor names its own factory type, so neither machine can be given the other's.
  services.Add<GameStateFactory>();
  services.Add<GameStateMachine>();
  services.Add<LevelStateFactory>();
  services.Add<LevelStateMachine>();
}

}  // namespace game
