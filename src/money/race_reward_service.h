// What the player earns in one race: collected while he rides, counted up and multiplied in the
// result window, then paid into the wallet.
#pragma once
#include <string>

#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/container/container.h"

namespace game {

class ISaveLoadService;
class IWalletService;
class Race;

class IRaceRewardService {
 public:
  virtual ~IRaceRewardService() = default;

  /// Which pending amount has changed.
  engine::Event<CurrencyTypeId> RewardChanged;

  // Pending.
  virtual int Money() const = 0;
  virtual int Cups() const = 0;
  virtual int Prestige() const = 0;

  /// `placementPostfix` tells analytics where the last of it came from.
  virtual void AddMoney(int amount, std::string placementPostfix = {}) = 0;
  virtual void AddCups(int amount) = 0;
  virtual void AddPrestige(int amount) = 0;
  virtual void DoubleMoney() = 0;
  /// Forgets it all without a word.
  virtual void CleanUp() = 0;
  /// Pays it into the wallet and saves.
  virtual void CollectReward() = 0;
};

class RaceRewardService final : public IRaceRewardService, public engine::IInitializable {
 public:
  RaceRewardService(Race& race, IWalletService& wallet, ISaveLoadService& saving)
      : _race(race), _wallet(wallet), _saving(saving) {}

  /// Each race begins with nothing earned.
  void Initialize() override;
  int Money() const override { return _money; }
  int Cups() const override { return _cups; }
  int Prestige() const override { return _prestige; }
  void AddMoney(int amount, std::string placementPostfix) override;
  void AddCups(int amount) override;
  void AddPrestige(int amount) override;
  void DoubleMoney() override;
  void CleanUp() override;
  void CollectReward() override;

 private:
  Race& _race;
  IWalletService& _wallet;
  ISaveLoadService& _saving;
  int _money = 0;
  int _cups = 0;
  int _prestige = 0;
  std::string _placementPostfix;
};

}  // namespace game
