// All missions of the classic game, in their order. Only a few are open at a time. When the player
// closes a mission, the next one opens.
//
// The player's progress is saved in its own file. The missions themselves are assets.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "classic/missions/completion_condition.h"

namespace classic {

struct Mission {
  RECORD(Mission);
  /// Unique name of the mission. Its progress is saved under this name.
  FIELD_AS(std::string, Name, "_name");
  FIELD_AS(std::string, Description, "_description");   // {0} stands for the target
  FIELD(std::vector<ComplitionCondition>, Conditions);  // only the first one is counted and shown
  int Reward = 0;                                       // reward in gems

  ComplitionCondition& Condition() { return Conditions.at(0); }
  const ComplitionCondition& Condition() const { return Conditions.at(0); }
};

/// A mission, and its count at an earlier time. The difference to the count now is new progress.
struct EarlierCount {
  const Mission* mission;
  int count;
};

/// A mission's place in the list, and its reward in gems.
struct MissionSettings {
  RECORD(MissionSettings);
  FIELD_AS(int, Order, "_order") = 0;  // place in the list, from 0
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
/// The row in which the missions page shows a mission.
struct MissionSlotPair {
  RECORD(MissionSlotPair);
  FIELD(std::string, Name);
  FIELD(int, Slot) = 0;  // row on the page, from 0
};
/// The saved progress of all missions.
struct MissionListData {
  static constexpr auto SavedAs = "MissionListData";
  RECORD(MissionListData);
  FIELD(std::vector<std::string>, ReadedMission);
  // Names of the missions whose reward the player has collected, oldest first.
  FIELD(std::vector<std::string>, ClosetMission);
  FIELD(std::vector<MissionProgressPair>, progress);
  FIELD(std::vector<MissionSlotPair>, Slots);
};

class MissionList {
 public:
  /// Creates the list. `ongoingMission` is the number of missions that are open at the same time.
  MissionList(std::vector<Mission> missions, int ongoingMission)
      : _missions(std::move(missions)), _ongoingMission(ongoingMission) {}

  /// Puts the missions in the order of the settings, and sets their rewards.
  void Sort(const MissionSettingsList& order);
  void Load(MissionListData saved);
  const MissionListData& Saved();

  std::span<Mission> Missions() { return _missions; }
  std::vector<Mission*> ActiveMissions();

  bool IsActive(const Mission& mission);
  bool IsClosed(const Mission& mission) const;
  /// Closes a mission. When all missions are closed, they start again from the first.
  void Close(const Mission& mission);
  bool IsRead(const Mission& mission) const;
  void Read(const Mission& mission);

  /// Returns the mission's row on the page. Open missions keep their rows. A new mission gets the
  /// free row.
  int GetSlot(const Mission& mission);

 private:
  Mission* Find(std::string_view name);
  void BeginAgainIfAllAreClosed();

  std::vector<Mission> _missions;
  int _ongoingMission;
  MissionListData _saved;
};

}  // namespace classic
