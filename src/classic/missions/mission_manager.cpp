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

constexpr const char* BookPath = "StaticData/Classic/Missions";

/// Such a mission could be shown and never done.
void RefuseWhatCannotBeDone(const MissionBook& book) {
  for (const Mission& mission : book.Missions)
    for (size_t i = 0; i < mission.Conditions.size(); ++i)
      if (const auto kind = mission.Conditions[i].Kind; !IsTold(kind))
        throw engine::ContentError(
            fmt::format("{}.json: the mission '{}': Conditions[{}].Kind: nobody counts {}",
                        BookPath, mission.Name, i, engine::NameOf(kind)));
}

/// In the order of "MissionSettings", which pays them, too.
MissionList ReadMissions(engine::Resources& resources) {
  const auto* book = resources.Load<MissionBook>(BookPath);
  const auto* order = resources.Load<MissionSettingsList>("MissionSettings");
  if (!book || !order) throw engine::ContentError("the missions of the classic game are missing");
  RefuseWhatCannotBeDone(*book);
  MissionList missions(book->Missions, book->OngoingMission);
  missions.Sort(*order);
  return missions;
}

}  // namespace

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
  for (const Mission* mission : _list.ActiveMissions())
    _startState.push_back({mission, mission->Condition().Current});
}

std::vector<MissionManager::Moved> MissionManager::TakeMoved() {
  auto moved = std::exchange(_startState, {});
  std::erase_if(moved, [](const Moved& it) {
    const ComplitionCondition& condition = it.mission->Condition();
    return condition.Current <= it.oldValue || it.oldValue >= condition.Target;
  });
  return moved;
}

void MissionManager::ReadMissions() {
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
  if (!mission.Condition().IsReached() || !_list.IsActive(mission))
    throw std::logic_error(fmt::format("mission '{}' cannot be closed", mission.Name));
  {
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
