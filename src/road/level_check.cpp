#include "road/level_check.h"

#include <fmt/format.h>

#include <filesystem>
#include <map>
#include <set>

#include "data/static_data_tables.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "road/level_hazards.h"
#include "road/road_file.h"
#include "road/road_plan.h"

namespace game {

namespace {

constexpr float BeyondGate = 600;  // m that the bikes roll out, and still see road ahead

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

std::vector<std::string> FindLures(const ScriptableAccident& level, engine::Resources& resources,
                                   std::vector<engine::Vector2> more) {
  const auto* scene = resources.Load<LevelScene>("levels/roads/" + level.SceneName);
  if (!scene) return {};  // others say so
  for (engine::Vector2& place : more) place.y += static_cast<float>(level.StartDistance);
  return FindLures(level, *LoadRoad(*scene, resources), more);
}

std::vector<std::string> FindSceneProblems(engine::Resources& resources) {
  const std::string folder = "levels/roads/";
  std::set<std::string> problems;  // two scenes of a road say the same
  for (const auto& file : std::filesystem::directory_iterator(resources.Folder() / folder)) {
    const std::string name = file.path().stem().string();
    if (file.path().extension() != ".json" || name.find('_') == std::string::npos) continue;
    const auto& scene = *resources.Load<LevelScene>(folder + name);
    for (const std::string& sky : {scene.Sky, scene.Later})
      if (!sky.empty() && !resources.Load<LevelScene>(folder + sky))
        problems.insert(fmt::format("{}: there is no scene {}", name, sky));
    if (scene.Road.empty()) continue;  // only a sky
    try {
      const auto road = LoadRoad(scene, resources);
      for (const RoadThing& thing : road->Things(0, road->Length()))
        if (!std::filesystem::exists(resources.Folder() / "models" / (thing.model + ".glb")))
          problems.insert(fmt::format("{}: there is no model {}", scene.Road, thing.model));
    } catch (const engine::ContentError& error) {
      problems.insert(error.what());
    }
  }
  return {problems.begin(), problems.end()};
}

}  // namespace game
