/*
 * Turns the counts of missions into texts, bars and colours for the loading screen, the road, the
 * result window and the menu. The loading screen is filled in one go. During a run, a line listens
 * for TrackedMissionChanged, compares the counts with those it remembers and takes missions from a
 * queue. After the run, coroutines reveal the conditions line by line and count up the progress of
 * each mission. Constructor has to supply the services before a display is used.
 */
#include "classic/missions/mission_displays.h"

#include <fmt/format.h>

#include <algorithm>

#include "bike/moto_death.h"
#include "classic/missions/mission_filter.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/win_conditions.h"
#include "classic/run/run.h"
#include "engine/content/resources.h"
#include "engine/device/input.h"
#include "race/race.h"
#include "ui/kit/style.h"

namespace classic {

namespace {

/// Returns a text such as "3/10". Returns an empty text for missions without numbers.
std::string CountOf(const ComplitionCondition& condition, int current) {
  if (condition.IsBinary() && condition.Target == 1) return "";
  // The count can pass the target: 12 of 10 is shown as "10/10".
  return fmt::format("{}/{}", std::min(current, condition.Target), condition.Target);
}

/// Returns the number of blocks in the mission's bar.
int BlocksOf(const ComplitionCondition& condition) {
  constexpr int MostBlocks = 20;
  // A target of 3 gives 3 blocks, one per step, while a target of 500 gives 20 blocks of 25 each.
  // The lower bound keeps at least one block.
  return std::clamp(condition.Target, 1, MostBlocks);
}

}  // namespace

// --- before a run

void MissionInfoCompact::Startup(const Mission& mission) {
  line->object.SetActive(true);
  name->Say(mission.Description, mission.Condition().Target);
  progress->text = CountOf(mission.Condition(), mission.Condition().Current);
}

void LoadingScreenMissions::Constructor(MissionManager& missions, ConditionsProgress& conditions,
                                        PlayedLevel& played, engine::Resources& resources) {
  _missions = &missions;
  _conditions = &conditions;
  _played = &played;
  _resources = &resources;
}

void LoadingScreenMissions::Startup() {
  // Comes before the lines are filled, so that they don't show money from an earlier run that no
  // longer counts.
  _conditions->ResetResetable();
  const MissionIgnore& table = MissionFilter::Load(*_resources);
  const ModeAccess local = MissionFilter::LocalModeAccess(*_played);
  // Moves on only when a mission passes the filter, so the shown lines have no gaps. Missions
  // beyond the last line are left out.
  auto line = lines.begin();
  for (const Mission* mission : _missions->List().ActiveMissions())
    if (line != lines.end() &&
        MissionFilter::CheckAvailabilityMission(mission->Condition(), table, local))
      (line++)->Startup(*mission);
  // If no mission has passed, the whole list is hidden, not just its lines.
  object.SetActive(line != lines.begin());
  for (; line != lines.end(); ++line) line->line->object.SetActive(false);
}

// --- during a run

void UIConditionProgressShower::Constructor(MissionManager& missions,
                                            ConditionsProgress& conditions, game::Race& race) {
  _missions = &missions;
  _conditions = &conditions;
  _race = &race;
}

void UIConditionProgressShower::OnStart() {
  // Takes the counts at the start as the base for comparison. Missions that open later are not
  // added, so this display does not report them.
  for (const Mission* mission : _missions->List().ActiveMissions())
    _known.push_back({mission, mission->Condition().Current});
  _conditions->TrackedMissionChanged.Add(this, &UIConditionProgressShower::TrackedMissionChanged);
}
/// Shows missions whose progress bar has grown by a block. Does not show missions that were reset.
void UIConditionProgressShower::TrackedMissionChanged() {
  for (auto& [mission, count] : _known) {
    const ComplitionCondition& condition = mission->Condition();
    if (!condition.IsTracked()) continue;
    // Stores the new count even if nothing is shown. After a reset from 8 to 0, growth is
    // therefore measured from 0 and not from 8.
    const int before = std::exchange(count, condition.Current);
    // Integer division gives the number of full blocks. With a target of 100 and 20 blocks, a step
    // from 3 to 4 stays at 0 blocks and shows nothing, but a step from 4 to 5 fills the first
    // block. A mission that had already met its target is not shown again.
    const auto filled = [&](int amount) { return amount * BlocksOf(condition) / condition.Target; };
    if (before < condition.Target && filled(condition.Current) > filled(before)) Add(*mission);
  }
}

void UIConditionProgressShower::Add(const Mission& mission) {
  // A mission that is on the screen is refreshed at once, and its time starts again. Others wait
  // until the present line has had its time.
  if (_showing == &mission) return Show(mission);
  // Removes an earlier entry, so that a mission waits only once and moves to the newest place.
  std::erase(_queue, &mission);
  _queue.push_back(&mission);
}

void UIConditionProgressShower::Show(const Mission& mission) {
  _showing = &mission;
  _showTime = maxShowTime;
  const ComplitionCondition& condition = mission.Condition();
  const bool isDone = condition.IsReached();
  const engine::Color color = isDone ? game::Accent : game::White;
  description->Say(mission.Description, condition.Target);
  description->color = bar->color = color;
  progress->text = isDone ? "" : CountOf(condition, condition.Current);
  bar->count = BlocksOf(condition);
  // Divides as floats, so the bar can also stop within a block. The limit is needed because the
  // count can pass the target.
  bar->fill = std::min(float(condition.Current) / float(condition.Target), 1.f);
  tick->object.SetActive(isDone);
}

/// True while the player lies on the road. Missions are not shown until the player rides again.
bool UIConditionProgressShower::IsThrown() const {
  return _race->player && _race->player->Get<game::MotoDeath>()->IsDied();
}

void UIConditionProgressShower::OnLateUpdate() {
  const bool isThrown = IsThrown();
  // The time stands still while the player lies on the road, so a hidden line still gets the rest
  // of its time afterwards.
  if (!isThrown) _showTime -= engine::Time::Delta();
  if (_showTime < 0) {
    _showing = nullptr;
    if (!_queue.empty()) {
      // Takes from the back, where Add puts the newest mission. When the queue is empty, the time
      // stays below 0, and the next mission added is shown at the next update that gets here.
      const Mission* next = _queue.back();
      _queue.pop_back();
      Show(*next);
    }
  }
  // Hides the line with the mission's progress during a pause. The countdown after the pause
  // appears at the same place.
  motion.SetBool("Shown", _showing && !isThrown && engine::Time::Scale() > 0);
}

// --- after a run

void ConditionRenderer::Show(const ComplitionCondition& condition) {
  const bool isDone = condition.IsReached();
  line->object.SetActive(true);
  text->Say(condition.Words(), condition.Current, condition.Target);
  text->color = isDone ? game::White : game::Inactive;
  tick->color = isDone ? game::Accent : game::Night5;
}

void ConditionListRenderer::Constructor(Run& run, PlayedLevel& played, WinConditions& conditions) {
  _run = &run;
  _played = &played;
  _conditions = &conditions;
}

engine::Routine ConditionListRenderer::ShowOneByOne() {
  if (!_played->IsCampaign() || !_run->IsWon()) co_return;
  ComplitionCondition way;
  way.Kind = MissionEventKind::DistanceReach;
  // A won run has covered the whole level, so the distance gets the same number as count and
  // target.
  way.Target = way.Current = static_cast<int>(_played->CurrentJob.LevelLength);
  co_await engine::RealSeconds(delay);
  lines.front().Show(way);
  if (!_conditions->IsOffered(_played->CurrentJob.Type)) co_return;
  size_t next = 1;
  // Goes through the conditions twice, first for the reached ones, then for the rest. If A and C
  // of A, B, C are reached, the order is A, C, B. Conditions that find no free line are dropped.
  for (const bool isReached : {true, false})
    for (const ComplitionCondition& condition : _conditions->Conditions()) {
      if (condition.IsReached() != isReached || next == lines.size()) continue;
      co_await engine::RealSeconds(delay);
      lines[next++].Show(condition);
    }
}

void MissionProgressShower::OnCreated() {
  // Remembers the resting place before the first slide. ShowProgress moves the panel away from it
  // and needs it again for the next mission.
  _home = infoObject->Get<engine::Rectangle>()->place.position;
}

engine::Routine MissionProgressShower::Show() {
  co_await engine::RealSeconds(0.8);  // waits until the menu has opened
  // Waits for each mission to finish, because all of them share one panel.
  for (const auto& moved : _missions->TakeMoved())
    co_await ShowProgress(moved.mission, moved.count);
}

engine::Routine MissionProgressShower::ShowProgress(const Mission* mission, int oldValue) {
  const ComplitionCondition& condition = mission->Condition();
  // Keeps the final number for the whole animation, which spans many frames.
  const int newValue = condition.Current;
  name->Say(mission->Description, condition.Target);
  name->color = progress->color = game::White;
  progress->text = CountOf(condition, oldValue);
  constexpr engine::Vector2 OffScreen{engine::Input::ScreenWidth, 0};
  // The panel starts one screen width before its resting place and later leaves by the same
  // distance on the other side.
  infoObject->Get<engine::Rectangle>()->place.position = _home - OffScreen;
  infoObject->object.SetActive(true);
  infoObject->Move(_home, 0.25f, 0);
  co_await engine::RealSeconds(0.25);
  // Larger gains take larger steps, so the count-up stays short. A gain of 10 takes 10 steps of 1;
  // a gain of 100 takes 16 steps of 6 and a last one of 4.
  const int step = std::max((newValue - oldValue) / 15, 1);
  engine::Rhythm steps(0.05, true);
  for (int shown = oldValue; shown < newValue;) {
    // Keeps the last step from passing the final number.
    shown = std::min(newValue, shown + step);
    progress->text = CountOf(condition, shown);
    co_await steps.Next();
  }
  if (condition.IsReached()) name->color = progress->color = game::Accent;
  co_await engine::RealSeconds(1.2);
  infoObject->Move(_home + OffScreen, 0.15f, 0);
  // Waits longer than the slide takes, so the panel is not hidden while it is still moving.
  co_await engine::RealSeconds(0.3);
  infoObject->object.SetActive(false);
}

}  // namespace classic
