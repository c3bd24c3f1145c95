// Where named events can go: nowhere (as players have it), to the log, to several services, or on
// to another one with facts about session and device added.
//
// Two kinds tell how each level begins and ends. Whoever wants to hear them joins the others:
//
//   services.Get<MultiAnalyticService>().Add(report);
#pragma once
#include <vector>

#include "ads_analytics/analytic_event.h"

namespace engine {
class World;
}

namespace game {

class DeviceDataService;
class GameService;
class ITimerService;
class LevelDescriptionService;
class PersistenceProgressService;
class Race;
struct AnalyticsData;

class IAnalyticService {
 public:
  virtual ~IAnalyticService() = default;
  virtual void Send(const AnalyticEvent& event) = 0;
  /// Once, when the session begins.
  virtual void Bootstrap() {}
};

class NullableAnalyticService final : public IAnalyticService {
 public:
  void Send(const AnalyticEvent&) override {}
};

/// To the log.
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

/// To the log, with those facts, while a tester plays; else nowhere.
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

/// Whoever sends an event sends it to all of these.
class MultiAnalyticService final : public IAnalyticService {
 public:
  explicit MultiAnalyticService(AnalyticServiceForTesters& log) : _services{&log} {}
  void Add(IAnalyticService& service) { _services.push_back(&service); }

  /// In order. An error in one goes to the caller, and the rest is left out.
  void Send(const AnalyticEvent& event) override;
  void Bootstrap() override;

 private:
  std::vector<IAnalyticService*> _services;
};

/// Tells of levels by named events. SendAnalyticService calls it with what it reports itself.
class SendCustomAnalyticService {
 public:
  SendCustomAnalyticService(IAnalyticService& analytics, PersistenceProgressService& progress,
                            Race& race, LevelDescriptionService& levels, ITimerService& timer,
                            engine::World& world)
      : _analytics(analytics),
        _progress(progress),
        _race(race),
        _levels(levels),
        _timer(timer),
        _world(world) {}
  virtual ~SendCustomAnalyticService() = default;

  void StartLevel();
  /// `distance` in m.
  void FinishLevel(GameResult result, float distance);

 protected:
  virtual LevelFacts DescribeLevel() const;

 private:
  IAnalyticService& _analytics;
  PersistenceProgressService& _progress;
  Race& _race;
  LevelDescriptionService& _levels;
  ITimerService& _timer;
  engine::World& _world;
};

}  // namespace game
