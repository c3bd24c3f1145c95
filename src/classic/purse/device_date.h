// Returns the time of the device's clock. Gifts use this clock, because their days begin at 3 a.m.
// in the player's own time zone. Testers can change the time (FakeDateProvider).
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
