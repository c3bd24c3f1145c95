/*
 * Counts ride time and race starts toward the open missions, pays for finished ones and refills
 * their slots. The saved slot IDs and counts are the shared state. Mission objects are copies made
 * from them by InSlot and can grow stale, so Pass and Skip check them against the save again. The
 * tracker calls CountRide when a race ends or is abandoned. FillSlots must run before other
 * methods rely on the slots, since it gives both lists their full length.
 */
#include "missions/mission_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "data/mission_static_data.h"
#include "data/static_data_service.h"
#include "money/price_service.h"
#include "money/wallet_service.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

namespace {
bool Has(const std::vector<int>& ids, int id) {
  return std::ranges::find(ids, id) != ids.end();
}
bool SaysTheSame(const MissionStaticData& one, const MissionStaticData& other) {
  return one.Kind == other.Kind && one.Target == other.Target;
}
}  // namespace

int Mission::ID() const {
  return data->ID;
}
bool Mission::IsCompleted() const {
  return current >= data->Target;
}

MissionService::MissionService(StaticDataService& staticData, PersistenceProgressService& progress,
                               PriceService& prices, WalletService& wallet, ISaveLoadService& saves)
    : _progress(progress), _prices(prices), _wallet(wallet), _saves(saves) {
  // The map is ordered by ID, which sets the order in which TakeNext offers missions.
  for (const MissionStaticData* mission : staticData.Missions()) _missions[mission->ID] = mission;
}

MissionProgress& MissionService::Saved() const {
  return _progress.Player().Mission;
}

Mission MissionService::InSlot(int slot) const {
  const MissionStaticData& data = *_missions.at(Saved().Slots[slot]);
  const int level = _progress.Player().Progress.Level + 1;
  // Caps the count, in case the target is now lower than what was saved: 12 of 10 becomes 10. The
  // reward is worked out at each call and isn't saved.
  return {&data, slot, std::min(Saved().Counts[slot], data.Target),
          _prices.ShareOfWin(data.Reward, level)};
}

std::vector<Mission> MissionService::FillSlots() {
  auto& saved = Saved();
  saved.Slots.resize(SlotCount);
  saved.Counts.resize(SlotCount);
  std::vector<Mission> active;
  for (int slot = 0; slot < SlotCount; ++slot) {
    // Replaces a mission that no longer exists, or that has the same text as another open mission.
    // Older saved games can contain such missions.
    const auto found = _missions.find(saved.Slots[slot]);
    // Looks at earlier slots, so of two equal missions the first one stays.
    const bool isSaid =
        found != _missions.end() && std::ranges::any_of(active, [&](const Mission& other) {
          return SaysTheSame(*other.data, *found->second);
        });
    if (found == _missions.end() || isSaid) TakeNext(slot);
    active.push_back(InSlot(slot));
  }
  return active;
}

bool MissionService::IsActive(const Mission& mission) const {
  const auto& slots = Saved().Slots;
  return mission.slot < std::ssize(slots) && slots[mission.slot] == mission.ID();
}
bool MissionService::CanPass(const Mission& mission) const {
  return IsActive(mission) && InSlot(mission.slot).IsCompleted();
}

void MissionService::Pass(const Mission& mission) {
  if (!CanPass(mission))
    throw std::logic_error(fmt::format("mission {} is not done, or not open", mission.ID()));
  // Read before TakeNext, which can put another mission into the slot.
  const int reward = InSlot(mission.slot).reward;
  Saved().Passed.push_back(mission.ID());
  _wallet.AddCoins(CurrencyTypeId::Money, reward, "mission");
  TakeNext(mission.slot);
  ActiveMissionsChanged();
  MissionPassed();
  _saves.SaveProgress();
}

void MissionService::Skip(const Mission& mission) {
  if (!IsActive(mission))
    throw std::logic_error(fmt::format("mission {} is not open", mission.ID()));
  Saved().Skiped.push_back(mission.ID());
  TakeNext(mission.slot);
  ActiveMissionsChanged();
  _saves.SaveProgress();
}

/// Puts the next unused mission into the slot. Skips missions with the same text as another open
/// mission. If none is left, missions that the player skipped may return, and then completed ones.
/// If there is still no mission, the slot keeps its mission and starts counting from zero.
void MissionService::TakeNext(int slot) {
  auto& saved = Saved();
  // The slot still holds its old mission here, so that mission isn't free and can't come straight
  // back, even after the lists are cleared.
  const auto isFree = [&](int id) {
    if (Has(saved.Passed, id) || Has(saved.Slots, id) || Has(saved.Skiped, id)) return false;
    for (int other = 0; other < SlotCount; ++other) {
      const auto open = _missions.find(saved.Slots[other]);
      if (other != slot && open != _missions.end() && SaysTheSame(*open->second, *_missions.at(id)))
        return false;
    }
    return true;
  };
  const auto next = [&] {
    return std::ranges::find_if(_missions, [&](const auto& one) { return isFree(one.first); });
  };
  auto found = next();
  // With missions 1 to 6 of different texts, 1 to 5 open and 6 passed, passing 1 finds nothing
  // free. Clearing the skipped list doesn't help. Clearing the passed list frees 6, which takes
  // the slot.
  for (auto* used : {&saved.Skiped, &saved.Passed})
    if (found == _missions.end()) {
      used->clear();
      found = next();
    }
  if (found != _missions.end()) saved.Slots[slot] = found->first;
  saved.Counts[slot] = 0;
}

// Goes through FillSlots, so empty slots are filled before counting. Counts stop at the target: 50
// + 30 of 60 gives 60.
void MissionService::Count(MissionKind kind, int more) {
  for (const Mission& mission : FillSlots())
    if (mission.data->Kind == kind)
      Saved().Counts[mission.slot] = std::min(mission.current + more, mission.data->Target);
}

void MissionService::CountRide(int seconds) {
  constexpr int StartedAfter = 10;  // a race counts as started after this time, s
  Count(MissionKind::TimedMission, seconds);
  // A ride of 9 s adds 9 to timed missions and no start; 10 s adds 10 and one start.
  if (seconds >= StartedAfter) Count(MissionKind::GameStartMission, 1);
  _saves.SaveProgress();
}

MissionTrackerService::MissionTrackerService(MissionService& missions, Race& race,
                                             TimerService& clock) {
  // Reads the clock when the event comes, so the timer must still hold the ride's time then.
  const auto count = [&] { missions.CountRide(clock.Value()); };
  race.Ended.Add(&missions, count);
  race.Abandoned.Add(&missions, count);
}

}  // namespace game
