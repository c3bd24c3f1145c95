/*
 * Runs the end of a race as one timed sequence. Initialize connects the events and starts
 * EndGameProcess, which waits until the continue button or the multiplied reward sets `_isDone`,
 * then collects the reward and leaves. Meanwhile OnUpdate moves the shown money towards the
 * reward, at the speed that MoneyChanged sets.
 */
#include "garage_ui/end_game_window.h"

#include "ads_analytics/ads_service.h"
#include "economy/race_reward_service.h"

namespace garage_ui {

using engine::RealSeconds;
using engine::Time;

void EndGameWindow::Constructor(economy::IRaceRewardService& reward,
                                ads_analytics::IAdsService& ads, RaceExits& exits) {
  _reward = &reward;
  _ads = &ads;
  _exits = &exits;
}

void EndGameWindow::Display(int playerPlace, const ClubReport&, const MotoReport&) {
  title->text = playerPlace <= 1 ? "YOU WIN" : "PLACE " + std::to_string(playerPlace);
}

void EndGameWindow::Initialize() {
  _reward->RewardChanged.Add(this, &EndGameWindow::MoneyChanged);
  continueButton->Clicked.Add(this, &EndGameWindow::Continue);
  continueButton->object.SetActive(false);
  rewardMultiplier->MultiplierRewardCollected.Add(this, &EndGameWindow::Continue);
  rewardMultiplier->Init(_reward->Money());
  EndGameProcess();
}

void EndGameWindow::CleanUp() {
  _reward->RewardChanged.RemoveAll(this);
}

void EndGameWindow::MoneyChanged(core::CurrencyTypeId currency) {
  constexpr float CountTime = 0.6f;  // s
  if (currency != core::CurrencyTypeId::Money) return;
  // Takes the speed from the gap, so a count of any size lasts 0.6 s. From 0 to 300 it is 500 a
  // second.
  _countSpeed = std::abs(static_cast<float>(_reward->Money()) - _shownMoney) / CountTime;
}

void EndGameWindow::OnUpdate() {
  _shownMoney = engine::MoveTowards(_shownMoney, static_cast<float>(_reward->Money()),
                                    _countSpeed * Time::RealDelta());
  moneyText->text = std::to_string(engine::RoundToInt(_shownMoney));
}

engine::Routine EndGameWindow::EndGameProcess() {
  co_await RealSeconds(0.75);
  MoneyChanged(core::CurrencyTypeId::Money);
  co_await RealSeconds(0.85);
  rewardMultiplier->StartMultiplier();
  co_await RealSeconds(0.5);
  continueButton->object.SetActive(true);
  // Waits for a flag, not for the event, so a multiplied reward that was collected before this
  // line still counts.
  co_await engine::Until([this] { return _isDone; });
  continueButton->interactable = false;
  // Once the arrow was stopped, the longer wait leaves time for the 0.6 s count to the new sum.
  co_await RealSeconds(rewardMultiplier->IsStopped() ? 1.3 : 0.1);
  SetEnabled(false);  // the figure stays; the money is in the wallet
  // Must come before Leave, because ToLobby clears the reward.
  _reward->CollectReward();
  _ads->ShowInterstitial(ads_analytics::placements::LevelComplete);
  Leave(*_exits, _leadsToGarage ? &RaceExits::ToLobby : &RaceExits::NextLevel);
}

}  // namespace garage_ui
