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

namespace game {

class PersistenceProgressService;
class SendAnalyticService;

class WalletService {
 public:
  WalletService(PersistenceProgressService& progress, SendAnalyticService& analytics)
      : _progress(progress), _analytics(analytics) {}

  /// The player wanted something that costs more of this than he has.
  engine::Event<CurrencyTypeId> CantWithdrawCurrency;

  void AddCoins(CurrencyTypeId currency, int amount, const std::string& place);
  void AddCoins(const Price& price, const std::string& place) {
    AddCoins(price.CurrencyTypeId, price.Amount, place);
  }
  void WithdrawCoins(CurrencyTypeId currency, int amount, const std::string& place);
  bool CanWithdrawCoins(CurrencyTypeId currency, int amount) const;
  void WarnSignal(CurrencyTypeId currency) { CantWithdrawCurrency(currency); }

  // Prices in several parts. Parts of one currency are added up before anything is asked.
  /// The first currency that the player has too little of; none if he can pay it all.
  std::optional<CurrencyTypeId> LacksFor(const std::vector<Price>& prices) const;
  void Pay(const std::vector<Price>& prices, const std::string& place);

 private:
  /// Throws for what is no balance.
  int Balance(CurrencyTypeId currency) const;

  PersistenceProgressService& _progress;
  SendAnalyticService& _analytics;
};

}  // namespace game
