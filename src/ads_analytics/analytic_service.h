// Where named events can go: nowhere (as players have it), to the log, or on to another service
// with facts about session and device added.
#pragma once
#include "ads_analytics/analytic_event.h"

namespace game {

class DeviceDataService;
class GameService;
class PersistenceProgressService;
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

}  // namespace game
