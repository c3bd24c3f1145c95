// Tells the publisher; see ISendAnalyticService. Reads the player's tree at the moment of the call.
#pragma once
#include "ads_analytics/send_analytic_service.h"

namespace engine {
class Analytics;
}

namespace game {

class ITimerService;
class LogService;
class PersistenceProgressService;
class Race;
class StaticDataService;
struct LevelCompleteEventData;

// Implements ISendAnalyticService on top of the publisher's kit. All its members are references,
// so it keeps no state of its own, and whatever it needs to remember between calls has to live in
// one of these services.
class SendQuorbelAnalyticService final : public ISendAnalyticService {
 public:
  // Stores the references and does nothing else. The services must outlive this object.
  SendQuorbelAnalyticService(PersistenceProgressService& progress, Race& race, ITimerService& timer,
                             StaticDataService& staticData, LogService& log, engine::Analytics& sdk)
      : _progress(progress),
        _race(race),
        _timer(timer),
        _staticData(staticData),
        _log(log),
        _sdk(sdk) {}

  // `place` has no default here, so a call through this class must pass it, even if the player did
  // not reach the finish.
  void FinishLevel(GameResult result, float distance, int place) override;
  void StartLevel() override;
  void GameStarted() override;
  void GarageShowed() override;
  void ItemIncome(const std::string& name) override;
  // The four methods for soft and hard currency take no total, unlike ResourceIncome and
  // ResourceOutcome, whose callers must supply it.
  void SoftIncome(int amount, const std::string& place) override;
  void SoftOutcome(int amount, const std::string& place) override;
  void HardIncome(int amount, const std::string& place) override;
  void HardOutcome(int amount, const std::string& place) override;
  void ResourceIncome(CurrencyTypeId resource, int amount, int total,
                      const std::string& place) override;
  void ResourceOutcome(CurrencyTypeId resource, int amount, int total,
                       const std::string& place) override;
  void RewardedOffer(const std::string& place) override;
  void BlockLoadContent(const std::string& key) override;
  void PreloadContent(const std::string& key) override;
  // The three final windows differ only in the name that they pass to FinishScreen. The name tells
  // them apart, so each needs its own.
  void FirstFinalWindow() override { FinishScreen("finish_sc1"); }
  void SecondFinalWindow() override { FinishScreen("finish_sc2"); }
  void ThirdFinalWindow() override { FinishScreen("menu_sc"); }
  void Screen(ScreenType screen) override;

 private:
  /// The player's level, counted from 1.
  int Level() const;
  bool Owns(MotoTypeId moto) const;
  LevelCompleteEventData DescribeRace(int place) const;
  void ResourceMovement(const char* movement, CurrencyTypeId resource, int amount, int total,
                        const std::string& place);
  void FinishScreen(const char* name);
  void Log(const std::string& line) const;

  PersistenceProgressService& _progress;
  Race& _race;
  ITimerService& _timer;
  StaticDataService& _staticData;
  LogService& _log;
  engine::Analytics& _sdk;
};

}  // namespace game
