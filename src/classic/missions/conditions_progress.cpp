/*
 * Applies an event to the level's conditions and to the open missions, then tells listeners and,
 * for menu events, saves. The event methods differ in the operation they hand to Tell and in what
 * they do with its count. Until Constructor supplies a run, MissionProcessEvent lets events
 * through without asking whether the player rides.
 */
#include "classic/missions/conditions_progress.h"

#include "classic/missions/mission_manager.h"
#include "classic/missions/win_conditions.h"
#include "classic/purse/player_stats.h"
#include "classic/run/run.h"

namespace classic {

ConditionsProgress::ConditionsProgress(MissionManager& missions, WinConditions& level,
                                       PlayerStats& stats)
    : _missions(missions), _level(level) {
  stats.GemsSpent.Add(this, [this](int gems) {
    HappenedInMenu({MissionEventKind::SpendGem, float(gems)});
  });
}

void ConditionsProgress::HappenedInMenu(MissionEvent happened) {
  // A match among the level's conditions alone does not lead to a save, as Tell counts only
  // conditions of missions.
  if (Tell(happened, &ComplitionCondition::Handle) > 0) _missions.Save();
}

int ConditionsProgress::MissionProcessEvent(MissionEvent happened) {
  if (_run && !_run->isRidden) return 0;
  return Tell(happened, &ComplitionCondition::Handle);
}
void ConditionsProgress::MissionFailedEvent(MissionEvent happened) {
  Tell(happened, &ComplitionCondition::Fail);
}
void ConditionsProgress::MissionCanReachEvent(MissionEvent happened) {
  Tell(happened, &ComplitionCondition::CanReach);
}

int ConditionsProgress::Tell(MissionEvent happened, Operation operation) {
  for (ComplitionCondition& condition : _level.Conditions())
    if (condition.Kind == happened.kind) (condition.*operation)(happened.Value);

  int changed = 0;
  bool isAnyTracked = false, isAnyReached = false;
  for (Mission* mission : _missions.List().ActiveMissions())
    for (ComplitionCondition& condition : mission->Conditions) {
      if (condition.Kind == happened.kind) {
        (condition.*operation)(happened.Value);
        ++changed;
        isAnyTracked |= condition.IsTracked();
      }
      // Stands outside the check of the kind, so an event of another kind also notices a finished
      // mission.
      isAnyReached |= condition.IsReached();
    }
  // Sent after both loops, so that listeners find all conditions updated.
  if (isAnyTracked) TrackedMissionChanged();
  if (isAnyReached) TrackedMissionComplete();
  return changed;
}

void ConditionsProgress::ResetResetable() {
  // A reached condition keeps its count. Otherwise a finished mission would lose its result before
  // the reward is taken.
  for (Mission* mission : _missions.List().ActiveMissions())
    for (ComplitionCondition& condition : mission->Conditions)
      if (condition.Kind == MissionEventKind::CollectMoney && !condition.IsReached())
        condition.Reset();
}

}  // namespace classic
