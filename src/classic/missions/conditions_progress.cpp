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
  if (!Tell(happened, &ComplitionCondition::Handle).empty()) _missions.Save();
}

ConditionsProgress::Results ConditionsProgress::MissionProcessEvent(MissionEvent happened) {
  if (_run && !_run->isRidden) return {};
  return Tell(happened, &ComplitionCondition::Handle);
}
ConditionsProgress::Results ConditionsProgress::MissionFailedEvent(MissionEvent happened) {
  return Tell(happened, &ComplitionCondition::Fail);
}
ConditionsProgress::Results ConditionsProgress::MissionCanReachEvent(MissionEvent happened) {
  return Tell(happened, &ComplitionCondition::CanReach);
}

ConditionsProgress::Results ConditionsProgress::Tell(MissionEvent happened, Operation operation) {
  for (ComplitionCondition& condition : _level.Conditions())
    if (condition.Kind == happened.kind) (condition.*operation)(happened.Value);

  Results results, tracked;
  bool isAnyReached = false;
  for (Mission* mission : _missions.List().ActiveMissions())
    for (ComplitionCondition& condition : mission->Conditions) {
      if (condition.Kind == happened.kind) {
        (condition.*operation)(happened.Value);
        results.push_back(condition.GetConditionProgress());
        if (condition.IsTracked()) tracked.push_back(results.back());
      }
      isAnyReached |= condition.IsReached();
    }
  if (!tracked.empty()) TrackedMissionChanged(tracked);
  if (isAnyReached) TrackedMissionComplete();
  return results;
}

void ConditionsProgress::ResetResetable() {
  for (Mission* mission : _missions.List().ActiveMissions())
    for (ComplitionCondition& condition : mission->Conditions)
      if (condition.Kind == MissionEventKind::CollectMoney && !condition.IsReached())
        condition.Reset();
}

}  // namespace classic
