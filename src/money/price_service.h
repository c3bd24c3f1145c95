// The formulas of the economy: what races pay, what upgrades cost. All money comes in fives.
#pragma once
#include "data/type_ids.h"

namespace game {

class IStaticDataService;

class IPriceService {
 public:
  virtual ~IPriceService() = default;

  // Money for a race; levels are counted from 1. Every fifth level pays half as much again.
  virtual int WinRewardFor(int level) const = 0;
  virtual int LoseRewardFor(int level) const = 0;
  // Club points for a race; levels are counted from 0.
  virtual int ClubPointsForWin(int level) const = 0;
  virtual int ClubPointsForLose(int level) const = 0;

  /// A series of prices that grow by a tenth. Its first level is 2.
  virtual int UpgradePrice(int firstUpgradePrice, int level) const = 0;
  /// Where the series of a bike begins, by its place among all (from 1).
  virtual int FirstUpgradePriceFor(int motoSerial) const = 0;
  /// The same for the bikes that levels give, by type. Others count as the first of these, those
  /// for ads as the last.
  virtual int FirstUpgradePriceFor(MotoTypeId moto) const = 0;
  virtual int UpgradesCountFor(MotoTypeId moto) const = 0;

  /// Levels give this bike.
  virtual bool IsProgression(MotoTypeId moto) const = 0;
  /// Its place among them, from 1; 0 for others.
  virtual int GetSerial(MotoTypeId moto) const = 0;
};

class PriceService final : public IPriceService {
 public:
  explicit PriceService(IStaticDataService& staticData) : _staticData(staticData) {}

  int WinRewardFor(int level) const override;
  int LoseRewardFor(int level) const override;
  int ClubPointsForWin(int level) const override;
  int ClubPointsForLose(int level) const override;
  int UpgradePrice(int firstUpgradePrice, int level) const override;
  int FirstUpgradePriceFor(int motoSerial) const override;
  int FirstUpgradePriceFor(MotoTypeId moto) const override;
  int UpgradesCountFor(MotoTypeId moto) const override;
  bool IsProgression(MotoTypeId moto) const override { return GetSerial(moto) > 0; }
  int GetSerial(MotoTypeId moto) const override;

 private:
  int BaseReward(int level) const;
  float ClubCoefficient(int level) const;
  /// The serial whose prices and counts hold for a bike.
  int SerialToCountAs(MotoTypeId moto) const;

  IStaticDataService& _staticData;
};

}  // namespace game
