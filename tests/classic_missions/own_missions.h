// Gives tests their own missions, so that a change of the shipped missions breaks no test.
#pragma once
#include "classic/missions/mission_manager.h"
#include "engine/content/resources.h"

namespace classic {

/// Replaces the shipped missions in these resources. Call this before a MissionManager reads them.
inline void BringOwnMissions(engine::Resources& resources) {
  using Kind = MissionEventKind;
  struct Own {
    const char* name;
    Kind kind;
    int target, reward;
  };
  auto& missions = resources.Load<MissionBook>("StaticData/Classic/Missions")->Missions;
  auto& order = resources.Load<MissionSettingsList>("MissionSettings")->_missionSettings;
  missions.clear();
  order.clear();
  for (const Own& own : {Own{"ThreeInARow", Kind::CrazyOvertake, 3, 300},
                         {"BurnNitro", Kind::UseNitro, 100, 300},
                         {"WinARace", Kind::RaceWinner, 1, 500},
                         {"FiveInARow", Kind::CrazyOvertake, 5, 500},
                         {"SpendGems", Kind::SpendGem, 3000, 600},
                         {"LongNitro", Kind::UseNitroFewMeters, 20, 700},
                         {"WinLevels", Kind::Win, 5, 1000}}) {
    order.push_back({.Order = int(order.size()), .Name = own.name, .Reward = own.reward});
    Mission& mission = missions.emplace_back();
    mission.Name = mission.Description = own.name;
    ComplitionCondition& condition = mission.Conditions.emplace_back();
    condition.Kind = own.kind;
    condition.Target = own.target;
  }
}

}  // namespace classic
