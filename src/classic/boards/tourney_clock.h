// Returns the same time for all players, so that a tourney ends everywhere at once. The time comes
// from a server, or from the device until the server answers. Testers can change it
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
