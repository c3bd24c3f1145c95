// Collects what the player earns in a race and pays it into the wallet at the finish. The result
// window shows it, and a video may add more.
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

  /// Raised when an amount changes.
  engine::Event<CurrencyTypeId> RewardChanged;

  // Earned in this race so far.
  virtual int Money() const = 0;
  virtual int Cups() const = 0;
  virtual int Prestige() const = 0;

  /// `placementPostfix`: tells analytics where the money came from.
  virtual void AddMoney(int amount, std::string placementPostfix = {}) = 0;
  virtual void AddCups(int amount) = 0;
  virtual void AddPrestige(int amount) = 0;
  /// Pays everything that is not paid yet. After that, riding earns nothing more. Does not save:
  /// the caller does, together with the race's other changes.
  virtual void Pay() = 0;
  /// Returns how much of the money is already paid.
  virtual int PaidMoney() const = 0;
  /// Adds money to a race that is already paid. Pays and saves at once.
  virtual void PayMore(int money, std::string placementPostfix) = 0;
  /// Drops everything that is not paid yet.
  virtual void CleanUp() = 0;
};

class RaceRewardService final : public IRaceRewardService, public engine::IInitializable {
 public:
  RaceRewardService(Race& race, WalletService& wallet, ISaveLoadService& saving)
      : _race(race), _wallet(wallet), _saving(saving) {}

  /// Makes each race start with nothing earned.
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
  bool _isPaid = false;  // paid, so riding earns nothing more
  std::string _placementPostfix;
};

}  // namespace game
