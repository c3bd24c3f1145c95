/*
 * Asks the network again on each call; no result is kept.
 */
#include "core/device_data_service.h"

#include "engine/device/network.h"

namespace game {

bool DeviceDataService::IsInternetEnabled() const {
  return _network.IsReachable();
}

}  // namespace game
