// All missions of the classic game, in their order. The first few that are not closed are open;
// closing one lets the next of the order come.
//
// What the player has reached is kept in a file of its own; the missions themselves ship.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "classic/missions/completion_condition.h"

namespace classic {

struct Mission {
  RECORD(Mission);
  FIELD_AS(std::string, Name, "_name");                 // unique: progress is kept by it
  FIELD_AS(std::string, Description, "_description");   // with its target in place of {0}
  FIELD(std::vector<ComplitionCondition>, Conditions);  // the first one is counted and shown
  int Reward = 0;                                       // gems

  ComplitionCondition& Condition() { return Conditions.at(0); }
  const ComplitionCondition& Condition() const { return Conditions.at(0); }
};

/// Where a mission stands in the order, and its gems.
struct MissionSettings {
  RECORD(MissionSettings);
  FIELD_AS(int, Order, "_order") = 0;  // from 0
  FIELD_AS(std::string, Name, "_name");
  FIELD_AS(int, Reward, "_reward") = 0;
};
struct MissionSettingsList {
  RECORD(MissionSettingsList);
  FIELD(std::vector<MissionSettings>, _missionSettings);
};

struct MissionProgressPair {
  RECORD(MissionProgressPair);
  FIELD(std::string, Name);
  FIELD(int, Current) = 0;
};
/// Which row of the panel a mission has.
struct MissionSlotPair {
  RECORD(MissionSlotPair);
  FIELD(std::string, Name);
  FIELD(int, Slot) = 0;  // from 0
};
/// What is saved.
struct MissionListData {
  static constexpr auto SavedAs = "MissionListData";
  RECORD(MissionListData);
  FIELD(std::vector<std::string>, ReadedMission);
  FIELD(std::vector<std::string>, ClosetMission);  // in the order in which they were closed
  FIELD(std::vector<MissionProgressPair>, progress);
  FIELD(std::vector<MissionSlotPair>, Slots);
};

class MissionList {
 public:
  /// So many are open at a time.
  MissionList(std::vector<Mission> missions, int ongoingMission)
      : _missions(std::move(missions)), _ongoingMission(ongoingMission) {}

  /// Puts each where its settings say, one after the other.
  void Sort(const MissionSettingsList& order);
  void Load(MissionListData saved);
  const MissionListData& Saved();

  std::span<Mission> Missions() { return _missions; }
  std::vector<Mission*> ActiveMissions();
  /// Those of them that lists show.
  std::vector<Mission*> TrackingMissions();

  bool IsActive(const Mission& mission);
  bool IsClosed(const Mission& mission) const;
  /// When all are closed, they begin anew.
  void Close(const Mission& mission);
  bool IsRead(const Mission& mission) const;
  void Read(const Mission& mission);

  /// An open mission keeps its row; a new one takes the row of that which was closed.
  int GetSlot(const Mission& mission);

 private:
  Mission* Find(std::string_view name);

  std::vector<Mission> _missions;
  int _ongoingMission;
  MissionListData _saved;
};

}  // namespace classic
