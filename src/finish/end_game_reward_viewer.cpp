#include "finish/end_game_reward_viewer.h"

#include "money/race_reward_service.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/fly_currency_particle.h"
#include "ui/text_count_renderer.h"

namespace game {

namespace {
constexpr float CountTime = 0.6f;  // s
constexpr float PurseTime = 1.1f;  // s, while coins arrive
}  // namespace

void EndGameRewardViewer::Constructor(IRaceRewardService& reward,
                                      IPersistenceProgressService& progress) {
  _rewardService = &reward;
  _progress = &progress;
}

void EndGameRewardViewer::OnEnabled() {
  _rewardService->RewardChanged.Add(this, &EndGameRewardViewer::UpdateCurrency);
  coins->Arrived.Add(this, &EndGameRewardViewer::CoinArrived);
  purse->ForceChangeCount(_progress->Player().Progress.Money - _rewardService->PaidMoney());
}
void EndGameRewardViewer::OnDisabled() {
  _rewardService->RewardChanged.RemoveAll(this);
  coins->Arrived.RemoveAll(this);
}

void EndGameRewardViewer::ShowMoney() {
  _isShown = true;
  UpdateCurrency(CurrencyTypeId::Money);
}

void EndGameRewardViewer::UpdateCurrency(CurrencyTypeId currency) {
  if (_isShown && currency == CurrencyTypeId::Money)
    moneys->OnValueChanged(_rewardService->Money(), CountTime);
}

void EndGameRewardViewer::CleanReward() {
  _isShown = false;
  if (moneys->Count() == 0) return;
  motion.SetBool("Paying", true);
  constexpr int MoneyPerCoin = 100, MostAtOnce = 6;  // more follow while it counts
  coins->GenerateParticle(std::clamp(moneys->Count() / MoneyPerCoin, 1, MostAtOnce));
  moneys->Clear();
}

void EndGameRewardViewer::CoinArrived() {
  motion.Play("Add");
  const int money = _progress->Player().Progress.Money;
  if (purse->Count() != money && !purse->IsCounting()) purse->OnValueChanged(money, PurseTime);
}

bool EndGameRewardViewer::IsActive() const {
  return moneys->IsCounting() || coins->IsFlying() || purse->IsCounting();
}

}  // namespace game
