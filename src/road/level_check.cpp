#include "road/level_check.h"

#include <fmt/format.h>

#include <map>

#include "data/static_data_tables.h"
#include "engine/content/resources.h"
#include "road/road_plan.h"

namespace game {

namespace {

constexpr float BeyondGate = 300;  // m that the bikes roll out, and still see road ahead

/// m; 0: there is no such scene.
float RoadLength(const std::string& scene, engine::Resources& resources) {
  const auto* level = resources.Load<LevelScene>("levels/roads/" + scene);
  const auto* road = level ? resources.Load<RoadPlan>("levels/roads/" + level->Road) : nullptr;
  float length = 0;
  if (road)
    for (const auto& section : road->Sections) length += section.Length;
  return length;
}

}  // namespace

std::vector<std::string> FindRoadProblems(const StaticDataTables& data,
                                          engine::Resources& resources) {
  std::vector<std::string> problems;
  std::map<std::string, float> lengths;
  for (const auto& [id, level] : data.levels.ByKey()) {
    const auto [known, isNew] = lengths.try_emplace(level->SceneName);
    if (isNew) known->second = RoadLength(level->SceneName, resources);
    const float length = known->second;
    const float needed = static_cast<float>(level->StartDistance) + level->LevelLength + BeyondGate;
    if (length == 0)
      problems.push_back(
          fmt::format("Levels: level {}.SceneName: there is no scene {}", id, level->SceneName));
    else if (needed > length)
      problems.push_back(
          fmt::format("Levels: level {}.LevelLength: the road of {} should be {} m "
                      "long and has {}",
                      id, level->SceneName, needed, length));
  }
  return problems;
}

}  // namespace game
