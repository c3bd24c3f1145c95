// Calculates rewards for races and prices of upgrades. All amounts are multiples of five.
#pragma once
#include "data/type_ids.h"

namespace game {

class StaticDataService;

class PriceService {
 public:
  explicit PriceService(StaticDataService& staticData) : _staticData(staticData) {}

  // Money for a race. `level` starts at 1. Every fifth level pays half as much again.
  int WinRewardFor(int level) const;
  int LoseRewardFor(int level) const;
  /// Returns `percent` of the money for a win on this level.
  int ShareOfWin(int percent, int level) const;
  // Club points for a race. `level` starts at 0.
  int ClubPointsForWin(int level) const;
  int ClubPointsForLose(int level) const;

  /// Returns the price of an upgrade. The first one has level 2. Each further one costs a tenth
  /// more.
  int UpgradePrice(int firstUpgradePrice, int level) const;
  /// Returns the price of a bike's first upgrade. `motoSerial`: the bike's position in the
  /// progression, from 1.
  int FirstUpgradePriceFor(int motoSerial) const;
  /// Returns the same by type. Bikes outside the progression cost as much as its first bike, or as
  /// its last if they are unlocked with videos.
  int FirstUpgradePriceFor(MotoTypeId moto) const;

  /// Returns the bike's position in the progression, from 1. 0 if it is not part of it.
  int GetSerial(MotoTypeId moto) const;

 private:
  int BaseReward(int level) const;
  float ClubCoefficient(int level) const;
  /// Returns the position whose prices apply to the bike.
  int SerialToCountAs(MotoTypeId moto) const;

  StaticDataService& _staticData;
};

}  // namespace game
