// Returns facts about the device for analytics. Desktop computers are reported as Android phones,
// but with their own values.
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
  // The desktop has no other kind of network.
  bool IsWifiEnabled() const { return IsInternetEnabled(); }
  int ProcessorFrequency() const { return _facts.processorFrequency; }  // MHz
  int ProcessorCount() const { return _facts.processorCount; }
  std::string ProcessorType() const { return _facts.processor; }

 private:
  engine::DeviceFacts& _facts;
  engine::Network& _network;
};

}  // namespace game
