// Passes events to the open missions and to the conditions for a perfect level.
//
//   _missions.MissionProcessEvent({MissionEventKind::UseNitro});
#pragma once
#include "classic/missions/completion_condition.h"
#include "engine/async/event.h"

namespace classic {

class MissionManager;
class PlayerStats;
class Run;
class WinConditions;

class ConditionsProgress {
 public:
  ConditionsProgress(MissionManager& missions, WinConditions& level, PlayerStats& stats);
  void Constructor(Run& run) { _run = &run; }

  /// Counts an event of a run and returns the number of open missions that count it. Ignores events
  /// if the player has not touched the screen in this run. The caller saves the progress.
  int MissionProcessEvent(MissionEvent happened);
  /// Counts an event outside a run and saves the progress at once.
  void HappenedInMenu(MissionEvent happened);
  /// Reports an event that breaks some missions. These missions fail for this run or start counting
  /// again.
  void MissionFailedEvent(MissionEvent happened);
  /// Lets missions that failed in the last run start again.
  void MissionCanReachEvent(MissionEvent happened);
  /// Resets missions whose money must be earned within a single run.
  void ResetResetable();

  /// Sent when an open mission has progressed. Not sent for missions that no list shows.
  engine::Event<> TrackedMissionChanged;
  /// Sent after every event while a finished mission waits for the player to take its reward. So it
  /// is sent many times for the same mission.
  engine::Event<> TrackedMissionComplete;

 private:
  using Operation = void (ComplitionCondition::*)(float value);
  int Tell(MissionEvent happened, Operation operation);

  MissionManager& _missions;
  WinConditions& _level;
  Run* _run = nullptr;
};

}  // namespace classic
