// What the device says of itself. The desktop goes by the rules of the first phone kind and gives
// its own facts.
#pragma once
#include "core/i_device_data_service.h"
#include "engine/device/facts.h"

namespace engine {
class Network;
}

namespace game {

class DeviceDataService final : public IDeviceDataService {
 public:
  DeviceDataService(engine::DeviceFacts& facts, engine::Network& network)
      : _facts(facts), _network(network) {}

  std::string Platform() const override { return "android"; }
  std::string OperatingSystemVersion() const override;
  std::string DeviceId() const override { return _facts.id; }
  std::string OperatingSystem() const override { return _facts.system; }
  std::string DeviceModel() const override { return _facts.model; }
  std::string DeviceLanguage() const override { return _facts.language; }
  bool IsInternetEnabled() const override;
  bool IsWifiEnabled() const override { return IsInternetEnabled(); }  // it has no other
  int ProcessorFrequency() const override { return _facts.processorFrequency; }
  int ProcessorCount() const override { return _facts.processorCount; }
  std::string ProcessorType() const override { return _facts.processor; }

 private:
  engine::DeviceFacts& _facts;
  engine::Network& _network;
};

}  // namespace game
