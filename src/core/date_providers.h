// Classes that return the current time. The daily league and the classic game's leaderboards use
// the time of a server, so that players can't cheat by changing the clock of their device.
//
//   IDateProvider               the interface
//   ├ CurrentDateProvider       the device's clock, local time
//   ├ UtcDateProvider           a time server's clock, UTC
//   └ FakeDateProvider          another provider's time, shifted for debugging
#pragma once
#include <functional>
#include <memory>
#include <span>

#include "engine/device/clock.h"

namespace engine {
class Network;
}

namespace game {

class IDateProvider {
 public:
  virtual ~IDateProvider() = default;
  virtual engine::Date Date() = 0;
};

class CurrentDateProvider final : public IDateProvider {
 public:
  engine::Date Date() override { return engine::Date::Now(); }
};

/// Asks the time server in the background, at most once an hour. After a failure it waits a minute.
/// Until the server has answered, and after a failure, the device's clock is used.
class UtcDateProvider final : public IDateProvider {
 public:
  // The server is asked for the time again after this many seconds. Between its answers, the game
  // counts the time itself.
  double cacheLifetime = 3600;

  /// Asks the server for the time. Runs on a separate thread, so it may be slow. Throws if there is
  /// no answer.
  using Query = std::function<engine::Date()>;

  explicit UtcDateProvider(engine::Network& network);
  UtcDateProvider(engine::Network& network, Query query);

  engine::Date Date() override;
  /// True until the server has answered for the first time. Until then, Date() returns the device's
  /// time, which may be wrong.
  bool IsUnsure();

  /// Reads the time from the server's answer. Throws if the answer is incomplete or contains no
  /// time.
  static engine::Date ReadAnswer(std::span<const uint8_t> answer);

 private:
  struct Request;

  void Ask();
  void TakeAnswer();

  engine::Network& _network;
  Query _query;
  std::shared_ptr<Request> _request;  // not set if no request is running
  // Time in the server's last answer. A stopwatch counts on from there. Not set if the time is
  // unknown.
  engine::Date _networkTime;
  engine::Stopwatch _sinceNetworkTime;
  engine::Stopwatch _sinceFailure;
  bool _hasFailed = false;
};

/// Shifts the time for debugging. All objects of this class use the same shift.
class FakeDateProvider final : public IDateProvider {
 public:
  explicit FakeDateProvider(IDateProvider& provider) : _provider(provider) {}
  engine::Date Date() override { return _provider.Date().PlusSeconds(3600.0 * _shift); }

  void AddHours(int hours) { _shift += hours; }
  void SubtractHours(int hours) { _shift -= hours; }
  void Reset() { _shift = 0; }

 private:
  IDateProvider& _provider;
  inline static int _shift = 0;  // hours by which the time is shifted
};

}  // namespace game
