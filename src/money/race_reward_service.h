// What the player earns in one race: collected while he rides, paid into the wallet at the gate,
// and counted up in the result window, where a video may add to it.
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

  /// Which pending amount has changed.
  engine::Event<CurrencyTypeId> RewardChanged;

  // Earned so far.
  virtual int Money() const = 0;
  virtual int Cups() const = 0;
  virtual int Prestige() const = 0;

  /// `placementPostfix` tells analytics where the last of it came from.
  virtual void AddMoney(int amount, std::string placementPostfix = {}) = 0;
  virtual void AddCups(int amount) = 0;
  virtual void AddPrestige(int amount) = 0;
  /// Puts into the wallet what is not there yet, and ends the earning. Whoever calls it saves,
  /// together with what else the race has changed.
  virtual void Pay() = 0;
  /// So much of the money is in the wallet already.
  virtual int PaidMoney() const = 0;
  /// More for a race that is paid: in the wallet and saved with this call.
  virtual void PayMore(int money, std::string placementPostfix) = 0;
  /// Forgets it all without a word. What is paid stays paid.
  virtual void CleanUp() = 0;
};

class RaceRewardService final : public IRaceRewardService, public engine::IInitializable {
 public:
  RaceRewardService(Race& race, WalletService& wallet, ISaveLoadService& saving)
      : _race(race), _wallet(wallet), _saving(saving) {}

  /// Each race begins with nothing earned.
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
  bool _isPaid = false;  // and so nothing more is earned by riding
  std::string _placementPostfix;
};

}  // namespace game
