// Checks whether the internet can be reached:
//
//   if (co_await _internet.HasInternet()) …
//
// The check asks no server, because ads and content are on the device. The answer is yes, unless
// the program was started without a network.
#pragma once
#include "engine/async/event.h"
#include "engine/async/task.h"

namespace engine {
class Network;
}

namespace game {

class InternetAccessCheckService {
 public:
  explicit InternetAccessCheckService(engine::Network& network) : _network(network) {}

  /// Returns the answer and reports Completed. Never throws.
  engine::Task<bool> HasInternet();
  /// True while a check is running.
  bool IsActiveChecking() const { return false; }

  engine::Event<bool> Completed;

 private:
  engine::Network& _network;
};

}  // namespace game
