// The one way by which the player's money, prestige and cups change. Each movement is reported with
// a word for the place in the game where it happened. The wallet does not save: whoever pays also
// changes something else, and saves both together.
//
//   if (_wallet.CanWithdrawCoins(Money, price)) _wallet.WithdrawCoins(Money, price, "buy_moto");
//   else _wallet.WarnSignal(Money);            // the counter of that currency shakes
//
// An amount below 1, more than the player has, and a currency that nobody can hold are errors, and
// nothing changes.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/balance_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"

namespace ads_analytics {
class ISendAnalyticService;
}
namespace core {
class IPersistenceProgressService;
}

namespace economy {

class IWalletService {
 public:
  virtual ~IWalletService() = default;

  /// The player wanted something that costs more of this than he has.
  engine::Event<core::CurrencyTypeId> CantWithdrawCurrency;

  virtual void AddCoins(core::CurrencyTypeId currency, int amount, const std::string& place) = 0;
  void AddCoins(const core::Price& price, const std::string& place) {
    AddCoins(price.CurrencyTypeId, price.Amount, place);
  }
  virtual void WithdrawCoins(core::CurrencyTypeId currency, int amount,
                             const std::string& place) = 0;
  virtual bool CanWithdrawCoins(core::CurrencyTypeId currency, int amount) const = 0;
  void WarnSignal(core::CurrencyTypeId currency) { CantWithdrawCurrency(currency); }

  // Prices in several parts. Parts of one currency are added up before anything is asked.
  /// The first currency that the player has too little of; none if he can pay it all.
  std::optional<core::CurrencyTypeId> LacksFor(const std::vector<core::Price>& prices) const;
  void Pay(const std::vector<core::Price>& prices, const std::string& place);
};

class WalletService final : public IWalletService {
 public:
  WalletService(core::IPersistenceProgressService& progress,
                ads_analytics::ISendAnalyticService& analytics)
      : _progress(progress), _analytics(analytics) {}

  using IWalletService::AddCoins;
  void AddCoins(core::CurrencyTypeId currency, int amount, const std::string& place) override;
  void WithdrawCoins(core::CurrencyTypeId currency, int amount, const std::string& place) override;
  bool CanWithdrawCoins(core::CurrencyTypeId currency, int amount) const override;

 private:
  /// Throws for what is no balance.
  int Balance(core::CurrencyTypeId currency) const;

  core::IPersistenceProgressService& _progress;
  ads_analytics::ISendAnalyticService& _analytics;
};

}  // namespace economy
