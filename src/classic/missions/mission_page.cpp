/*
 * Draws the missions and the stars, and passes taps on to the manager and the star rewards. The
 * page redraws its rows when it opens and whenever the manager sends Changed, so a closed
 * mission's row is filled again without further calls. The star display listens to the player's
 * stats instead, and redraws half a second after each update.
 */
#include "classic/missions/mission_page.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "classic/missions/mission_manager.h"
#include "classic/missions/star_track.h"
#include "classic/purse/player_stats.h"
#include "classic/widgets/gem_particle.h"
#include "classic/widgets/gems_generator.h"
#include "sound/ui_sound.h"

namespace classic {

// --- the button

void MissionButton::OnEnabled() {
  Setup(_missions->UnreadCount(), _missions->ComplitedCount());
}

void MissionButton::Setup(int unreadCount, int complitedCount) {
  // Finished missions win over new ones: 2 finished and 3 new show 2, while 0 finished and 3 new
  // show 3.
  const bool isAnyDone = complitedCount > 0;
  badge->object.SetActive(isAnyDone || unreadCount > 0);
  badge->SetKind(isAnyDone ? game::PlateKind::You : game::PlateKind::Rival);
  badge->figure->text = std::to_string(isAnyDone ? complitedCount : unreadCount);
}

// --- the row of one mission

void StageBarProgressRenderer::Show(int current, int target, int progress) {
  // A target of 8 gets 8 blocks, one for each step. A target of 50 has to share 20 blocks.
  const int count = std::clamp(target, 1, MostFragments);
  const auto blocks = [&](int value) {
    // Rounds down to whole blocks. For 17 of 50 with 20 blocks, 6.8 becomes 6, and the fill is
    // 0.3.
    return std::floor(std::min(float(value) / float(target), 1.f) * float(count)) / float(count);
  };
  reached->count = before->count = count;
  reached->fill = blocks(current);
  // The new progress of a mission. Does not count what goes beyond the target.
  const int gained = std::max(progress - std::max(current - target, 0), 0);
  // Example: count 10, target 8, progress 4. Two of the four are surplus, so 2 are gained. The
  // bright bar is full, and the white one covers 0.75 of it.
  before->fill = reached->fill - blocks(gained);
}

void MissionRow::OnStart() {
  collectButton->Clicked.Add(this, &MissionRow::Close);
}

void MissionRow::Show(const Mission& mission) {
  // False for the first mission this row shows, so the animation plays only when one mission
  // replaces another.
  const bool isNew = _mission && _mission != &mission;
  _mission = &mission;
  const ComplitionCondition& condition = mission.Condition();
  const int target = condition.Target;
  const bool isDone = condition.IsReached();
  description->Say(mission.Description, target);
  // A yes-or-no mission needs no figures. Others stop at the target: 12 of 10 reads "10/10".
  progress->text = condition.IsBinary() && target == 1
                       ? ""
                       : fmt::format("{}/{}", std::min(condition.Current, target), target);
  // The bar gets the count uncapped, because it works out the surplus itself.
  bar->Show(condition.Current, target, condition.Progress);
  bar->before->color = isDone ? game::Accent : game::White;
  collectButton->object.SetActive(isDone);
  collectButton->label->text = waitingReward->text = std::to_string(mission.Reward);
  waiting->object.SetActive(!isDone);
  edge->object.SetActive(isDone);
  if (isNew) motion.Play("New");
}

void MissionRow::Close() {
  // Must come first: CloseMission sends Changed, and the page may then hide this button or put
  // another mission in _mission.
  gems->StartGem(collectButton->ScreenPosition(), _mission->Reward);
  _missions->CloseMission(*_mission);
}

// --- the stars

void BigMissionRenderer::Constructor(MissionBigReward& reward, PlayerStats& stats,
                                     game::legacy::UISound& sound) {
  _reward = &reward;
  _stats = &stats;
  _sound = &sound;
}

void BigMissionRenderer::OnStart() {
  collectButton->Clicked.Add(this, &BigMissionRenderer::CollectReward);
}
void BigMissionRenderer::OnEnabled() {
  _stats->BigMissionUpdated.Add(this, &BigMissionRenderer::AddProgress);
  // Catches up with changes made while this was disabled and not listening.
  Startup();
}
void BigMissionRenderer::OnDisabled() {
  _stats->BigMissionUpdated.RemoveAll(this);
}

void BigMissionRenderer::Startup() {
  const MissionBigRewardInfo& next = _reward->GetCurrentLevel();
  const bool isEnough = _reward->CanGetReward();
  stars->count = next.StarsToReward;
  // The bar stops at full, but the text does not: 7 stars where 5 are needed read "7/5".
  stars->fill = std::min(float(_reward->Stars()) / float(next.StarsToReward), 1.f);
  progressText->text = fmt::format("{}/{}", _reward->Stars(), next.StarsToReward);
  rewardText->text = std::to_string(next.GemsReward);
  track->object.SetActive(!isEnough);
  collectButton->object.SetActive(isEnough);
  motion.SetBool("Waits", isEnough);
}

void BigMissionRenderer::CollectReward() {
  // GetReward checks this too, but without the check here gems would fly for a reward that was not
  // paid.
  if (!_reward->CanGetReward()) return;
  _reward->GetReward();
  gems->StartGenerator();
}

void BigMissionRenderer::AddProgress() {
  motion.Play("AddProgress");
  ShowLater();
}

engine::Routine BigMissionRenderer::ShowLater() {
  _sound->GetReward();
  co_await engine::RealSeconds(0.5);
  // Reads the stars after the wait, so when several updates overlap, the last redraw shows the
  // latest numbers.
  Startup();
}

// --- the page

void MissionMenuWindow::OnEnabled() {
  _missions->Changed.Add(this, &MissionMenuWindow::Refresh);
  Refresh();
}

/// Marks the missions as seen, because the player leaves the page.
void MissionMenuWindow::OnDisabled() {
  // Must come before ReadMissions, which can send Changed and would redraw a page that is closing.
  _missions->Changed.RemoveAll(this);
  _missions->ReadMissions();
}

void MissionMenuWindow::Refresh() {
  // Rows without an open mission stay hidden after this.
  for (const auto& row : rows) row->object.SetActive(false);
  for (const Mission* mission : _missions->List().ActiveMissions()) {
    // The slot picks the row, not the order of the loop, so a mission stays in place when another
    // closes. at() throws if the page has too few rows.
    auto& row = *rows.at(static_cast<size_t>(_missions->List().GetSlot(*mission)));
    row.object.SetActive(true);
    row.Show(*mission);
  }
}

}  // namespace classic
