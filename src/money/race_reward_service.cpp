#include "money/race_reward_service.h"

#include "money/wallet_service.h"
#include "race/race.h"
#include "save/i_save_load_service.h"

namespace game {

void RaceRewardService::Initialize() {
  _race.Began.Add(this, &RaceRewardService::CleanUp);
}

void RaceRewardService::AddMoney(int amount, std::string placementPostfix) {
  _placementPostfix = std::move(placementPostfix);
  _money += amount;
  RewardChanged(CurrencyTypeId::Money);
}
void RaceRewardService::AddCups(int amount) {
  _cups += amount;
  RewardChanged(CurrencyTypeId::Cup);
}
void RaceRewardService::AddPrestige(int amount) {
  _prestige += amount;
  RewardChanged(CurrencyTypeId::Prestige);
}
void RaceRewardService::DoubleMoney() {
  _money *= 2;
  RewardChanged(CurrencyTypeId::Money);
}

void RaceRewardService::CleanUp() {
  _money = _cups = _prestige = 0;
}

void RaceRewardService::CollectReward() {
  const std::string place = "result_screen";
  if (_money >= 1) {
    _wallet.AddCoins(CurrencyTypeId::Money, _money, place + _placementPostfix);
    RewardChanged(CurrencyTypeId::Money);  // while the amount still stands here
  }
  if (_cups >= 1) _wallet.AddCoins(CurrencyTypeId::Cup, _cups, place);
  if (_prestige >= 1) _wallet.AddCoins(CurrencyTypeId::Prestige, _prestige, place);
  CleanUp();
  _saving.SaveProgress();
}

}  // namespace game
