// Manages the missions while the program runs. Progress is loaded at the start and saved after
// every run. Closing a mission pays its reward.
#pragma once
#include "classic/missions/mission_list.h"
#include "engine/async/event.h"

namespace engine {
class Resources;
}

namespace classic {

class Archive;
class PlayerStats;

/// The contents of the asset "StaticData/Classic/Missions".
struct MissionBook {
  RECORD(MissionBook);
  static constexpr int MostOngoing = 3;  // the page has three rows
  FIELD(int, OngoingMission) = 3;        // number of missions that are open at the same time
  FIELD(std::vector<Mission>, Missions);
};

class MissionManager {
 public:
  MissionManager(engine::Resources& resources, Archive& archive, PlayerStats& stats);

  MissionList& List() { return _list; }
  /// Returns the number of open missions that are done.
  int ComplitedCount();
  /// Returns the number of open missions that the player has not seen yet.
  int UnreadCount();

  /// Remembers the progress of the missions at the start of a run.
  void SetTrackingMission();
  /// Returns the missions that have made progress since SetTrackingMission, with their counts from
  /// that time. A second call returns nothing.
  std::vector<EarlierCount> TakeMoved();

  /// Marks the open missions as seen.
  void ReadMissions();
  /// Closes a finished mission: pays gems and a star, opens the next mission, and saves everything
  /// together. Throws if the mission is not done or not open.
  void CloseMission(const Mission& mission);
  void Save();

  /// Sent when a mission was closed or seen.
  engine::Event<> Changed;

 private:
  Archive& _archive;
  PlayerStats& _stats;
  MissionList _list;
  std::vector<EarlierCount> _startState;
};

}  // namespace classic
