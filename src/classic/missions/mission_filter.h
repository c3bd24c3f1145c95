// Decides which missions are possible in which mode. The loading screen only shows possible
// missions.
#pragma once
#include <vector>

#include "classic/levels/played_level.h"
#include "classic/missions/completion_condition.h"

namespace engine {
class Resources;
}

namespace classic {

/// A set of game modes and kinds of levels. The set in a MissionInfo says where the mission may be
/// offered. LocalModeAccess returns the mode and the kind of the current level.
struct ModeAccess {
  RECORD(ModeAccess);
  FIELD(bool, isNormalMode) = false;
  // Bonus levels and police levels only exist in the normal mode.
  FIELD(bool, isBonusLevel) = false;
  FIELD(bool, isPoliceLevel) = false;

  FIELD(bool, isCyberMode) = false;
  FIELD(bool, isRaceMode) = false;
  FIELD(bool, isRaceKnockoutMode) = false;
  FIELD(bool, isHeistMode) = false;
  FIELD(bool, isTournamentMode) = false;
  FIELD(bool, isEndlessMode) = false;
};

struct MissionInfo {
  RECORD(MissionInfo);
  FIELD(MissionEventKind, condition) = MissionEventKind::Overtake;
  FIELD(ModeAccess, access);
};
/// Says for each kind of mission where it may be offered. Read from "Missions Ignore.json".
struct MissionIgnore {
  RECORD(MissionIgnore);
  FIELD(std::vector<MissionInfo>, _missionInfos);
};

struct MissionFilter {
  /// Loads the table. Throws if the file is missing.
  static const MissionIgnore& Load(engine::Resources& resources);
  static ModeAccess LocalModeAccess(const PlayedLevel& played);
  /// True if the mission is shown in lists, not done yet and possible in this run.
  static bool CheckAvailabilityMission(const ComplitionCondition& mission,
                                       const MissionIgnore& table, const ModeAccess& local);
  static bool IsSupportCurrentMode(const ModeAccess& local, const ModeAccess& offered);
  static bool IsSupportCurrentSubMode(const ModeAccess& local, const ModeAccess& offered,
                                      bool result);
};

}  // namespace classic
