// The formulas of the economy: what races pay, what upgrades cost. All money comes in fives.
#pragma once
#include "data/type_ids.h"

namespace game {

class StaticDataService;

class PriceService {
 public:
  explicit PriceService(StaticDataService& staticData) : _staticData(staticData) {}

  // Money for a race; levels are counted from 1. Every fifth level pays half as much again.
  int WinRewardFor(int level) const;
  int LoseRewardFor(int level) const;
  /// So many percent of what a win pays there.
  int ShareOfWin(int percent, int level) const;
  // Club points for a race; levels are counted from 0.
  int ClubPointsForWin(int level) const;
  int ClubPointsForLose(int level) const;

  /// A series of prices that grow by a tenth. Its first level is 2.
  int UpgradePrice(int firstUpgradePrice, int level) const;
  /// Where the series of a bike begins, by its place among all (from 1).
  int FirstUpgradePriceFor(int motoSerial) const;
  /// The same for the bikes that levels give, by type. Others count as the first of these, those
  /// for ads as the last.
  int FirstUpgradePriceFor(MotoTypeId moto) const;

  /// Its place among them, from 1; 0 for others.
  int GetSerial(MotoTypeId moto) const;

 private:
  int BaseReward(int level) const;
  float ClubCoefficient(int level) const;
  /// The serial whose prices and counts hold for a bike.
  int SerialToCountAs(MotoTypeId moto) const;

  StaticDataService& _staticData;
};

}  // namespace game
