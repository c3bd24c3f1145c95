/*
 * Plays the reward of a run as a sequence of timed lines, read from the report that
 * Initialize(report) stores. ElementsVisibility fills the cells one after another, sends gems to
 * the total and reveals the buttons at the end. If the player then watches a video, DoubleReward
 * fetches the doubled earnings and ShowDoubled updates the same cells in place. Both routines pair
 * cell i with entry i of Lines(), so the two must agree in order.
 */
#include "classic/results/reward_window.h"

#include <fmt/format.h>

#include "ads_analytics/ads_service.h"
#include "classic/purse/run_reward.h"
#include "classic/tourney/score_counter.h"
#include "classic/widgets/currency_renderer.h"
#include "classic/widgets/gem_particle.h"
#include "ui/element_motions.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace classic {

void RewardWindowCell::Show(std::string_view words, int value) {
  description->Say(words);
  valueForIcon->text = std::to_string(value);
  appearance->Show();
}

void RewardWindowCell::UpdateValue(int value) {
  valueForIcon->text = std::to_string(value);
  auto bumper = valueForIcon->Get<game::ElementBumper>();
  // The bumper is added when the value first changes and reused later, so the template need not
  // contain one.
  if (!bumper) bumper = valueForIcon->object.Add<game::ElementBumper>();
  bumper->Bump(0.175f, 0.3f);
}

void RewardWindow::Constructor(game::legacy::UISound& sound, RunReward& reward,
                               game::IAdsService& ads, game::InfoPopups& popups) {
  FinalWindow::Constructor(sound);
  _reward = &reward;
  _ads = &ads;
  _popups = &popups;
}

std::vector<RewardWindow::Line> RewardWindow::Lines() const {
  const RunReward::Earnings& earned = _report.earned;
  // Rescue pay has no line of its own: 700 for the distance and 200 for rescues give one line of
  // 900. Unpaid lines are dropped and later ones move up, so an index does not stand for a fixed
  // kind of reward. `cells` needs room for all six lines, because at() throws beyond its end.
  std::vector<Line> lines{{"Distance", earned.distance + earned.rescue},
                          {"Gems", earned.gems},
                          {"Overtakes", earned.overtakes},
                          {"Near misses", earned.nearMisses},
                          {"Win", earned.level},
                          {"Not a scratch", earned.perfect}};
  std::erase_if(lines, [](const Line& line) { return line.gems <= 0; });
  return lines;
}

void RewardWindow::Initialize() {
  FinalWindow::Initialize();
  aliveSign->object.SetActive(false);
  doubleButton->object.SetActive(false);
  doubleButton->Clicked.Add(this, &RewardWindow::AskForVideo);
  more->text = fmt::format("+{}", _report.earned.Gems());
}

/// Shows the number of rescued patients, over the reward for the distance. Then shows
/// how much the patients raise this reward.
engine::Task<> RewardWindow::ShowRescued() {
  alive->text = std::to_string(_report.rescued);
  aliveSign->object.SetActive(true);
  Whoosh();
  co_await engine::RealSeconds(0.75);
  aliveSign->Get<game::ElementShaker>()->Shake(0.1f, 12);
  co_await engine::RealSeconds(0.25);
  aliveSign->object.SetActive(false);
  co_await engine::RealSeconds(0.1);
  cells.front()->UpdateValue(Lines().front().gems);
  PointAppeared();
  co_await engine::RealSeconds(0.5);
}

engine::Routine RewardWindow::ElementsVisibility() {
  const RunReward::Earnings& earned = _report.earned;
  const auto lines = Lines();
  const bool areSeveralRescued = _report.rescued > 1 && earned.rescue > 0;
  for (size_t i = 0; i < lines.size(); ++i) {
    cells.at(i)->object.SetActive(true);
    // If several patients were rescued, the first line starts without their pay, for example at
    // 700, and ShowRescued raises it to 900.
    cells[i]->Show(lines[i].words, i == 0 && areSeveralRescued ? earned.distance : lines[i].gems);
    Whoosh();
    co_await engine::RealSeconds(delay);
  }
  if (areSeveralRescued) co_await ShowRescued();
  co_await engine::RealSeconds(delay);
  PointAppeared();
  for (const auto& cell : cells)
    if (cell->object.IsActive()) gems->StartGem(cell->icon->ScreenPosition(), 0, gemsOfALine);
  total->Show(earned.Gems(), 0);
  const auto add = [this](RewardWindowCell& cell, const char* words, int value) {
    if (value <= 0) return;
    cell.object.SetActive(true);
    cell.Show(words, value);
    Whoosh();
  };
  add(*tickets, "Tickets", earned.tickets);
  add(*rep, "Tourney points", _report.tourneyPoints);
  if (_report.tourneyPoints > 0) {
    rep->description->text += fmt::format(" +{}", _report.tourneyPoints);
    tourneyScore->ShowEarned(_report.tourneyPoints);
  }
  ShowNextButton();
  // A run without gems gets no video offer, even if it paid tickets or points.
  if (earned.Gems() == 0) co_return;
  _ads->InformAboutRewardedOffer(Placement);
  doubleButton->object.SetActive(true);
}

// --- the video

void RewardWindow::AskForVideo() {
  if (!_ads->IsRewardedVideoReady(Placement)) return _popups->ExplainMissingVideo();
  _ads->ShowRewardedVideo(Placement, this, &RewardWindow::DoubleReward);
}

void RewardWindow::DoubleReward() {
  // Double has to run before the copy, or the window would keep the old amounts.
  // ElementsVisibility is already done here, since the button appears in its last step.
  _reward->Double();
  _report.earned = _reward->earned;
  doubleButton->object.SetActive(false);
  _showing = ShowDoubled();
}

engine::Routine RewardWindow::ShowDoubled() {
  const auto lines = Lines();
  for (size_t i = 0; i < lines.size(); ++i) {
    co_await engine::RealSeconds(delay);
    cells.at(i)->UpdateValue(lines[i].gems);
    PointAppeared();
  }
  if (_report.earned.tickets > 0) tickets->UpdateValue(_report.earned.tickets);
  // The total goes on from the amount it shows now, whereas the first Show began at 0.
  total->Show(_report.earned.Gems(), total->Shown());
}

}  // namespace classic
