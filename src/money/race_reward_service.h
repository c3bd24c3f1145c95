// Counts what the player earns in a race, and pays it into the wallet at the finish. The result
// window shows the amounts. A video may add more money.
#pragma once
#include <string>

#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/container/container.h"

namespace game {

class ISaveLoadService;
class Race;
class WalletService;

class IRaceRewardService {
 public:
  virtual ~IRaceRewardService() = default;

  /// Reported when an amount changes.
  engine::Event<CurrencyTypeId> RewardChanged;

  // These functions return what the player has earned in this race so far.
  virtual int Money() const = 0;
  virtual int Cups() const = 0;
  virtual int Prestige() const = 0;

  /// Adds to the reward. `placementPostfix` tells analytics where the money came from.
  virtual void AddMoney(int amount, std::string placementPostfix = {}) = 0;
  virtual void AddCups(int amount) = 0;
  virtual void AddPrestige(int amount) = 0;
  /// Pays everything that is not paid yet. Afterwards, riding earns nothing more. Does not save.
  /// The caller saves this together with the other changes of the race.
  virtual void Pay() = 0;
  /// Returns how much of the money is already paid.
  virtual int PaidMoney() const = 0;
  /// Adds money after the race was paid. Pays and saves it at once.
  virtual void PayMore(int money, std::string placementPostfix) = 0;
  /// Removes everything that is not paid yet.
  virtual void CleanUp() = 0;
};

class RaceRewardService final : public IRaceRewardService, public engine::IInitializable {
 public:
  RaceRewardService(Race& race, WalletService& wallet, ISaveLoadService& saving)
      : _race(race), _wallet(wallet), _saving(saving) {}

  /// Connects this service to the race, so that each race starts with no rewards.
  void Initialize() override;
  int Money() const override { return _earned.money; }
  int Cups() const override { return _earned.cups; }
  int Prestige() const override { return _earned.prestige; }
  void AddMoney(int amount, std::string placementPostfix) override;
  void AddCups(int amount) override;
  void AddPrestige(int amount) override;
  void Pay() override;
  int PaidMoney() const override { return _paid.money; }
  void PayMore(int money, std::string placementPostfix) override;
  void CleanUp() override {
    _earned = _paid = {};
    _isPaid = false;
  }

 private:
  Race& _race;
  WalletService& _wallet;
  ISaveLoadService& _saving;
  struct Amounts {
    int money = 0, cups = 0, prestige = 0;
  };
  Amounts _earned, _paid;
  bool _isPaid = false;  // true once the race is paid; from then on, riding earns nothing
  std::string _placementPostfix;
};

}  // namespace game
