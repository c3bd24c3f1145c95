/*
 * Keeps the missions in order and works out which are open: the first ones in the list that are
 * not closed, up to _ongoingMission. Nothing stores the open set, so closing a mission lets the
 * next one move up by itself. Closed and read missions and rows are kept by name in _saved, while
 * counts live in the missions and are copied by Load and Saved.
 */
#include "classic/missions/mission_list.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/log.h"

namespace classic {

namespace {

bool Has(const std::vector<std::string>& names, const std::string& name) {
  return std::ranges::find(names, name) != names.end();
}

}  // namespace

// The pointer marks a place in the list, not a mission. After a swap in Sort, it leads to
// whichever mission stands there now.
Mission* MissionList::Find(std::string_view name) {
  const auto found = std::ranges::find(_missions, name, &Mission::Name);
  return found == _missions.end() ? nullptr : &*found;
}

void MissionList::Sort(const MissionSettingsList& order) {
  for (const MissionSettings& settings : order._missionSettings) {
    Mission* mission = Find(settings.Name);
    if (!mission) {
      engine::log::Error("Mission '{}' is not exist", settings.Name);
      continue;
    }
    // Has to come before the swap, after which `mission` points to the other mission.
    mission->Reward = settings.Reward;
    // With A, B, C and the orders C 0, A 1, B 2, the list becomes C, B, A and then C, A, B. An
    // order outside the list makes at() throw.
    std::swap(*mission, _missions.at(static_cast<size_t>(settings.Order)));
  }
}

void MissionList::Load(MissionListData saved) {
  _saved = std::move(saved);
  for (const MissionProgressPair& pair : _saved.progress) {
    if (Mission* mission = Find(pair.Name))
      mission->Condition().Current = pair.Current;
    else
      engine::log::Info("We have a data for {} but suitable mission is not exist", pair.Name);
  }
  BeginAgainIfAllAreClosed();  // an update may have removed the missions that were still open
}

const MissionListData& MissionList::Saved() {
  // Builds the counts anew, which also drops entries of missions that are no longer in the list.
  _saved.progress.clear();
  for (const Mission& mission : _missions)
    _saved.progress.push_back({.Name = mission.Name, .Current = mission.Condition().Current});
  return _saved;
}

std::vector<Mission*> MissionList::ActiveMissions() {
  std::vector<Mission*> active;
  for (Mission& mission : _missions)
    if (static_cast<int>(active.size()) < _ongoingMission && !IsClosed(mission))
      active.push_back(&mission);
  return active;
}

bool MissionList::IsActive(const Mission& mission) {
  // Compares addresses, so a copy of a mission does not count as active.
  return std::ranges::count(ActiveMissions(), &mission) > 0;
}
bool MissionList::IsClosed(const Mission& mission) const {
  return Has(_saved.ClosetMission, mission.Name);
}
void MissionList::Close(const Mission& mission) {
  _saved.ClosetMission.push_back(mission.Name);
  BeginAgainIfAllAreClosed();
}

void MissionList::BeginAgainIfAllAreClosed() {
  // Finished missions stay active until they are closed, so a new round cannot wipe a reward that
  // is still waiting.
  if (!ActiveMissions().empty()) return;
  _saved.ClosetMission.clear();
  _saved.ReadedMission.clear();
  for (Mission& each : _missions)
    for (ComplitionCondition& condition : each.Conditions) condition.Reset();
}

bool MissionList::IsRead(const Mission& mission) const {
  return Has(_saved.ReadedMission, mission.Name);
}
void MissionList::Read(const Mission& mission) {
  if (!IsRead(mission)) _saved.ReadedMission.push_back(mission.Name);
}

int MissionList::GetSlot(const Mission& mission) {
  const auto active = ActiveMissions();
  // Frees rows of missions that are no longer open. If A, B, C hold rows 0, 1, 2 and D replaces B,
  // D gets row 1, while A and C stay where they are.
  std::erase_if(_saved.Slots, [&](const MissionSlotPair& pair) {
    return pair.Slot < 0 || pair.Slot >= _ongoingMission ||
           std::ranges::find(active, pair.Name, &Mission::Name) == active.end();
  });
  const auto own = std::ranges::find(_saved.Slots, mission.Name, &MissionSlotPair::Name);
  if (own != _saved.Slots.end()) return own->Slot;
  for (int slot = 0; slot < _ongoingMission; ++slot)
    if (std::ranges::find(_saved.Slots, slot, &MissionSlotPair::Slot) == _saved.Slots.end()) {
      _saved.Slots.push_back({.Name = mission.Name, .Slot = slot});
      return slot;
    }
  throw std::logic_error(
      fmt::format("mission '{}' is not open: there is no row for it", mission.Name));
}

}  // namespace classic
