// What the publisher is told about the player's way: levels begun and ended, money moved, things
// gained, screens seen. Each call is one line in the log and one report; nothing comes back.
#pragma once
#include <string>

#include "data/type_ids.h"
#include "engine/enum_names.h"

namespace game {

/// How a level was left.
NAMED_ENUM(GameResult, Win, Lose, Restart, ToGarage, SoftLose);

class ISendAnalyticService {
 public:
  virtual ~ISendAnalyticService() = default;

  /// `distance` in m; the place counts only for a level that was completed.
  virtual void FinishLevel(GameResult result, float distance, int place) = 0;
  virtual void StartLevel() = 0;
  virtual void GameStarted() = 0;
  virtual void GarageShowed() = 0;
  virtual void ItemIncome(const std::string& name) = 0;

  // Before the balance changes. Soft is money, hard is prestige.
  virtual void SoftIncome(int amount, const std::string& place) = 0;
  virtual void SoftOutcome(int amount, const std::string& place) = 0;
  virtual void HardIncome(int amount, const std::string& place) = 0;
  virtual void HardOutcome(int amount, const std::string& place) = 0;
  /// `total` is what the player had before.
  virtual void ResourceIncome(CurrencyTypeId resource, int amount, int total,
                              const std::string& place) = 0;
  virtual void ResourceOutcome(CurrencyTypeId resource, int amount, int total,
                               const std::string& place) = 0;

  /// A video was offered.
  virtual void RewardedOffer(const std::string& place) = 0;
  // Content that the player had to wait for, and that was fetched in time.
  virtual void BlockLoadContent(const std::string& key) = 0;
  virtual void PreloadContent(const std::string& key) = 0;

  // The screens that follow a race. The third is the lobby's menu.
  virtual void FirstFinalWindow() = 0;
  virtual void SecondFinalWindow() = 0;
  virtual void ThirdFinalWindow() = 0;
  virtual void Screen(ScreenType screen) = 0;
};

}  // namespace game
