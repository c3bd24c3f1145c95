// Returns the time for the tourney, which is the same for all players. It comes from a server.
// Until the server answers, the device's clock is used. Testers can change the time
// (FakeDateProvider).
#pragma once
#include "core/date_providers.h"

namespace classic {

class TourneyClock : public game::IDateProvider {
 public:
  /// True until the server has answered. Rewards are not paid before, because the server's time may
  /// belong to another day.
  virtual bool IsUnsure() { return false; }
};

class UtcTourneyClock final : public TourneyClock {
 public:
  explicit UtcTourneyClock(game::UtcDateProvider& utc) : _utc(utc), _moved(utc) {}
  engine::Date Date() override { return _moved.Date(); }
  bool IsUnsure() override { return _utc.IsUnsure(); }

 private:
  game::UtcDateProvider& _utc;
  game::FakeDateProvider _moved;
};

}  // namespace classic
