#include "money/price_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "data/static_data.h"

namespace game {

namespace {

constexpr float UpgradeProgressPriceFactor = 1.1f;  // each upgrade costs 10% more than the last
// Every fifth level pays 50% more than the level before.
constexpr float LevelProgressRewardFactor = 1.5f;
// A win pays the base reward times this factor.
constexpr float LevelWinRewardFactor = 2.5f;
constexpr int FirstWinReward = 40;
constexpr int BaseUpgradePrice = 40;  // price of the first upgrade of the first bike
constexpr int RoundingStep = 5;
constexpr int FirstClubPoints = 3;  // club points for each of the first two levels
constexpr float LoseShareOfClubPoints = 0.67f;

/// Rounds to the nearest multiple of `step`. Halves are rounded away from 0.
int RoundToStep(float value, int step = RoundingStep) {
  return static_cast<int>(std::round(value / static_cast<float>(step))) * step;
}

void ThrowIfBelow(int lowest, int level) {
  if (level < lowest)
    throw std::out_of_range(fmt::format("level: {} is below the lowest one, {}", level, lowest));
}

}  // namespace

int PriceService::UpgradePrice(int firstUpgradePrice, int level) const {
  ThrowIfBelow(2, level);
  int price = firstUpgradePrice;
  for (int next = 3; next <= level; ++next)
    price = RoundToStep(static_cast<float>(price) * UpgradeProgressPriceFactor);
  return price;
}

int PriceService::FirstUpgradePriceFor(int motoSerial) const {
  return UpgradePrice(BaseUpgradePrice, motoSerial + 1);
}

int PriceService::GetSerial(MotoTypeId moto) const {
  int serial = 0;
  for (const auto& preset : _staticData.GetMotoProgressStaticData().MotoProgressPresets) {
    ++serial;
    if (preset.MotoTypeId == moto) return serial;
  }
  return 0;
}

/// Returns the base reward of a level. It grows by 15 with each level. Every fifth level pays 50%
/// more than the level before. The level after it continues from the lower reward.
int PriceService::BaseReward(int level) const {
  ThrowIfBelow(1, level);
  int ordinary = 0;  // reward of the last level without the extra 50%
  for (int next = 1; next <= level; ++next) {
    if (next <= 4)
      ordinary = 15 * next + 27;
    else if (next % 5 != 0)
      ordinary += 15;
    else if (next == level)
      return RoundToStep(static_cast<float>(ordinary) * LevelProgressRewardFactor);
  }
  return ordinary;
}

int PriceService::WinRewardFor(int level) const {
  const int base = BaseReward(level);
  if (level == 1) return FirstWinReward;
  return RoundToStep(static_cast<float>(base) * LevelWinRewardFactor);
}

int PriceService::LoseRewardFor(int level) const {
  return RoundToStep(static_cast<float>(BaseReward(level) + WinRewardFor(level)) * 0.5f);
}

int PriceService::ShareOfWin(int percent, int level) const {
  const auto share = static_cast<float>(percent) / 100;
  return std::max(RoundingStep, RoundToStep(static_cast<float>(WinRewardFor(level)) * share));
}

/// Returns how many times more club points this level gives than the first. The value grows slowly
/// at first, then faster, and slowly again near its maximum. It is rounded to one decimal.
float PriceService::ClubCoefficient(int level) const {
  ThrowIfBelow(1, level);
  const auto& curve = _staticData.Balance().GameBalance.ClubPoints;
  const float max = curve.MaxCoefficient, start = curve.StartCoefficient;
  const float fall = std::exp(-curve.CurveConstant * static_cast<float>(level));
  return std::round(max * start / ((max - start) * fall + start) * 10) / 10;
}

int PriceService::ClubPointsForWin(int level) const {
  if (level < 2) return FirstClubPoints;
  return static_cast<int>(std::floor(ClubCoefficient(level) * 3));
}

int PriceService::ClubPointsForLose(int level) const {
  const int points = ClubPointsForWin(level);
  if (level % 5 == 0) return points;
  return static_cast<int>(static_cast<float>(points) * LoseShareOfClubPoints);
}

}  // namespace game
