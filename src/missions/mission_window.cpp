/*
 * Draws the open missions and the reward track. MissionWindow::Refresh asks the service for the
 * missions, hands one to each row and then fits the letter sizes. It runs again when the open
 * missions change. The bar works on its own: the collected count drives its length and plates, and
 * a tap on the sun or on one of the rewards tries to collect the next reward in order, whichever
 * was tapped.
 */
#include "missions/mission_window.h"

#include <algorithm>

#include "data/mission_static_data.h"
#include "missions/reward_track.h"

namespace game {

using engine::Color;

// --- row

void MissionView::OnStart() {
  collectButton->Clicked.Add(this, &MissionView::PassMission);
  skipButton->Clicked.Add(this, &MissionView::SkipMission);
}

void MissionView::Show(const Mission& mission) {
  constexpr int MostDashes = 20;
  // False at the first call, when the row has no mission yet, so the first mission appears without
  // the animation.
  const bool isNew = _mission.data && _mission.data != mission.data;
  _mission = mission;
  const int target = mission.data->Target;
  const bool isDone = mission.IsCompleted();
  description->Say(mission.data->Description, target);
  const bool isTimed = mission.data->Kind == MissionKind::TimedMission;
  progress->Say(isTimed ? "{0}/{1} s" : "{0}/{1}", mission.current, target);
  progress->color = isDone ? White : Second;
  // Draws a dash per unit, up to 20. A target of 300 gets 20 dashes, and 150 of 300 fills half of
  // them. The target must not be 0, as the next line divides by it.
  dashes->count = std::min(target, MostDashes);
  dashes->fill = static_cast<float>(mission.current) / static_cast<float>(target);
  dashes->color = isDone ? Accent : White;
  collectButton->object.SetActive(isDone);
  collectButton->label->text = std::to_string(mission.reward);
  waiting->object.SetActive(!isDone);
  waitingReward->text = std::to_string(mission.reward);
  edge->object.SetActive(isDone);
  if (isNew) motion.Play("New");
}

// --- reward track

namespace {
engine::Sprite SignOf(const CountedReward& reward) {
  return reward.Reward == RewardKind::StarReward ? Icon::Star : Icon::Coin;
}
}  // namespace

void MissionProgressBar::OnStart() {
  _collected->CollectedMissionCountChanged.Add(this, &MissionProgressBar::Refresh);
  sun->Clicked.Add(this, &MissionProgressBar::CollectReward);
  for (const Reward& reward : rewards)
    reward.button->Clicked.Add(this, &MissionProgressBar::CollectReward);
  // Starts at the current share. Later changes glide in OnLateUpdate.
  fullBarImage->fill = Share();
  Refresh();
}

float MissionProgressBar::Share() const {
  return std::min(static_cast<float>(_collected->Count()) / TrackLength, 1.f);
}

void MissionProgressBar::OnLateUpdate() {
  constexpr float FillRate = 4;  // how fast the bar fills, 1/s
  // Closes a part of the remaining gap per frame: 0.05 s gives 0.2, so a gap of 0.5 shrinks to
  // 0.4. From 0.25 s on, the clamp gives 1, so that the bar doesn't overshoot.
  fullBarImage->fill = engine::Lerp(fullBarImage->fill, Share(),
                                    engine::Clamp01(FillRate * engine::Time::RealDelta()));
}

// Finds the first reward not yet collected. Stops at 2, so the result stays a valid index when all
// three are collected.
int MissionProgressBar::Next() const {
  const auto slots = _collected->Slots();
  int next = 0;
  while (next < 2 && _collected->IsCollected(slots[next]->CountedReward)) ++next;
  return next;
}

void MissionProgressBar::Refresh() {
  // The text below a reward is never farther right than this x, so that it stays on the screen.
  constexpr float Rightmost = 1260;
  const auto slots = _collected->Slots();
  const int next = Next();
  const engine::Rectangle& track = *fullBarImage->Above();  // background of the bar
  const float dash = track.Width() / TrackLength;
  const float begin = track.place.position.x + track.LocalBox().x;
  for (int i = 0; i < 3; ++i) {
    const bool isTaken = _collected->IsCollected(slots[i]->CountedReward);
    const bool waits = i == next && _collected->CanCollect(*slots[i]);
    Reward& reward = rewards[i];
    // The plate stands at the end of its dash, so that half of the dash can still be seen.
    const float place = begin + dash * static_cast<float>(slots[i]->Level);
    reward.button->place.position.x = place;
    reward.below->place.position.x = std::min(place, Rightmost);
    reward.plate->SetKind(waits ? PlateKind::You : i == next ? PlateKind::Rival : PlateKind::Night);
    reward.plate->figure->text = isTaken ? "" : std::to_string(slots[i]->Level);
    reward.tick->object.SetActive(isTaken);
    // The next reward is described by nextSign and nextReward instead.
    reward.below->object.SetActive(i != next);
    reward.sign->sprite = SignOf(slots[i]->CountedReward);
    reward.amount->text = std::to_string(_collected->AmountOf(slots[i]->CountedReward));
  }
  nextSign->sprite = SignOf(slots[next]->CountedReward);
  nextReward->text = std::to_string(_collected->AmountOf(slots[next]->CountedReward));
  motion.SetBool("Waits", _collected->CanCollect(*slots[next]));
}

void MissionProgressBar::CollectReward() {
  const RewardSlot& slot = *_collected->Slots()[Next()];
  if (!_collected->CanCollect(slot)) return;
  _collected->CollectReward(slot);
  motion.Play("Taken");
  Refresh();
}

// --- window

void MissionWindow::Initialize() {
  _missions->ActiveMissionsChanged.Add(this, &MissionWindow::Refresh);
  Refresh();
}
void MissionWindow::Refresh() {
  const auto active = _missions->FillSlots();
  // Needs at least as many missions as rows; at() throws otherwise.
  for (size_t i = 0; i < rows.size(); ++i) rows[i]->Show(active.at(i));
  // Comes after the rows have their new texts, whose lengths affect the size.
  UseOneLetterSize();
}

/// Gives all descriptions the same letter size, small enough for the longest one. One exception: if
/// a text needs very small letters, only this text gets them.
void MissionWindow::UseOneLetterSize() {
  const auto scaleOf = [](const engine::Text& words) {
    return engine::LayOut(words.text, words.letters, words.Size()).scale;
  };
  float shared = 1;
  for (const auto& row : rows) {
    engine::Text& words = *row->description;
    // Starts from full size again, or the letters could shrink further at each refresh.
    words.letters.size = MissionView::LetterSize;
    // With scales 1, 0.8 and 0.5 and a smallest of 0.6, the shared scale is 0.8. The text with 0.5
    // is left out here and below, so its letter size stays at the full value and its own layout
    // scales it.
    if (const float scale = scaleOf(words); scale >= words.letters.smallest)
      shared = std::min(shared, scale);
  }
  for (const auto& row : rows)
    if (scaleOf(*row->description) >= shared) row->description->letters.size *= shared;
}

}  // namespace game
