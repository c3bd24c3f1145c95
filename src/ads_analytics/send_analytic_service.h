// What the publisher is told about the player's way: levels begun and ended, money moved, things
// gained, screens seen. Each call is one line in the log and one report, of the player's tree as it
// is then; nothing comes back.
#pragma once
#include <string>

#include "data/type_ids.h"
#include "engine/enum_names.h"

namespace engine {
class Analytics;
}

namespace game {

class ITimerService;
class LogService;
class PersistenceProgressService;
class Race;
class SendCustomAnalyticService;
class StaticDataService;
struct LevelCompleteEventData;

/// How a level was left.
NAMED_ENUM(GameResult, Win, Lose, Restart, ToGarage, SoftLose);

class SendAnalyticService {
 public:
  SendAnalyticService(PersistenceProgressService& progress, Race& race, ITimerService& timer,
                      StaticDataService& staticData, LogService& log, engine::Analytics& sdk,
                      SendCustomAnalyticService& levels)
      : _progress(progress),
        _race(race),
        _timer(timer),
        _staticData(staticData),
        _log(log),
        _sdk(sdk),
        _levels(levels) {}

  /// `distance` in m; the place counts only for a level that was completed.
  void FinishLevel(GameResult result, float distance, int place);
  void StartLevel();
  void GameStarted();
  void GarageShowed();
  void ItemIncome(const std::string& name);

  // Before the balance changes. Soft is money, hard is prestige.
  void SoftIncome(int amount, const std::string& place);
  void SoftOutcome(int amount, const std::string& place);
  void HardIncome(int amount, const std::string& place);
  void HardOutcome(int amount, const std::string& place);
  /// `total` is what the player had before.
  void ResourceIncome(CurrencyTypeId resource, int amount, int total, const std::string& place);
  void ResourceOutcome(CurrencyTypeId resource, int amount, int total, const std::string& place);

  /// A video was offered.
  void RewardedOffer(const std::string& place);
  // Content that the player had to wait for, and that was fetched in time.
  void BlockLoadContent(const std::string& key);
  void PreloadContent(const std::string& key);

  // The screens that follow a race. The third is the lobby's menu.
  void FirstFinalWindow() { FinishScreen("finish_sc1"); }
  void ThirdFinalWindow() { FinishScreen("menu_sc"); }
  void Screen(ScreenType screen);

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
  SendCustomAnalyticService& _levels;
};

}  // namespace game
