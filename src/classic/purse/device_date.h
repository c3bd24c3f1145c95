// Returns the time of the player's own clock. Gifts use it, so that they follow the player's days.
// Testers can change it (FakeDateProvider).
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
