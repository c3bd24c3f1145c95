// Keeps five missions open, all different. Each counts started races or seconds ridden. A finished
// mission pays money when the player collects it. Any other can be skipped. The next one of the
// list then takes its place. After the last one the list starts again.
//
//   for (const Mission& mission : _missions.FillSlots()) …
//   if (_missions.CanPass(mission)) _missions.Pass(mission);
//
// Each collected mission also counts towards a pack of three rewards: see reward_track.h.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "data/mission_static_data.h"
#include "engine/async/event.h"

namespace game {

class ISaveLoadService;
class ITimerService;
class PersistenceProgressService;
class PriceService;
class Race;
class StaticDataService;
class WalletService;
struct MissionProgress;
struct MissionStaticData;

/// An open mission with its current count.
struct Mission {
  const MissionStaticData* data;
  int slot;     // position among the open missions
  int current;  // counted so far
  int reward;   // money

  int ID() const;
  bool IsCompleted() const;
};

class MissionService {
 public:
  static constexpr int SlotCount = 5;

  MissionService(StaticDataService& staticData, PersistenceProgressService& progress,
                 PriceService& prices, WalletService& wallet, ISaveLoadService& saves);

  /// Returns the open missions in the order of their slots. Fills empty slots first, and replaces
  /// missions that this version does not have.
  std::vector<Mission> FillSlots();

  /// True if the mission is finished and not collected yet.
  bool CanPass(const Mission& mission) const;
  /// Pays the reward, opens the next mission and saves. Throws if the mission is not finished.
  void Pass(const Mission& mission);
  void Skip(const Mission& mission);

  /// Adds to all open missions of this kind. The end of the ride saves it.
  void Count(MissionKind kind, int more);
  /// Counts a ride of `seconds`. A very short ride does not count as a started race.
  void CountRide(int seconds);

  engine::Event<> ActiveMissionsChanged;
  // Raised before saving, so that listeners can change the save, too.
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

/// Reports the length of each race to the missions, even if the player left it.
class MissionTrackerService {
 public:
  MissionTrackerService(MissionService& missions, Race& race, ITimerService& clock);
};

}  // namespace game
