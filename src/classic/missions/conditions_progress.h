// Passes events to the open missions and to the conditions for a perfect level. The caller need not
// know which missions are open.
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

  /// Counts an event of a run and returns the missions that it changed. Ignores a bike that rolls
  /// without the player. The caller saves the progress.
  Results MissionProcessEvent(MissionEvent happened);
  /// Counts an event outside a run and saves the progress at once.
  void HappenedInMenu(MissionEvent happened);
  /// Reports an event that some missions forbid. They fail for this run or start counting again.
  Results MissionFailedEvent(MissionEvent happened);
  /// Lets missions that failed in the last run start again.
  Results MissionCanReachEvent(MissionEvent happened);
  /// Resets missions to earn money within a single run.
  void ResetResetable();

  /// Sends the new state of the missions that lists show.
  engine::Event<const Results&> TrackedMissionChanged;
  /// Sent while any open mission is reached, not only when it happens.
  engine::Event<> TrackedMissionComplete;

 private:
  using Operation = void (ComplitionCondition::*)(float value);
  Results Tell(MissionEvent happened, Operation operation);

  MissionManager& _missions;
  WinConditions& _level;
  Run* _run = nullptr;
};

}  // namespace classic
