// Reports the player's actions to the publisher: levels started and ended, money earned and spent,
// new items, and opened screens. Each call sends one report and writes one line to the log.
#pragma once
#include <string>

#include "data/type_ids.h"
#include "engine/enum_names.h"

namespace game {

class LogService;
class PersistenceProgressService;
class SendCustomAnalyticService;
class StaticDataService;
class TimerService;
struct LevelCompleteEventData;

/// How the player left a level.
NAMED_ENUM(GameResult, Win, Lose, Restart, ToGarage, SoftLose);

class SendAnalyticService {
 public:
  SendAnalyticService(PersistenceProgressService& progress, TimerService& timer,
                      StaticDataService& staticData, LogService& log,
                      SendCustomAnalyticService& levels)
      : _progress(progress), _timer(timer), _staticData(staticData), _log(log), _levels(levels) {}

  /// Reports the end of a level. `distance` is the distance ridden, m. `place` is the player's
  /// place at the finish. Leave it out if the player did not get there.
  void FinishLevel(GameResult result, float distance, int place = 0);
  void StartLevel();
  void GameStarted();
  void GarageShowed();
  void ItemIncome(const std::string& name);

  // Report any currency that the player earns or spends. `total` is what the player had before.
  // Money (soft currency) and stars (hard currency) also have a report of their own.
  void ResourceIncome(CurrencyTypeId resource, int amount, int total, const std::string& place);
  void ResourceOutcome(CurrencyTypeId resource, int amount, int total, const std::string& place);

  /// Reports that the player saw an offer to watch a video.
  void RewardedOffer(const std::string& place);
  // BlockLoadContent reports a download for which the player had to wait. PreloadContent reports a
  // download that was complete before the player needed it.
  void BlockLoadContent(const std::string& key);
  void PreloadContent(const std::string& key);

  // Report that a screen after a race was opened. The third screen is the lobby.
  void FirstFinalWindow() { FinishScreen("finish_sc1"); }
  void ThirdFinalWindow() { FinishScreen("menu_sc"); }
  void Screen(ScreenType screen);

 private:
  /// Returns the next level to win, counted from 1.
  int Level() const;
  bool Owns(MotoTypeId moto) const;
  LevelCompleteEventData DescribeRace(int place) const;
  void ResourceMovement(const char* movement, CurrencyTypeId resource, int amount, int total,
                        const std::string& place);
  void FinishScreen(const char* name);
  void Log(const std::string& line) const;

  PersistenceProgressService& _progress;
  TimerService& _timer;
  StaticDataService& _staticData;
  LogService& _log;
  SendCustomAnalyticService& _levels;
};

}  // namespace game
