// Five missions are open at a time, and no two of them say the same. Each counts started races or
// seconds ridden; one that is done can be passed for its money, any other skipped, and the next of
// the list takes its place. When all are passed, the list begins anew.
//
//   for (const Mission& mission : _missions.FillSlots()) …
//   if (_missions.CanPass(mission)) _missions.Pass(mission);
//
// Each pass also counts toward the three rewards of a pack; see reward_track.h.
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

/// One of the open ones, as it stands.
struct Mission {
  const MissionStaticData* data;
  int slot;     // its place among the open ones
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

  /// Returns the open missions in the order of their slots. First gives a new one to each slot that
  /// is empty, or whose mission an older save knows but this version does not.
  std::vector<Mission> FillSlots();

  /// Done, and still open.
  bool CanPass(const Mission& mission) const;
  /// Pays, counts and brings the next one, in one save. An error for one that is not done.
  void Pass(const Mission& mission);
  void Skip(const Mission& mission);

  /// The player was on the road for so long. Who leaves at once has not started a race.
  void CountRide(int seconds);

  engine::Event<> ActiveMissionsChanged;
  engine::Event<> MissionPassed;  // not saved yet: whoever listens may change the player, too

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

/// Tells the missions how long each race was ridden, also one that the player left.
class MissionTrackerService {
 public:
  MissionTrackerService(MissionService& missions, Race& race, ITimerService& clock);
};

}  // namespace game
