// The same time for everybody, so that a tourney ends everywhere at once: a time server's, and the
// device's until that one has answered. Testers move it (FakeDateProvider).
#pragma once
#include "core/date_providers.h"

namespace classic {

class TourneyClock : public game::IDateProvider {};

class UtcTourneyClock final : public TourneyClock {
 public:
  explicit UtcTourneyClock(game::UtcDateProvider& utc) : _moved(utc) {}
  engine::Date Date() override { return _moved.Date(); }

 private:
  game::FakeDateProvider _moved;
};

}  // namespace classic
