// The same time for everybody, so that a tourney ends everywhere at once: a time server's, and the
// device's until that one has answered. Testers move it (FakeDateProvider).
#pragma once
#include "core/date_providers.h"

namespace classic {

class TourneyClock : public game::IDateProvider {
 public:
  /// The server's first answer may still show another day: nothing is paid until then.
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
