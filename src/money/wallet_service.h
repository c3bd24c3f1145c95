// Changes the player's money, stars (called "prestige" in the code) and cups. All changes are
// reported to analytics, together with the place where they happened. The wallet does not save. The
// caller saves the change together with its other changes.
//
//   if (_wallet.CanWithdrawCoins(Money, price)) _wallet.WithdrawCoins(Money, price, "buy_moto");
//   else _wallet.WarnSignal(Money);            // the counter of that currency shakes
//
// Throws if an amount is below 1 or more than the player has, or if the wallet does not have this
// currency. In these cases nothing changes.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/balance_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"

namespace game {

class PersistenceProgressService;
class SendAnalyticService;

class WalletService {
 public:
  WalletService(PersistenceProgressService& progress, SendAnalyticService& analytics)
      : _progress(progress), _analytics(analytics) {}

  /// Reported when the player wants to buy something but has too little of this currency.
  engine::Event<CurrencyTypeId> CantWithdrawCurrency;

  void AddCoins(CurrencyTypeId currency, int amount, const std::string& place);
  void AddCoins(const Price& price, const std::string& place) {
    AddCoins(price.CurrencyTypeId, price.Amount, place);
  }
  void WithdrawCoins(CurrencyTypeId currency, int amount, const std::string& place);
  bool CanWithdrawCoins(CurrencyTypeId currency, int amount) const;
  void WarnSignal(CurrencyTypeId currency) { CantWithdrawCurrency(currency); }

  /// Returns none if the player can pay all these prices together. Otherwise returns the first
  /// currency of which the player has too little.
  std::optional<CurrencyTypeId> LacksFor(const std::vector<Price>& prices) const;
  void Pay(const std::vector<Price>& prices, const std::string& place);

 private:
  /// Returns how much of this currency the player has. Throws if the wallet does not have this
  /// currency.
  int Balance(CurrencyTypeId currency) const;

  PersistenceProgressService& _progress;
  SendAnalyticService& _analytics;
};

}  // namespace game
