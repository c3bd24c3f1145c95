// Ads and content lie on the device, so no outside server is asked: the internet is there unless
// this run was started without a network.
#pragma once
#include "core/i_internet_access_check_service.h"

namespace engine {
class Network;
}

namespace game {

class InternetAccessCheckService final : public IInternetAccessCheckService {
 public:
  explicit InternetAccessCheckService(engine::Network& network) : _network(network) {}
  engine::Task<bool> HasInternet() override;
  bool IsActiveChecking() const override { return false; }

 private:
  engine::Network& _network;
};

}  // namespace game
