#include "classic/hud/endless_progress_bar.h"

#include <fmt/format.h>

#include "classic/endless/endless_objects.h"
#include "classic/gates/run_clock.h"
#include "classic/purse/player_stats.h"
#include "classic/run/run.h"
#include "data/firebase_parameters.h"
#include "race/race.h"
#include "ui/element_motions.h"

namespace classic {

void EndlessProgressBar::Constructor(game::Race& race, Run& run, const RunClock& clock,
                                     Endless& endless, const PlayerStats& stats,
                                     game::legacy::FirebaseParameters& parameters,
                                     engine::Resources& resources) {
  _race = &race;
  _run = &run;
  _clock = &clock;
  _hasGates = RulesOfEndlessRoad(resources).GateDistance() > 0;
  _endless = &endless;
  _stats = &stats;
  _parameters = &parameters;
}

/// Shows the player's record, and the leader's from the saved leaderboard. Updates the leader's
/// when the leaderboard has loaded.
void EndlessProgressBar::OnStart() {
  ReadBoard();
  _endless->PlayerAndLeaderUpdated.Add(this, &EndlessProgressBar::ReadBoard);
}

void EndlessProgressBar::ReadBoard() {
  const LeaderboardData &own = _endless->Rows().Player, &first = _endless->Rows().Leader;
  best.metres = static_cast<int>(_stats->EndlessRecord());
  leader.metres = first.Name != own.Name && first.Score > best.metres ? first.Score : 0;
  for (Record* record : {&best, &leader}) {
    record->score->text = std::to_string(record->metres);
    record->mark->alpha = record->metres > 0 ? 1 : 0;
  }
}

float EndlessProgressBar::PlaceOf(float metres, float ridden) const {
  return ((metres - std::max(ridden, view / 2)) / view + 0.5f) * width;
}

float EndlessProgressBar::EndForRecords() const {
  // Length at the end of the bar that is kept free for the gate's mark, units.
  constexpr float RoomForGate = 175;
  return width - RoomForGate;
}

/// Moves the mark of a record. The mark grows when the player beats the record, and fades some time
/// later.
void EndlessProgressBar::Follow(Record& record, float ridden, float alpha) const {
  if (record.metres == 0) return;
  constexpr float FadeSpeed = 1.5f;  // how fast the mark appears or fades, 1/s
  const auto metres = static_cast<float>(record.metres);
  record.mark->place.position.x = engine::Clamp(PlaceOf(metres, ridden), 0.f, EndForRecords());
  if (ridden > metres && !std::exchange(record.isBeaten, true)) record.bumper->Bump(0.5f, 0.8f);
  if (ridden > metres + seenAfterwards) alpha = 0;
  record.mark->alpha =
      engine::MoveTowards(record.mark->alpha, alpha, FadeSpeed * engine::Time::Delta());
}

/// Moves the mark of the next gate to the gate's real distance. A gate can be farther away than
/// planned, if a bridge or a tunnel would have hidden it.
void EndlessProgressBar::FollowGate(float ridden) {
  if (!_hasGates) return;
  const int next = _clock->checkpoints_checked + 1;
  if (next != _gate) {  // the player has passed the gate, so its mark disappears
    if (std::exchange(_isGateShown, false)) gateAnimator.Play("EndlessBar_hideGate");
    if (!gateAnimator.IsPlaying()) _gate = next;
    return;
  }
  // The mark of the next gate appears this far from the right end of the bar, units.
  constexpr float GapToRightEnd = 200;
  const float at = PlaceOf(ridden + _clock->distance_to_goal, ridden);
  gate->place.position.x = engine::Clamp(at, 0.f, width);
  if (!_isGateShown && at < width - GapToRightEnd) {
    _isGateShown = true;
    gate->color = _gate % _parameters->EndlessGemsGateIndex == 0 ? gemsColor : timeColor;
    gateAnimator.Play("EndlessBar_showGate");
  }
}

void EndlessProgressBar::OnUpdate() {
  if (!_race->player) return;
  const float ridden = std::max(0.f, _run->Ridden());
  const float share = std::min(0.5f, ridden / view);
  user->place.position.x = share * width;
  passed->fill = share;
  distance->text = fmt::format("{} M", static_cast<int>(ridden));
  Follow(best, ridden, 1);
  // Hides the leader's mark while the mark of the player's record is near the right end. The two
  // marks would overlap.
  constexpr float RightEndStart = 0.8f;  // the right end begins at this share of the bar's length
  const bool isBestWaiting =
      best.metres > 0 && best.mark->place.position.x > RightEndStart * EndForRecords();
  Follow(leader, ridden, isBestWaiting ? 0 : 1);
  FollowGate(ridden);
}

}  // namespace classic
