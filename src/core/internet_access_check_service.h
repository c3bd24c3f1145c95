// Checks whether the internet can be reached:
//
//   if (co_await _internet.HasInternet()) …
//
// No server is asked, because ads and content are on the device. The answer is yes unless the
// program was started without a network.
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

  /// Returns true if the internet can be reached. Also reports this through Completed.
  engine::Task<bool> HasInternet();
  /// Tells whether a check is still running. Always false, because HasInternet answers at once.
  bool IsActiveChecking() const { return false; }

  engine::Event<bool> Completed;

 private:
  engine::Network& _network;
};

}  // namespace game
