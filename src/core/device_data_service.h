// Facts about the device, as analytics name them. The desktop goes by the rules of the first phone
// kind and gives its own facts.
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
  bool IsWifiEnabled() const { return IsInternetEnabled(); }            // it has no other
  int ProcessorFrequency() const { return _facts.processorFrequency; }  // MHz
  int ProcessorCount() const { return _facts.processorCount; }
  std::string ProcessorType() const { return _facts.processor; }

 private:
  engine::DeviceFacts& _facts;
  engine::Network& _network;
};

}  // namespace game
