// Now, by the player's own clock: his gifts follow his days. Testers move it (FakeDateProvider).
#pragma once
#include "core/date_providers.h"

namespace classic {

class DeviceDate final : public game::IDateProvider {
 public:
  engine::Date Date() override { return _moved.Date(); }

 private:
  game::CurrentDateProvider _device;
  game::FakeDateProvider _moved{_device};
};

}  // namespace classic
