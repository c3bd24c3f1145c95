// Where named events can go: nowhere (as players have it), to the log, to several services, or on
// to another one with facts about session and device added.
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

class MultiAnalyticService final : public IAnalyticService {
 public:
  explicit MultiAnalyticService(std::vector<IAnalyticService*> services)
      : _services(std::move(services)) {}
  /// In order. An error in one goes to the caller, and the rest is left out.
  void Send(const AnalyticEvent& event) override;
  void Bootstrap() override;

 private:
  std::vector<IAnalyticService*> _services;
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

/// Tells of levels by named events, and refuses everything else that ISendAnalyticService knows.
class SendCustomAnalyticService final : public ISendAnalyticService {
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

  void FinishLevel(GameResult result, float distance, int place) override;
  void StartLevel() override;
  void GameStarted() override { Refuse("GameStarted"); }
  void GarageShowed() override { Refuse("GarageShowed"); }
  void ItemIncome(const std::string&) override { Refuse("ItemIncome"); }
  void SoftIncome(int, const std::string&) override { Refuse("SoftIncome"); }
  void SoftOutcome(int, const std::string&) override { Refuse("SoftOutcome"); }
  void HardIncome(int, const std::string&) override { Refuse("HardIncome"); }
  void HardOutcome(int, const std::string&) override { Refuse("HardOutcome"); }
  void ResourceIncome(CurrencyTypeId, int, int, const std::string&) override {
    Refuse("ResourceIncome");
  }
  void ResourceOutcome(CurrencyTypeId, int, int, const std::string&) override {
    Refuse("ResourceOutcome");
  }
  void RewardedOffer(const std::string&) override { Refuse("RewardedOffer"); }
  void BlockLoadContent(const std::string&) override { Refuse("BlockLoadContent"); }
  void PreloadContent(const std::string&) override { Refuse("PreloadContent"); }
  void FirstFinalWindow() override { Refuse("FirstFinalWindow"); }
  void SecondFinalWindow() override { Refuse("SecondFinalWindow"); }
  void ThirdFinalWindow() override { Refuse("ThirdFinalWindow"); }
  void Screen(ScreenType) override { Refuse("Screen"); }

 private:
  [[noreturn]] static void Refuse(const char* what);
  LevelFacts DescribeLevel() const;

  IAnalyticService& _analytics;
  PersistenceProgressService& _progress;
  Race& _race;
  LevelDescriptionService& _levels;
  ITimerService& _timer;
  engine::World& _world;
};

}  // namespace game
