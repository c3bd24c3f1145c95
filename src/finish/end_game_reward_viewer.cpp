#include "finish/end_game_reward_viewer.h"

#include <algorithm>

#include "engine/ui/ui.h"
#include "money/race_reward_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/fly_currency_particle.h"
#include "ui/text_count_renderer.h"

namespace game {

namespace {
constexpr float CountTime = 0.6f;  // seconds in which the money of the race counts up
constexpr float PurseTime = 1.1f;  // seconds in which the player's total money counts up
}  // namespace

void EndGameRewardViewer::Constructor(IRaceRewardService& reward,
                                      PersistenceProgressService& progress) {
  _rewardService = &reward;
  _progress = &progress;
}

void EndGameRewardViewer::OnCreated() {
  _rewardService->RewardChanged.Add(this, &EndGameRewardViewer::UpdateCurrency);
  coins->Arrived.Add(this, &EndGameRewardViewer::CoinArrived);
  purse->ForceChangeCount(_progress->Player().Progress.Money - _rewardService->PaidMoney());
  for (Prize& prize : prizes) {
    const int earned = Earned(prize);
    if (prize.seen) prize.seen->SetActive(earned > 0);
    if (prize.earned) prize.earned->text = std::to_string(earned);
    prize.purse->ForceChangeCount(Owned(prize) - earned);
    prize.flying->Arrived.Add(this, [this, &prize] {
      prize.motion.Play("Add");
      prize.purse->ForceChangeCount(Owned(prize));
    });
  }
}

int EndGameRewardViewer::Earned(const Prize& prize) const {
  return prize.currency == CurrencyTypeId::Cup ? _rewardService->Cups()
                                               : _rewardService->Prestige();
}
int EndGameRewardViewer::Owned(const Prize& prize) const {
  const auto& purse = _progress->Player().Progress;
  return prize.currency == CurrencyTypeId::Cup ? purse.Cup : purse.Prestige;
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
  _isPaid = true;
  FlyPrizes();
  if (moneys->Count() == 0) return;
  motion.SetBool("Paying", true);
  // The money flies to the player's total as coins, one for every `MoneyPerCoin`. At most
  // `MostAtOnce` coins fly at first. More follow while the money counts down.
  constexpr int MoneyPerCoin = 100, MostAtOnce = 6;
  coins->GenerateParticle(std::clamp(moneys->Count() / MoneyPerCoin, 1, MostAtOnce));
  moneys->Clear();
}

void EndGameRewardViewer::FlyPrizes() {
  constexpr int MostAtOnce = 5;
  for (Prize& prize : prizes) {
    const int earned = Earned(prize);
    if (earned <= 0) continue;
    prize.motion.SetBool("Paying", true);
    prize.flying->GenerateParticle(std::min(earned, MostAtOnce));
    if (prize.seen) prize.seen->SetActive(false);
  }
}

/// Fades the number out when it has counted down to 0. A 0 would look as if the player had won
/// nothing.
void EndGameRewardViewer::OnUpdate() {
  constexpr float FadeTime = 0.2f;  // seconds until the number is invisible
  if (!_isPaid || moneys->IsCounting()) return;
  float& alpha = Get<engine::Rectangle>()->alpha;
  alpha = engine::MoveTowards(alpha, 0, engine::Time::RealDelta() / FadeTime);
}

void EndGameRewardViewer::CoinArrived() {
  motion.Play("Add");
  const int money = _progress->Player().Progress.Money;
  if (purse->Count() != money && !purse->IsCounting()) purse->OnValueChanged(money, PurseTime);
}

bool EndGameRewardViewer::IsActive() const {
  return moneys->IsCounting() || coins->IsFlying() || purse->IsCounting() ||
         std::ranges::any_of(prizes, [](const Prize& prize) { return prize.flying->IsFlying(); });
}

}  // namespace game
