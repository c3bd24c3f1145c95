/*
 * Shows the report of a won run and updates it when the player doubles the reward. The report has
 * to be set before the protected Initialize(), which reads it for the title, the button and the
 * cards. GetDoubleReward() starts a video, and CollectDoubleReward() then doubles the shared
 * RunReward, copies its earnings back into the report and shows them again.
 */
#include "classic/results/short_runs_win_window.h"

#include "ads_analytics/ads_service.h"
#include "classic/widgets/currency_renderer.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace classic {

using game::Icon;

void RewardRenderer::Show(const WinReward& reward) {
  switch (reward.Kind) {
    case WinRewardKind::Money:
      icon->sprite = Icon::Gem;
      break;
    case WinRewardKind::Gold:
      icon->sprite = Icon::Ticket;
      break;
    case WinRewardKind::NewJob:
      icon->sprite = Icon::Map;
      // A new level has no amount, so this returns before the plus sign and number are written.
      return description->Say("NEW LEVEL");
  }
  description->text = "+" + std::to_string(reward.Value);
}

void UIShortRunsWinWindow::Constructor(game::legacy::UISound& sound, RunReward& reward,
                                       game::IAdsService& ads, game::InfoPopups& popups) {
  FinalWindow::Constructor(sound);
  _reward = &reward;
  _ads = &ads;
  _popups = &popups;
}

void UIShortRunsWinWindow::Initialize() {
  FinalWindow::Initialize();
  title->Say(_report.status, _report.number);
  doubleButton->Clicked.Add(this, &UIShortRunsWinWindow::GetDoubleReward);
  doubleButton->label->Say("DOUBLE +{0}", _report.earned.Gems());
  Write();
}

void UIShortRunsWinWindow::ShowReward() {
  // Starts from the number now on display, so that doubling goes on from the first total.
  earnings->Show(_report.earned.OfRun(), earnings->Shown());
  Write();
  PointAppeared();
}

void UIShortRunsWinWindow::Write() {
  const RunReward::Earnings& earned = _report.earned;
  perfectRow->object.SetActive(earned.perfect > 0);
  perfectReward->text = "+" + std::to_string(earned.perfect);
  std::vector<WinReward> rewards{{.Kind = WinRewardKind::Money, .Value = earned.firstWin}};
  if (_report.opensLevel) rewards.push_back({.Kind = WinRewardKind::NewJob});
  if (earned.tickets > 0) rewards.push_back({.Kind = WinRewardKind::Gold, .Value = earned.tickets});
  // Cards without a reward are hidden: a new level without tickets makes two rewards, so a third
  // card stays off.
  for (size_t i = 0; i < cards.size(); ++i) {
    cards[i]->object.SetActive(i < rewards.size());
    if (i < rewards.size()) cards[i]->Show(rewards[i]);
  }
}

void UIShortRunsWinWindow::GetDoubleReward() {
  if (!_ads->IsRewardedVideoReady(Placement)) return _popups->ExplainMissingVideo();
  _ads->ShowRewardedVideo(Placement, this, &UIShortRunsWinWindow::CollectDoubleReward);
}

void UIShortRunsWinWindow::CollectDoubleReward() {
  _reward->Double();
  // The report has its own copy of the earnings. Without this line, ShowReward() would show the
  // old numbers.
  _report.earned = _reward->earned;
  doubleButton->interactable = false;
  doubleButton->icon->object.SetActive(false);
  doubleButton->label->Say("Doubled");
  ShowReward();
}

}  // namespace classic
