// Whether the internet can be reached:
//
//   if (co_await _internet.HasInternet()) …
//
// Ads and content lie on the device, so no outside server is asked: the internet is there unless
// this run was started without a network.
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

  /// Never fails.
  engine::Task<bool> HasInternet();
  /// A check was started and has not ended; Completed will tell.
  bool IsActiveChecking() const { return false; }

  engine::Event<bool> Completed;

 private:
  engine::Network& _network;
};

}  // namespace game
