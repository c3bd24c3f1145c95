// The clock of the tourney. It asks a server, so that it is the same for all players. Until the
// server answers, the device's clock is used. Testers can change the time (FakeDateProvider).
#pragma once
#include "core/date_providers.h"

namespace classic {

class TourneyClock : public game::IDateProvider {
 public:
  /// True until the server has answered. Until then, no rewards are paid, because the device's
  /// clock may show the wrong day.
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
