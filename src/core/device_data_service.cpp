#include "core/device_data_service.h"

#include "engine/device/network.h"

namespace game {

std::string DeviceDataService::OperatingSystemVersion() const {
  return "Android " + _facts.system.substr(_facts.system.rfind(' ') + 1);
}
bool DeviceDataService::IsInternetEnabled() const {
  return _network.IsReachable();
}

}  // namespace game
