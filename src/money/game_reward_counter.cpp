/*
 * Listens to three trick chains and turns each trick into money and nitro. All three kinds share
 * Pay, and each keeps its own rates, count and streak total. The end of a streak clears only that
 * kind's total.
 */
#include "money/game_reward_counter.h"

#include "money/race_reward_service.h"

namespace game {

// Replaces each record as a whole, so the counts and streak totals also return to 0.
void GameRewardCounter::Initialize(const BalanceStaticData& balance) {
  const auto& pay = balance.Rewards;
  const auto& rules = balance.Gameplay;
  _overtakes = {pay.Overtake, rules.HasNitroForOvertake ? rules.NitroPerOvertake : 0};
  _nearMisses = {pay.NearMiss, rules.NitroPerNearMiss};
  _touchDowns = {pay.TouchDown, rules.NitroPerTouchDown};
}

void GameRewardCounter::OnCreated() {
  overtakeChain->Overtake.Add(this, &GameRewardCounter::AddOvertake);
  nearMissChain->NearMiss.Add(this, &GameRewardCounter::AddNearMiss);
  touchDownChain->TouchDown.Add(this, &GameRewardCounter::AddTouchDown);
  overtakeChain->StreakEnded.Add(this, &GameRewardCounter::OvertakesStreakEnded);
  nearMissChain->StreakEnded.Add(this, &GameRewardCounter::NearMissStreakEnded);
  touchDownChain->StreakEnded.Add(this, &GameRewardCounter::TouchDownStreakEnded);
}

void GameRewardCounter::Pay(Trick& trick, const TrickChain& chain, const RewardAdded& added) {
  // The first trick of a streak has index 0 and earns no streak pay. With a Reward of 10 and a
  // StreakPay of 5, the third trick pays 20 and the total becomes 45.
  const int index = chain.Streak() - 1;
  const int amount = trick.pay.Reward + trick.pay.StreakPay * index;
  const bool takesNitro =
      nitro->CanUseNitro && nitro->NormalizedCount() < 1 && !(paysNitroAtOnce && nitro->IsActive());
  const float points = takesNitro ? trick.nitro : 0;
  ++trick.count;
  trick.streakTotal += amount;
  added(trick.streakTotal, index, points);
  _reward->AddMoney(amount);
  if (points > 0) FillTank(points);
}

engine::Routine GameRewardCounter::FillTank(float points) {
  if (!paysNitroAtOnce) co_await engine::Seconds(NitroDelay);
  nitro->Add(points);
}

}  // namespace game
