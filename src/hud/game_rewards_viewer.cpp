#include "hud/game_rewards_viewer.h"

#include "money/game_reward_counter.h"
#include "race/race.h"

namespace game {

void GameRewardViewer::Initialize(engine::Ref<NitroView> nitroView) {
  _nitroView = nitroView;
  _isShowed = false;
  object.SetActive(false);
}

void GameRewardViewer::Add(int totalValue, int streak, float nitro) {
  _ending.Stop();
  _nitro = nitro;
  streakCount->text = streak > 0 ? "X" + std::to_string(streak + 1) : "";
  rewardCount->text = "+" + std::to_string(totalValue);
  if (streak == 0 || !object.IsActiveItself())
    Show();
  else
    animator.Play("Add");
}

void GameRewardViewer::Filler(float value) {
  constexpr float WarningShare = 0.2f;
  filler->fill = value;
  const bool isShort = value <= WarningShare;
  if (isShort && !_isSignaled && _isShowed) animator.Play("Signal");
  _isSignaled = isShort;
}

void GameRewardViewer::Show() {
  object.SetActive(true);
  _isShowed = true;
  _isSignaled = false;
  filler->fill = 1;
  animator.Play("Show");
}

/// Hides the line for a kind of trick when its streak ends. If the streak was full, first leaves
/// the player some time to read the money.
engine::Routine GameRewardViewer::HideWhenRead() {
  constexpr float ReadingTime = 0.8f;  // s
  const bool isFull = filler->fill > 0;
  if (isFull) co_await engine::Seconds(ReadingTime);
  Hide();
}

void GameRewardViewer::Hide() {
  if (!_isShowed) return;
  _isShowed = false;
  animator.Play("Hide");
}

void GameRewardViewer::CreateNitroReward() {
  _coins.Stop();
  _coins = ShowCoinsReward();
  if (_nitro <= 0) return;
  auto& token = nitroRewardField->object.Child("NitroReward", nitroReward);
  const auto flying = token.Get<NitroRewardFlyObject>();
  // Takes the token out of this part of the HUD, which may disappear before the token flies.
  flying->token->MoveInto(*_nitroView->sky);
  flying->text->text = "+" + std::to_string(engine::RoundToInt(_nitro * 10));
  flying->Fly(_nitroView);
}

engine::Routine GameRewardViewer::ShowCoinsReward() {
  // The next trick must follow within some time. The money fades out when less than this share of
  // that time is left.
  constexpr float FadeOutShare = 0.2f;
  coinsReward.Play("Show");
  co_await engine::Until([this] { return filler->fill < FadeOutShare; });
  coinsReward.Play("Hide");
}

void GameRewardsViewer::Constructor(Race& race) {
  _race = &race;
  for (const auto& viewer : {overtakeViewer, nearMissViewer, touchDownViewer})
    viewer->Initialize(nitroView);
  if (!race.player) return;
  const auto counter = race.player->Get<GameRewardCounter>();
  const auto death = race.player->Get<MotoDeath>();
  const auto follow = [&death](GameRewardViewer& viewer, GameRewardCounter::RewardAdded& added,
                               TrickChain& chain) {
    added.Add(&viewer, &GameRewardViewer::Add);
    chain.TimerChanged.Add(&viewer, &GameRewardViewer::Filler);
    chain.StreakEnded.Add(&viewer, &GameRewardViewer::EndStreak);
    // A crash hides the streak, even if there is still time for the next trick.
    death->Died.Add(&viewer, &GameRewardViewer::Hide);
  };
  follow(*overtakeViewer, counter->OvertakeRewardAdded, *counter->overtakeChain);
  follow(*nearMissViewer, counter->NearMissRewardAdded, *counter->nearMissChain);
  follow(*touchDownViewer, counter->TouchDownRewardAdded, *counter->touchDownChain);
}

void GameRewardsViewer::OnUpdate() {
  constexpr float FadeRate = 4;  // how fast the lines fade, 1/s
  const auto &player = _race->player, &gate = _race->gate;
  if (!player || !gate) return;
  const float ahead = gate->transform.Position().z - player->transform.Position().z;
  lines->alpha = engine::MoveTowards(lines->alpha, ahead < gateInView ? 0 : 1,
                                     FadeRate * engine::Time::Delta());
}

}  // namespace game
