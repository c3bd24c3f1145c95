// What time it is, for things that must not follow a clock the player has turned: the daily league
// and the leaderboards of the older layer.
//
//   IDateProvider               asks for "now"
//   ├ CurrentDateProvider       the device's clock, local time
//   ├ UtcDateProvider           a time server's, UTC
//   └ FakeDateProvider          another provider's, shifted for debugging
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

/// Asks the server in the background, at most once an hour, a minute after a failure. Until it has
/// answered, and after a failure, the device's clock counts.
class UtcDateProvider final : public IDateProvider {
 public:
  double cacheLifetime = 3600;  // s; the known time goes on until the next answer has come

  /// Runs on a thread of its own and may take its time; throws if there is no answer.
  using Query = std::function<engine::Date()>;

  explicit UtcDateProvider(engine::Network& network);
  UtcDateProvider(engine::Network& network, Query query);

  engine::Date Date() override;
  /// Nobody knows yet whether the device's clock is right, but the server is being asked.
  bool IsUnsure();

  /// Throws unless it is the full answer of a server that knows the time.
  static engine::Date ReadAnswer(std::span<const uint8_t> answer);

 private:
  struct Request;

  void Ask();
  void TakeAnswer();

  engine::Network& _network;
  Query _query;
  std::shared_ptr<Request> _request;  // none: nobody was asked
  engine::Date _networkTime;          // when the stopwatch was started; not set: nobody knows it
  engine::Stopwatch _sinceNetworkTime;
  engine::Stopwatch _sinceFailure;
  bool _hasFailed = false;
};

/// All of them share one shift.
class FakeDateProvider final : public IDateProvider {
 public:
  explicit FakeDateProvider(IDateProvider& provider) : _provider(provider) {}
  engine::Date Date() override { return _provider.Date().PlusSeconds(3600.0 * _shift); }

  void AddHours(int hours) { _shift += hours; }
  void SubtractHours(int hours) { _shift -= hours; }
  void Reset() { _shift = 0; }

 private:
  IDateProvider& _provider;
  inline static int _shift = 0;  // hours
};

}  // namespace game
