#include "classic/results/short_runs_win_window.h"

#include "ads_analytics/ads_service.h"
#include "classic/widgets/currency_renderer.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace classic {

using game::Icon;

void RewardRenderer::Show(const WinReward& reward, int times) {
  switch (reward.Kind) {
    case WinRewardKind::Money:
      icon->sprite = Icon::Gem;
      break;
    case WinRewardKind::Gold:
      icon->sprite = Icon::Ticket;
      break;
    case WinRewardKind::NewJob:
      icon->sprite = Icon::Map;
      return description->Say("NEW LEVEL");
  }
  description->text = "+" + std::to_string(reward.Value * times);
}

void UIShortRunsWinWindow::Constructor(game::legacy::UISound& sound, game::IAdsService& ads,
                                       game::InfoPopups& popups) {
  FinalWindow::Constructor(sound);
  _ads = &ads;
  _popups = &popups;
}

void UIShortRunsWinWindow::SetReward(int level, int earning, int perfect,
                                     std::vector<WinReward> rewards) {
  title->Say("LEVEL {0} CLEARED", level);
  _earning = earning;
  perfectRow->object.SetActive(perfect > 0);
  perfectReward->text = "+" + std::to_string(perfect);
  _winRewards = std::move(rewards);
  int gems = earning;
  for (const WinReward& reward : _winRewards)
    if (reward.Kind == WinRewardKind::Money) gems += reward.Value;
  doubleButton->label->Say("DOUBLE +{0}", gems);
}

void UIShortRunsWinWindow::Initialize() {
  FinalWindow::Initialize();
  doubleButton->Clicked.Add(this, &UIShortRunsWinWindow::GetDoubleReward);
  for (const auto& card : cards) card->object.SetActive(false);
}

void UIShortRunsWinWindow::ShowReward() {
  earnings->Show(_isDoubleReward ? 2 * _earning : _earning, _isDoubleReward ? _earning : 0);
  for (size_t i = 0; i < std::min(cards.size(), _winRewards.size()); ++i) {
    cards[i]->object.SetActive(true);
    cards[i]->Show(_winRewards[i], _isDoubleReward ? 2 : 1);
  }
  PointAppeared();
}

void UIShortRunsWinWindow::GetDoubleReward() {
  if (!_ads->IsRewardedVideoReady(Placement)) return _popups->ExplainMissingVideo();
  _ads->ShowRewardedVideo(Placement, this, &UIShortRunsWinWindow::CollectDoubleReward);
}

void UIShortRunsWinWindow::CollectDoubleReward() {
  if (_isDoubleReward) return;
  _isDoubleReward = true;
  doubleButton->interactable = false;
  doubleButton->icon->object.SetActive(false);
  doubleButton->label->Say("Doubled");
  Doubled();
  ShowReward();
}

}  // namespace classic
