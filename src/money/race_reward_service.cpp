/*
 * Keeps what the race has earned and what is already paid, and transfers only the difference to
 * the wallet. The start of a race clears both. Once paid, the race accepts further money only
 * through PayMore.
 */
#include "money/race_reward_service.h"

#include "money/wallet_service.h"
#include "race/race.h"
#include "save/i_save_load_service.h"

namespace game {

void RaceRewardService::Initialize() {
  _race.Began.Add(this, &RaceRewardService::CleanUp);
}

/// Adds money to the race's reward. Ignores money after the finish, because the race is already
/// paid.
void RaceRewardService::AddMoney(int amount, std::string placementPostfix) {
  if (_isPaid) return;
  _placementPostfix = std::move(placementPostfix);
  _earned.money += amount;
  RewardChanged(CurrencyTypeId::Money);
}
void RaceRewardService::AddCups(int amount) {
  if (_isPaid) return;
  _earned.cups += amount;
  RewardChanged(CurrencyTypeId::Cup);
}
void RaceRewardService::AddPrestige(int amount) {
  if (_isPaid) return;
  _earned.prestige += amount;
  RewardChanged(CurrencyTypeId::Prestige);
}

void RaceRewardService::Pay() {
  const auto pay = [&](CurrencyTypeId currency, int owed, const std::string& place) {
    if (owed > 0) _wallet.AddCoins(currency, owed, place);
  };
  const std::string place = "result_screen";
  // Remembers the old paid amounts and marks everything earned as paid. After 100 was paid,
  // PayMore with 50 raises the earned money to 150 and transfers only 50.
  const Amounts before = std::exchange(_paid, _earned);
  _isPaid = true;
  pay(CurrencyTypeId::Money, _earned.money - before.money, place + _placementPostfix);
  pay(CurrencyTypeId::Cup, _earned.cups - before.cups, place);
  pay(CurrencyTypeId::Prestige, _earned.prestige - before.prestige, place);
}

void RaceRewardService::PayMore(int money, std::string placementPostfix) {
  // Without this, AddMoney would ignore the amount. Pay sets the flag again.
  _isPaid = false;
  AddMoney(money, std::move(placementPostfix));
  Pay();
  _saving.SaveProgress();
}

}  // namespace game
