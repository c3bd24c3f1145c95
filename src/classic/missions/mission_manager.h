// The missions, as long as the program runs: what the player has reached in them is read at the
// start and saved after every run. Closing one pays it.
#pragma once
#include "classic/missions/mission_list.h"
#include "engine/async/event.h"

namespace engine {
class Resources;
}

namespace classic {

class Archive;
class PlayerStats;

/// The asset "StaticData/Classic/Missions".
struct MissionBook {
  RECORD(MissionBook);
  static constexpr int MostOngoing = 3;  // the page has a row for each
  FIELD(int, OngoingMission) = 3;        // so many are open at a time
  FIELD(std::vector<Mission>, Missions);
};

class MissionManager {
 public:
  MissionManager(engine::Resources& resources, Archive& archive, PlayerStats& stats);

  MissionList& List() { return _list; }
  /// Open ones that are done, and those that the player has not seen yet.
  int ComplitedCount();
  int UnreadCount();

  /// A run begins.
  void SetTrackingMission();
  /// What has moved since then, with its old count. Asked again, there is nothing new.
  struct Moved {
    const Mission* mission;
    int oldValue;
  };
  std::vector<Moved> TakeMoved();

  /// The open ones are seen.
  void ReadMissions();
  /// Its gems, a star, and the next mission, in one save. An error for one that is not done or not
  /// open.
  void CloseMission(const Mission& mission);
  void Save();

  /// Something was closed or seen.
  engine::Event<> Changed;

 private:
  Archive& _archive;
  PlayerStats& _stats;
  MissionList _list;
  std::vector<Moved> _startState;
};

}  // namespace classic
