/*
 * Joins the mission list to the archive and the player's stats. At the start, two assets are read
 * and checked, the missions are sorted, and the saved progress is laid over them.
 * SetTrackingMission notes the counts before a run, and TakeMoved later compares them with the
 * counts of that moment. Closing a mission, or seeing a new one, saves first and then sends
 * Changed.
 */
#include "classic/missions/mission_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "classic/journal/analytics_events.h"
#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "engine/content/resources.h"

namespace classic {

namespace {

constexpr const char *BookPath = "StaticData/Classic/Missions", *OrderPath = "MissionSettings";

void Check(const MissionBook& book, const MissionSettingsList& order) {
  const auto refuse = [](std::string_view file, const std::string& mission, std::string_view why) {
    throw engine::ContentError(fmt::format("{}.json: the mission '{}' {}", file, mission, why));
  };
  if (book.OngoingMission < 1 || book.OngoingMission > MissionBook::MostOngoing)
    throw engine::ContentError(fmt::format("{}.json: OngoingMission is {}; it goes from 1 to {}",
                                           BookPath, book.OngoingMission,
                                           MissionBook::MostOngoing));
  for (const Mission& mission : book.Missions) {
    // Condition() reads Conditions.at(0), so a mission without conditions would throw later, in
    // the middle of the game.
    if (mission.Conditions.empty()) refuse(BookPath, mission.Name, "has no Conditions");
    // Progress is saved by name, so two missions with the same name would share one count.
    if (std::ranges::count(book.Missions, mission.Name, &Mission::Name) > 1)
      refuse(BookPath, mission.Name, "is there twice");
    // Throws for missions whose events are never sent, because nobody could finish them.
    for (size_t i = 0; i < mission.Conditions.size(); ++i)
      if (const auto kind = mission.Conditions[i].Kind; !IsReported(kind))
        refuse(BookPath, mission.Name,
               fmt::format("has in Conditions[{}].Kind what nobody counts: {}", i,
                           engine::NameOf(kind)));
  }
  // With 12 missions the last place is 11, so an _order of 12 is refused. With no missions it is
  // -1, and any entry is refused.
  const int last = static_cast<int>(book.Missions.size()) - 1;
  for (const MissionSettings& settings : order._missionSettings)
    if (settings.Order < 0 || settings.Order > last)
      refuse(OrderPath, settings.Name,
             fmt::format("has the _order {}; they go from 0 to {}", settings.Order, last));
}

/// Returns the missions in the order of the asset "MissionSettings". This asset also contains their
/// rewards.
MissionList ReadMissions(engine::Resources& resources) {
  const auto* book = resources.Load<MissionBook>(BookPath);
  const auto* order = resources.Load<MissionSettingsList>(OrderPath);
  if (!book || !order) throw engine::ContentError("the missions of the classic game are missing");
  Check(*book, *order);
  // The list gets its own copy of the missions, so sorting and counting leave the loaded asset as
  // it was.
  MissionList missions(book->Missions, book->OngoingMission);
  missions.Sort(*order);
  return missions;
}

}  // namespace

// The prefix classic:: is needed: without it, the name would find the member function
// ReadMissions.
MissionManager::MissionManager(engine::Resources& resources, Archive& archive, PlayerStats& stats)
    : _archive(archive), _stats(stats), _list(classic::ReadMissions(resources)) {
  MissionListData saved;
  if (_archive.TryLoad(saved)) _list.Load(std::move(saved));
}

int MissionManager::ComplitedCount() {
  return static_cast<int>(std::ranges::count_if(
      _list.ActiveMissions(), [](const Mission* it) { return it->Condition().IsReached(); }));
}
int MissionManager::UnreadCount() {
  return static_cast<int>(std::ranges::count_if(
      _list.ActiveMissions(), [&](const Mission* it) { return !_list.IsRead(*it); }));
}

void MissionManager::SetTrackingMission() {
  _startState.clear();
  // The entries hold pointers, so the missions must stay where they are until TakeMoved has run.
  for (const Mission* mission : _list.ActiveMissions())
    _startState.push_back({mission, mission->Condition().Current});
}

std::vector<EarlierCount> MissionManager::TakeMoved() {
  std::vector<EarlierCount> moved;
  // Empties _startState at once, while the loop walks the old entries.
  for (const auto& [mission, before] : std::exchange(_startState, {})) {
    const ComplitionCondition& condition = mission->Condition();
    // With a target of 10, a mission that went from 8 to 12 is returned with 8. One that went from
    // 10 to 12 is left out, because it was done before the run.
    if (condition.Current > before && before < condition.Target) moved.push_back({mission, before});
  }
  return moved;
}

void MissionManager::ReadMissions() {
  // Must be asked before the loop, which marks the missions as read.
  const bool isAnyNew = UnreadCount() > 0;
  for (Mission* mission : _list.ActiveMissions()) {
    _list.Read(*mission);
    mission->Condition().Progress = 0;
  }
  if (!isAnyNew) return;
  Save();
  Changed();
}

void MissionManager::CloseMission(const Mission& mission) {
  // Checked before anything is paid, so a refused call changes nothing.
  if (!mission.Condition().IsReached() || !_list.IsActive(mission))
    throw std::logic_error(fmt::format("mission '{}' cannot be closed", mission.Name));
  {
    // Lives only in this inner block, so it has ended before Changed calls its listeners.
    const auto together = _archive.SaveTogether();
    _stats.AddCurrency(mission.Reward, Currency::Regular);
    _stats.BigMissionAddProgress();
    journal::Send(journal::CompliteMissionEvent(mission.Name));
    _list.Close(mission);
    Save();
  }
  Changed();
}

void MissionManager::Save() {
  _archive.Save(_list.Saved());
}

}  // namespace classic
