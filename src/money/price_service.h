// Calculates rewards for races and prices of upgrades. All amounts are multiples of five.
#pragma once
#include "data/type_ids.h"

namespace game {

class StaticDataService;

class PriceService {
 public:
  explicit PriceService(StaticDataService& staticData) : _staticData(staticData) {}

  // These functions return the money for a race. `level` is counted from 1. Every fifth level pays
  // 50% more.
  int WinRewardFor(int level) const;
  int LoseRewardFor(int level) const;
  /// Returns `percent` of the money for a win on this level.
  int ShareOfWin(int percent, int level) const;
  // These functions return the club points for a race. `level` is counted from 0.
  int ClubPointsForWin(int level) const;
  int ClubPointsForLose(int level) const;

  /// Returns the price of an upgrade. The first upgrade has `level` 2. Each further upgrade costs
  /// 10% more.
  int UpgradePrice(int firstUpgradePrice, int level) const;
  /// Returns the price of a bike's first upgrade. `motoSerial` is the bike's position in the order
  /// in which levels give bikes, from 1.
  int FirstUpgradePriceFor(int motoSerial) const;

  /// Returns the bike's position in the order in which levels give bikes, from 1. Returns 0 if no
  /// level gives this bike.
  int GetSerial(MotoTypeId moto) const;

 private:
  int BaseReward(int level) const;
  float ClubCoefficient(int level) const;

  StaticDataService& _staticData;
};

}  // namespace game
