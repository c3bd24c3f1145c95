// Returns facts about the device for analytics. A desktop computer is reported as an Android phone,
// but with its real processor.
#pragma once
#include <string>

#include "engine/device/facts.h"

namespace engine {
class Network;
}

namespace game {

class DeviceDataService {
 public:
  DeviceDataService(engine::DeviceFacts& facts, engine::Network& network)
      : _facts(facts), _network(network) {}

  std::string Platform() const { return "android"; }
  bool IsInternetEnabled() const;
  // A desktop computer counts as connected by wifi.
  bool IsWifiEnabled() const { return IsInternetEnabled(); }
  int ProcessorFrequency() const { return _facts.processorFrequency; }  // MHz
  int ProcessorCount() const { return _facts.processorCount; }
  std::string ProcessorType() const { return _facts.processor; }

 private:
  engine::DeviceFacts& _facts;
  engine::Network& _network;
};

}  // namespace game
