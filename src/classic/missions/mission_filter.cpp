#include "classic/missions/mission_filter.h"

#include <algorithm>

#include "engine/content/resources.h"

namespace classic {

const MissionIgnore& MissionFilter::Load(engine::Resources& resources) {
  return resources.Get<MissionIgnore>("Missions Ignore");
}

ModeAccess MissionFilter::LocalModeAccess(const PlayedLevel& played) {
  const GameType mode = played.GameType;
  return {.isNormalMode = mode == GameType::Normal,
          .isBonusLevel = played.CurrentJob.Type == LevelType::Bonus,
          .isPoliceLevel = played.CurrentJob.HasPolice(),
          .isCyberMode = mode == GameType::Cyber,
          .isRaceMode = mode == GameType::Race,
          .isRaceKnockoutMode = mode == GameType::RaceKnockout,
          .isHeistMode = mode == GameType::Heist,
          .isTournamentMode = mode == GameType::Tournament,
          .isEndlessMode = mode == GameType::Endless};
}

bool MissionFilter::CheckAvailabilityMission(const ComplitionCondition& mission,
                                             const MissionIgnore& table, const ModeAccess& local) {
  if (!mission.IsTracked() || mission.IsReached()) return false;
  const auto info = std::ranges::find(table._missionInfos, mission.Kind, &MissionInfo::condition);
  return info != table._missionInfos.end() &&
         IsSupportCurrentSubMode(local, info->access, IsSupportCurrentMode(local, info->access));
}

bool MissionFilter::IsSupportCurrentMode(const ModeAccess& local, const ModeAccess& offered) {
  constexpr bool ModeAccess::*Modes[]{&ModeAccess::isNormalMode, &ModeAccess::isCyberMode,
                                      &ModeAccess::isRaceMode,   &ModeAccess::isRaceKnockoutMode,
                                      &ModeAccess::isHeistMode,  &ModeAccess::isTournamentMode,
                                      &ModeAccess::isEndlessMode};
  return std::ranges::any_of(Modes, [&](auto mode) { return local.*mode && offered.*mode; });
}

/// True if the mission can be done on a level of this kind. Bonus levels and police levels only
/// allow missions that are made for them. On all other levels, returns `result`: whether the
/// mission suits the game mode. `local` describes the current level, and `offered` the levels for
/// the mission.
bool MissionFilter::IsSupportCurrentSubMode(const ModeAccess& local, const ModeAccess& offered,
                                            bool result) {
  if (!local.isNormalMode) return result;
  if (local.isBonusLevel) {
    if (offered.isBonusLevel) return true;
    result = false;
  }
  return local.isPoliceLevel ? offered.isPoliceLevel : result;
}

}  // namespace classic
