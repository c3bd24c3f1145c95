#include "money/game_reward_counter.h"

#include "money/race_reward_service.h"

namespace game {

void GameRewardCounter::Initialize(TrickReward overtake, TrickReward nearMiss,
                                   TrickReward touchdown) {
  _overtakes.pay = overtake;
  _nearMisses.pay = nearMiss;
  _touchDowns.pay = touchdown;
}

void GameRewardCounter::OnCreated() {
  overtakeChain->Overtake.Add(this, &GameRewardCounter::AddOvertake);
  nearMissChain->NearMiss.Add(this, &GameRewardCounter::AddNearMiss);
  touchDownChain->TouchDown.Add(this, &GameRewardCounter::AddTouchDown);
  overtakeChain->StreakEnded.Add(this, &GameRewardCounter::OvertakesStreakEnded);
  nearMissChain->StreakEnded.Add(this, &GameRewardCounter::NearMissStreakEnded);
  touchDownChain->StreakEnded.Add(this, &GameRewardCounter::TouchDownStreakEnded);
}

void GameRewardCounter::Pay(Trick& trick, const TrickChain& chain,
                            const engine::Event<int, int>& added) {
  const int index = chain.Streak() - 1;
  const int amount = trick.pay.Reward + trick.pay.StreakPay * index;
  ++trick.count;
  trick.streakTotal += amount;
  added(trick.streakTotal, index);
  _reward->AddMoney(amount);
}

}  // namespace game
