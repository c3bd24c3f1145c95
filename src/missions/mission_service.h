// Manages five open missions, which are all different. Each mission counts started races or seconds
// of riding. When a mission is finished, the player can collect its money. Other missions can be
// skipped. Then the next mission of the list takes the free place. After the last mission, the list
// starts again.
//
//   for (const Mission& mission : _missions.FillSlots()) …
//   if (_missions.CanPass(mission)) _missions.Pass(mission);
//
// Each collected mission also counts toward a pack of three rewards: see reward_track.h.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "data/mission_static_data.h"
#include "engine/async/event.h"

namespace game {

class ISaveLoadService;
class PersistenceProgressService;
class PriceService;
class Race;
class StaticDataService;
class TimerService;
class WalletService;
struct MissionProgress;
struct MissionStaticData;

/// An open mission and how much of it is done.
struct Mission {
  const MissionStaticData* data;
  int slot;     // position among the open missions
  int current;  // races or seconds counted so far
  int reward;   // money

  int ID() const;
  bool IsCompleted() const;
};

class MissionService {
 public:
  static constexpr int SlotCount = 5;

  MissionService(StaticDataService& staticData, PersistenceProgressService& progress,
                 PriceService& prices, WalletService& wallet, ISaveLoadService& saves);

  /// Returns the open missions in the order of their slots. First fills empty slots, and replaces
  /// missions that no longer exist in this version.
  std::vector<Mission> FillSlots();

  /// True if the mission is finished and the player has not collected its reward yet.
  bool CanPass(const Mission& mission) const;
  /// Pays the reward, opens the next mission and saves. Throws if the mission is not finished.
  void Pass(const Mission& mission);
  void Skip(const Mission& mission);

  /// Adds `more` races or seconds to all open missions of this kind. Does not save. The progress is
  /// saved at the end of the ride.
  void Count(MissionKind kind, int more);
  /// Counts a ride of `seconds`. A very short ride does not count as a started race.
  void CountRide(int seconds);

  engine::Event<> ActiveMissionsChanged;
  // Reported when the player collects a mission. This is just before saving, so that other code can
  // add its changes to the same save.
  engine::Event<> MissionPassed;

 private:
  MissionProgress& Saved() const;
  bool IsActive(const Mission& mission) const;
  Mission InSlot(int slot) const;
  void TakeNext(int slot);

  std::map<int, const MissionStaticData*> _missions;
  PersistenceProgressService& _progress;
  PriceService& _prices;
  WalletService& _wallet;
  ISaveLoadService& _saves;
};

/// Tells the missions how many seconds each race has lasted. Includes races that the player left.
class MissionTrackerService {
 public:
  MissionTrackerService(MissionService& missions, Race& race, TimerService& clock);
};

}  // namespace game
