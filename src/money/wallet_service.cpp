/*
 * Each change checks the amount, reads the balance, then changes it and reports the amount and the
 * earlier balance to analytics. Balance decides which currencies the wallet holds, and throws for
 * the others before anything is changed. To take several prices at once, call LacksFor first, and
 * Pay with the same list only if it returns none.
 */
#include "money/wallet_service.h"

#include <fmt/format.h>

#include <array>
#include <stdexcept>

#include "ads_analytics/send_analytic_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

namespace {

// The text "amountcan't" has a missing space. Keep it, so that one search finds this error in the
// reports of every version.
void ThrowIfBelowOne(int amount) {
  if (amount < 1)
    throw std::out_of_range(fmt::format("amountcan't be less 1. You value {0}", amount));
}

}  // namespace

// Adds up the prices per currency, so that two prices in one currency must be affordable together.
// With 100 money and prices of 60 and 50, the first sum passes, the second is 110, and Money is
// returned. An empty list lacks nothing.
std::optional<CurrencyTypeId> WalletService::LacksFor(const std::vector<Price>& prices) const {
  std::array<int64_t, 4> sums{};
  for (const auto& price : prices) {
    ThrowIfBelowOne(price.Amount);
    auto& sum = sums.at(static_cast<size_t>(price.CurrencyTypeId));
    sum += price.Amount;
    // The sum has 64 bits and is compared with INT32_MAX before the cast, which could not hold a
    // larger value.
    if (sum > INT32_MAX || !CanWithdrawCoins(price.CurrencyTypeId, static_cast<int>(sum)))
      return price.CurrencyTypeId;
  }
  return {};
}

void WalletService::Pay(const std::vector<Price>& prices, const std::string& place) {
  // Each price is withdrawn on its own. If a later one throws, the earlier ones stay paid.
  for (const auto& price : prices) WithdrawCoins(price.CurrencyTypeId, price.Amount, place);
}

int WalletService::Balance(CurrencyTypeId currency) const {
  const auto& progress = _progress.Player().Progress;
  switch (currency) {
    case CurrencyTypeId::Money:
      return progress.Money;
    case CurrencyTypeId::Prestige:
      return progress.Prestige;
    case CurrencyTypeId::Cup:
      return progress.Cup;
    default:
      throw std::out_of_range(fmt::format("currencyTypedId: nobody can hold {} ({})",
                                          engine::NameOf(currency), static_cast<int>(currency)));
  }
}

void WalletService::AddCoins(CurrencyTypeId currency, int amount, const std::string& place) {
  ThrowIfBelowOne(amount);
  const int before = Balance(currency);
  auto& progress = _progress.Player().Progress;
  switch (currency) {
    case CurrencyTypeId::Prestige:
      progress.AddPrestige(amount);
      break;
    case CurrencyTypeId::Money:
      progress.AddMoney(amount);
      break;
    default:
      // Only Cup gets here, because Balance has already thrown for any other currency.
      progress.AddCup(amount);
  }
  _analytics.ResourceIncome(currency, amount, before, place);
}

void WalletService::WithdrawCoins(CurrencyTypeId currency, int amount, const std::string& place) {
  ThrowIfBelowOne(amount);
  const int before = Balance(currency);
  if (before < amount)
    throw std::logic_error(
        fmt::format("amountcan't be more than player have. Player have {0} you try withdraw {1}",
                    before, amount));
  auto& progress = _progress.Player().Progress;
  switch (currency) {
    case CurrencyTypeId::Prestige:
      progress.WithdrawPrestige(amount);
      break;
    case CurrencyTypeId::Money:
      progress.WithdrawMoney(amount);
      break;
    default:
      progress.WithdrawCup(amount);
  }
  _analytics.ResourceOutcome(currency, amount, before, place);
}

bool WalletService::CanWithdrawCoins(CurrencyTypeId currency, int amount) const {
  ThrowIfBelowOne(amount);
  // Helmets are tested first, because Balance throws for them.
  return currency != CurrencyTypeId::Helmets && Balance(currency) >= amount;
}

}  // namespace game
