// Changes the player's money, prestige and cups. All changes go through here and are reported to
// analytics with the place where they happened. The wallet does not save: the caller does, together
// with its other changes.
//
//   if (_wallet.CanWithdrawCoins(Money, price)) _wallet.WithdrawCoins(Money, price, "buy_moto");
//   else _wallet.WarnSignal(Money);            // the counter of that currency shakes
//
// Throws if an amount is below 1 or more than the player has, or if there is no balance in that
// currency. Then nothing changes.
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

  /// Raised when the player wants something but has too little of this currency.
  engine::Event<CurrencyTypeId> CantWithdrawCurrency;

  void AddCoins(CurrencyTypeId currency, int amount, const std::string& place);
  void AddCoins(const Price& price, const std::string& place) {
    AddCoins(price.CurrencyTypeId, price.Amount, place);
  }
  void WithdrawCoins(CurrencyTypeId currency, int amount, const std::string& place);
  bool CanWithdrawCoins(CurrencyTypeId currency, int amount) const;
  void WarnSignal(CurrencyTypeId currency) { CantWithdrawCurrency(currency); }

  /// Returns the first currency of which the player has too little. None if there is enough. Prices
  /// in the same currency are added up first.
  std::optional<CurrencyTypeId> LacksFor(const std::vector<Price>& prices) const;
  void Pay(const std::vector<Price>& prices, const std::string& place);

 private:
  /// Returns a balance. Throws if the currency has none.
  int Balance(CurrencyTypeId currency) const;

  PersistenceProgressService& _progress;
  SendAnalyticService& _analytics;
};

}  // namespace game
