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
  valueForIcon->text = std::to_string(_value = value);
  appearance->Show();
}

void RewardWindowCell::UpdateValue(int value) {
  valueForIcon->text = std::to_string(_value = value);
  auto bumper = valueForIcon->Get<game::ElementBumper>();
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

void RewardWindow::Initialize(std::initializer_list<Line> lines, int ticketCount, int reputation) {
  _lines.clear();
  _sum = 0;
  for (const Line& line : lines) {
    if (line.gems <= 0) continue;
    _lines.push_back(line);
    _sum += line.gems;
  }
  _tickets = ticketCount;
  _rep = reputation;
}

void RewardWindow::Initialize() {
  FinalWindow::Initialize();
  aliveSign->object.SetActive(false);
  doubleButton->object.SetActive(false);
  doubleButton->Clicked.Add(this, &RewardWindow::AskForVideo);
  more->text = fmt::format("+{}", _sum);
}

/// Shows the number of rescued patients, such as "X2", over the reward for the distance. Then shows
/// how much the patients raise this reward.
engine::Task<> RewardWindow::ShowRescued() {
  alive->text = fmt::format("X{}", _rescued);
  aliveSign->object.SetActive(true);
  Whoosh();
  co_await engine::RealSeconds(0.75);
  aliveSign->Get<game::ElementShaker>()->Shake(0.1f, 12);
  co_await engine::RealSeconds(0.25);
  aliveSign->object.SetActive(false);
  co_await engine::RealSeconds(0.1);
  cells.front()->UpdateValue(_lines.front().gems);
  PointAppeared();
  co_await engine::RealSeconds(0.5);
}

engine::Routine RewardWindow::ElementsVisibility() {
  const bool areSeveralRescued = _rescued > 1 && !_lines.empty();
  for (size_t i = 0; i < std::min(_lines.size(), cells.size()); ++i) {
    cells[i]->object.SetActive(true);
    cells[i]->Show(_lines[i].words, i == 0 && areSeveralRescued ? _plainDistance : _lines[i].gems);
    Whoosh();
    co_await engine::RealSeconds(delay);
  }
  if (areSeveralRescued) co_await ShowRescued();
  co_await engine::RealSeconds(delay);
  PointAppeared();
  for (const auto& cell : cells)
    if (cell->object.IsActive()) gems->StartGem(cell->icon->ScreenPosition(), 0, gemsOfALine);
  total->Show(_sum, 0);
  const auto add = [this](RewardWindowCell& cell, const char* words, int value) {
    if (value <= 0) return;
    cell.object.SetActive(true);
    cell.Show(words, value);
    Whoosh();
  };
  add(*tickets, "Tickets", _tickets);
  add(*rep, "Tourney points", _rep);
  if (_rep > 0) {
    rep->description->text += fmt::format(" +{}", _rep);
    tourneyScore->ShowEarned(_rep);
  }
  ShowNextButton();
  if (_sum == 0) co_return;
  _ads->InformAboutRewardedOffer(Placement);
  doubleButton->object.SetActive(true);
}

// --- the video

void RewardWindow::AskForVideo() {
  if (!_ads->IsRewardedVideoReady(Placement)) return _popups->ExplainMissingVideo();
  _ads->ShowRewardedVideo(Placement, this, &RewardWindow::DoubleReward);
}

void RewardWindow::DoubleReward() {
  if (_reward->IsDouble()) return;
  _reward->Double();
  doubleButton->object.SetActive(false);
  _showing = ShowDoubled();
}

engine::Routine RewardWindow::ShowDoubled() {
  for (size_t i = 0; i <= cells.size(); ++i) {
    RewardWindowCell& cell = i < cells.size() ? *cells[i] : *tickets;
    if (!cell.object.IsActive()) continue;
    co_await engine::RealSeconds(delay);
    cell.UpdateValue(2 * cell.CurrentValue());
    PointAppeared();
  }
  total->Show(2 * _sum, _sum);
}

}  // namespace classic
