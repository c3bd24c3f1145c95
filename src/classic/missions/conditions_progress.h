// Tells the open missions what has happened, and what makes the level perfect. Whoever tells need
// not know which are open.
//
//   _missions.MissionProcessEvent({MissionEventKind::UseNitro});
#pragma once
#include <vector>

#include "classic/missions/completion_condition.h"
#include "engine/async/event.h"

namespace classic {

class MissionManager;
class PlayerStats;
class Run;
class WinConditions;

class ConditionsProgress {
 public:
  using Results = std::vector<ConditionProgressResult>;

  ConditionsProgress(MissionManager& missions, WinConditions& level, PlayerStats& stats);
  void Constructor(Run& run) { _run = &run; }

  /// It has happened in a run: whoever counts such things does. Returns how those stand now. What
  /// happens to a bike that nobody rides counts for nothing.
  Results MissionProcessEvent(MissionEvent happened);
  /// The same where no end of a run saves what was counted.
  void HappenedInMenu(MissionEvent happened);
  /// It must not happen where it has: such a mission gets nothing from this run.
  Results MissionFailedEvent(MissionEvent happened);
  /// Another run begins, and what failed in the last one can be reached again.
  Results MissionCanReachEvent(MissionEvent happened);
  /// Money that was to be earned within one run is counted anew.
  void ResetResetable();

  /// Those that lists show, as they stand now.
  engine::Event<const Results&> TrackedMissionChanged;
  /// Some open mission is done, maybe for a while already.
  engine::Event<> TrackedMissionComplete;

 private:
  using Operation = void (ComplitionCondition::*)(float value);
  Results Tell(MissionEvent happened, Operation operation);

  MissionManager& _missions;
  WinConditions& _level;
  Run* _run = nullptr;
};

}  // namespace classic
