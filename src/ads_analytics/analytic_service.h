// Services that receive events for analytics, such as the start and the end of each level. To
// receive all events, add your own service:
//
//   services.Get<MultiAnalyticService>().Add(report);
//
// The game's own service writes the events of testers to the log. It ignores those of players.
#pragma once
#include <vector>

#include "ads_analytics/analytic_event.h"

namespace engine {
class World;
}

namespace game {

class DeviceDataService;
class GameService;
class LevelDescriptionService;
class PersistenceProgressService;
class Race;
class TimerService;
struct AnalyticsData;

class IAnalyticService {
 public:
  virtual ~IAnalyticService() = default;
  virtual void Send(const AnalyticEvent& event) = 0;
  /// Called once when the session starts.
  virtual void Bootstrap() {}
};

class NullableAnalyticService final : public IAnalyticService {
 public:
  void Send(const AnalyticEvent&) override {}
};

/// Writes events to the log.
class AnalyticService final : public IAnalyticService {
 public:
  void Send(const AnalyticEvent& event) override;
};

class AnalyticEnrichService final : public IAnalyticService {
 public:
  AnalyticEnrichService(IAnalyticService& next, PersistenceProgressService& progress,
                        DeviceDataService& device);
  void Send(const AnalyticEvent& event) override;

 private:
  IAnalyticService& _next;
  AnalyticsData& _analytics;
  DeviceDataService& _device;
};

/// For testers, writes events to the log, together with facts about the session and the device. For
/// players, ignores events.
class AnalyticServiceForTesters final : public IAnalyticService {
 public:
  AnalyticServiceForTesters(GameService& game, PersistenceProgressService& progress,
                            DeviceDataService& device)
      : _game(game), _progress(progress), _device(device) {}
  void Send(const AnalyticEvent& event) override;

 private:
  GameService& _game;
  PersistenceProgressService& _progress;
  DeviceDataService& _device;
  NullableAnalyticService _nowhere;
  AnalyticService _log;
};

/// Sends each event to several services.
class MultiAnalyticService final : public IAnalyticService {
 public:
  explicit MultiAnalyticService(AnalyticServiceForTesters& log) : _services{&log} {}
  void Add(IAnalyticService& service) { _services.push_back(&service); }

  /// Sends the event to all services, one after another. If one of them throws, the remaining ones
  /// do not get the event.
  void Send(const AnalyticEvent& event) override;
  void Bootstrap() override;

 private:
  std::vector<IAnalyticService*> _services;
};

/// Creates the events for the start and the end of a level. Called by SendAnalyticService.
class SendCustomAnalyticService {
 public:
  SendCustomAnalyticService(IAnalyticService& analytics, PersistenceProgressService& progress,
                            Race& race, LevelDescriptionService& levels, TimerService& timer,
                            engine::World& world)
      : _analytics(analytics),
        _progress(progress),
        _race(race),
        _levels(levels),
        _timer(timer),
        _world(world) {}
  virtual ~SendCustomAnalyticService() = default;

  void StartLevel();
  /// Reports the end of a level. `distance` is how far the player has ridden, m.
  void FinishLevel(GameResult result, float distance);
  virtual LevelFacts DescribeLevel() const;

 private:
  IAnalyticService& _analytics;
  PersistenceProgressService& _progress;
  Race& _race;
  LevelDescriptionService& _levels;
  TimerService& _timer;
  engine::World& _world;
};

}  // namespace game
