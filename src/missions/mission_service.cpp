#include "missions/mission_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "data/mission_static_data.h"
#include "data/static_data_service.h"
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
}  // namespace

int Mission::ID() const {
  return data->ID;
}
bool Mission::IsCompleted() const {
  return current >= data->Target;
}

MissionService::MissionService(StaticDataService& staticData, PersistenceProgressService& progress,
                               WalletService& wallet, ISaveLoadService& saves)
    : _progress(progress), _wallet(wallet), _saves(saves) {
  for (const MissionStaticData* mission : staticData.Missions()) _missions[mission->ID] = mission;
}

MissionProgress& MissionService::Saved() const {
  return _progress.Player().Mission;
}

std::vector<Mission> MissionService::GetActive() const {
  auto& saved = Saved();
  saved.Slots.resize(SlotCount);
  saved.Counts.resize(SlotCount);
  std::vector<Mission> active;
  for (int slot = 0; slot < SlotCount; ++slot) {
    // An older save may know one that does not ship any more.
    if (!_missions.contains(saved.Slots[slot])) TakeNext(slot);
    active.push_back({_missions.at(saved.Slots[slot]), slot, saved.Counts[slot]});
  }
  return active;
}

std::vector<int> MissionService::GetLocked() const {
  auto& saved = Saved();
  const auto locked = [&] {
    std::vector<int> ids;
    for (const auto& [id, mission] : _missions)
      if (!Has(saved.Passed, id) && !Has(saved.Slots, id) && !Has(saved.Skiped, id))
        ids.push_back(id);
    return ids;
  };
  if (locked().empty()) saved.Skiped.clear();
  return locked();
}

bool MissionService::IsActive(const Mission& mission) const {
  const auto& slots = Saved().Slots;
  return mission.slot < std::ssize(slots) && slots[mission.slot] == mission.ID();
}
bool MissionService::CanPass(const Mission& mission) const {
  return IsActive(mission) && GetActive()[mission.slot].IsCompleted();
}

void MissionService::Pass(const Mission& mission) {
  if (!CanPass(mission))
    throw std::logic_error(fmt::format("mission {} is not done, or not open", mission.ID()));
  Saved().Passed.push_back(mission.ID());
  _wallet.AddCoins(CurrencyTypeId::Money, mission.data->Reward, "mission");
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

/// With nothing left to take, all that was passed can come again; a list that is shorter than the
/// slots gives the same mission once more.
void MissionService::TakeNext(int slot) const {
  auto& saved = Saved();
  auto locked = GetLocked();
  if (locked.empty()) {
    saved.Passed.clear();
    locked = GetLocked();
  }
  if (!locked.empty()) saved.Slots[slot] = locked.front();
  saved.Counts[slot] = 0;
}

void MissionService::Count(MissionKind kind, int amount) {
  for (const Mission& mission : GetActive())
    if (mission.data->Kind == kind)
      Saved().Counts[mission.slot] = std::min(mission.current + amount, mission.data->Target);
  _saves.SaveProgress();
}

MissionTrackerService::MissionTrackerService(MissionService& missions, Race& race,
                                             ITimerService& clock) {
  using enum MissionKind;
  race.Began.Add(&missions, [&missions] { missions.Count(GameStartMission, 1); });
  race.Ended.Add(&missions, [&] { missions.Count(TimedMission, clock.Value()); });
}

}  // namespace game
