/*
 * Checks the game's levels, roads, scenes and decor for mistakes, and gathers them as lines of
 * text, so that one run can report many of them. The functions load scenes, roads and decor
 * through `resources`, and ask the catalogue whether an address exists. FindRoadProblems for all
 * levels calls the version for a single level, and FindHazardProblems joins the results of three
 * checks from level_hazards. The functions for lures, gates and hazards return nothing if the
 * scene is missing, so an empty result from them proves nothing unless FindRoadProblems has run
 * too.
 */
#include "road/level_check.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "data/static_data_tables.h"
#include "data/template_static_data.h"
#include "engine/content/content_catalogue.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "road/level_decor.h"
#include "road/level_hazards.h"
#include "road/road_file.h"
#include "road/road_plan.h"

namespace game {

namespace {

constexpr float RollOutLength = 600;  // m of road that bikes need past the finish

/// Returns the length of a scene's road, m. Returns 0 if the scene does not exist.
float RoadLength(const std::string& scene, engine::Resources& resources) {
  const LevelScene* level = FindScene(scene, resources);
  const RoadPlan* road = level ? FindPlan(*level, resources) : nullptr;
  // A ring never ends. With an infinite length, the comparison in FindRoadProblems can never call
  // it too short.
  if (road && level->IsRing) return INFINITY;
  float length = 0;
  if (road)
    for (const auto& section : road->Sections) length += section.Length;
  return length;
}

/// Finds what a road uses but the game does not have. Returns one line of text for each thing.
std::set<std::string> FindMissingThings(const RoadLayout& road, engine::Resources& resources,
                                        const engine::ContentCatalogue& catalogue) {
  // A set keeps each line once, however often the road uses the missing thing.
  std::set<std::string> missing;
  const auto need = [&](const std::string& address) {
    if (!catalogue.Has(address)) missing.insert(fmt::format("there is no {}", address));
  };
  for (const LooseLine& line : road.Plan().Loose) need("Loose/" + line.Model);
  for (const CarEnemyTrigger& trigger : road.Plan().Triggers)
    if (!trigger.Sign.empty()) need("RoadSign/" + trigger.Sign);
  // A pickable is known by its type, not by an address, so it is looked up among the TypeIds of
  // the table's rows.
  const auto& items = resources.Get<PickableItemStaticData>("StaticData/PickableItems").Config;
  for (const PickableLine& line : road.Plan().Pickables)
    if (!std::ranges::count(items, line.Type, &PickableItemConfig::TypeId))
      missing.insert(
          fmt::format("PickableItems.json has no row for {}", engine::NameOf(line.Type)));
  // Collects the names first, so that the disk is asked once for each model and not once for each
  // thing on the road.
  std::set<std::string> models;
  for (const RoadThing& thing : road.Things(0, road.Length())) models.insert(thing.model);
  for (const std::string& model : models)
    if (!std::filesystem::exists(resources.Folder() / "models" / (model + ".glb")))
      missing.insert(fmt::format("there is no model {}", model));
  return missing;
}

}  // namespace

std::vector<std::string> FindRoadProblems(const ScriptableAccident& level, std::string_view place,
                                          engine::Resources& resources) {
  std::vector<std::string> problems;
  const float length = RoadLength(level.SceneName, resources);
  // For example, a start at 100 m and a race of 2000 m need 100 + 2000 + 600 = 2700 m of road. A
  // road of 2500 m is reported.
  const float needed = static_cast<float>(level.StartDistance) + level.LevelLength + RollOutLength;
  // Tests for 0 first. Otherwise a missing scene would be reported as a road that is too short.
  if (length == 0)
    problems.push_back(fmt::format("{}.SceneName: there is no scene {}", place, level.SceneName));
  else if (needed > length)
    problems.push_back(fmt::format("{}.LevelLength: the road of {} should be {} m long and has {}",
                                   place, level.SceneName, needed, length));
  // A level may leave Decor empty. Only a name that leads to no file is a problem.
  if (!level.Decor.empty() && !FindDecor(level.Decor, resources))
    problems.push_back(fmt::format("{}.Decor: there is no decor {}", place, level.Decor));
  return problems;
}

std::vector<std::string> FindRoadProblems(const StaticDataTables& data,
                                          engine::Resources& resources) {
  std::vector<std::string> problems;
  for (const auto* level : data.levels.All())
    for (auto& problem : FindRoadProblems(
             *level, fmt::format("Levels/{}", data.levels.FileOf(level->ID)), resources))
      problems.push_back(std::move(problem));
  return problems;
}

std::vector<std::string> FindDecorProblems(engine::Resources& resources,
                                           const engine::ContentCatalogue& catalogue) {
  std::vector<std::string> problems;
  // The two tests are independent, so one item can give two lines.
  const auto check = [&](const DecorItem& item, std::string_view file) {
    if (!catalogue.Has(item.AssetReference))
      problems.push_back(
          fmt::format("levels/decor/{}: there is no AssetReference {}", file, item.AssetReference));
    if (item.Positions.empty())
      problems.push_back(
          fmt::format("levels/decor/{}: {} has no Positions", file, item.AssetReference));
  };
  for (const LevelDecor* decor : resources.LoadAll<LevelDecor>("levels/decor")) {
    const auto file = resources.NameOf(decor);
    // Finds decors that add each other in a circle, each naming the next in `With`. A race with
    // such decor would never finish loading.
    std::vector<std::string> added{std::string(file)};
    // `added` is both the list of decors reached so far and the queue of those still to visit. It
    // grows inside the loop, so the loop goes by index. A name enters only if it is new and its
    // file exists, so the loop ends even if decors form a circle, and FindDecor never returns null
    // here. For example, if a adds b and b adds a, the second step finds a in the list and reports
    // it. A decor that is reached in two ways without a circle is reported too.
    for (size_t i = 0; i < added.size(); ++i)
      for (const std::string& other : FindDecor(added[i], resources)->With)
        if (std::ranges::count(added, other))
          problems.push_back(fmt::format("levels/decor/{}: With adds {} twice", file, other));
        else if (!FindDecor(other, resources))
          problems.push_back(fmt::format("levels/decor/{}: there is no decor {}", file, other));
        else
          added.push_back(other);
    // Checks only the decor's own items. Decors named in `With` get their own turn in the outer
    // loop.
    for (const auto* items : {&decor->Start, &decor->Finish})
      for (const DecorItem& item : *items) check(item, file);
    for (const ZoneLayer& layer : decor->Layers)
      for (const DecorZone& zone : layer.Zones) {
        // LayOut throws on the same condition, so keep the two alike. Written as !(Length > 0),
        // the test catches NaN as well as zero and negative lengths. A zone with a Count of 0 may
        // have no groups, because nothing is picked for it.
        if (!(zone.Length > 0) || (zone.Count > 0 && zone.Groups.empty()))
          problems.push_back(fmt::format(
              "levels/decor/{}: a zone wants a Length, and Groups for its Count", file));
        for (const DecorGroup& group : zone.Groups)
          for (const DecorItem& item : group.Items) check(item, file);
      }
  }
  return problems;
}

std::vector<std::string> FindLures(const ScriptableAccident& level, engine::Resources& resources,
                                   std::vector<engine::Vector2> more) {
  const LevelScene* scene = FindScene(level.SceneName, resources);
  if (!scene) return {};  // FindRoadProblems reports a missing scene
  // Turns distances from the start of the race into z on the road. With a start at 100 m, an item
  // at 250 m gets z 350. `more` is a copy, so the caller's list stays as it is.
  for (engine::Vector2& place : more) place.y += static_cast<float>(level.StartDistance);
  return FindLures(level, *LoadRoad(*scene, resources), more);
}

std::vector<std::string> FindHiddenGates(const ScriptableAccident& level,
                                         engine::Resources& resources) {
  const LevelScene* scene = FindScene(level.SceneName, resources);
  if (!scene) return {};  // FindRoadProblems reports a missing scene
  return FindHiddenGates(level, *LoadRoad(*scene, resources));
}

std::vector<std::string> FindHazardProblems(const ScriptableAccident& level, std::string_view place,
                                            engine::Resources& resources) {
  const LevelScene* scene = FindScene(level.SceneName, resources);
  if (!scene) return {};  // FindRoadProblems reports a missing scene
  // Loads the road once for all three checks below.
  const auto road = LoadRoad(*scene, resources);
  std::vector<std::string> problems = FindMovedWorks(level, *road);
  for (auto& more : {FindLures(level, *road), FindHiddenGates(level, *road)})
    problems.insert(problems.end(), more.begin(), more.end());
  // Adds the prefix at the end, so that messages from all three checks get the same one.
  for (std::string& problem : problems)
    problem = fmt::format("{} on {}: {}", place, level.SceneName, problem);
  return problems;
}

std::vector<std::string> FindSceneProblems(engine::Resources& resources,
                                           const engine::ContentCatalogue& catalogue) {
  // This is a set, so that a problem of one road is reported only once, even if two scenes use the
  // road.
  std::set<std::string> problems;
  std::set<std::string> roads;  // roads whose models have been checked
  const auto check = [&](const std::string& name) {
    const auto& scene = *FindScene(name, resources);
    Check(scene.PostEffects, name);
    // Both names are optional. An empty one is skipped, and any other must lead to a scene.
    for (const std::string& sky : {scene.Sky, scene.Later})
      if (!sky.empty() && !FindScene(sky, resources))
        problems.insert(fmt::format("{}: there is no scene {}", name, sky));
    if (scene.Road.empty()) return;  // the scene is only a sky
    // Loads the road before the test for repeats, so each scene with a road goes through LoadRoad,
    // even if another scene has already had the same road's models checked.
    const auto road = LoadRoad(scene, resources);
    // insert returns false in `second` if the road is already in the set.
    if (!roads.insert(scene.Road).second) return;
    for (const std::string& missing : FindMissingThings(*road, resources, catalogue))
      problems.insert(fmt::format("{}: {}", scene.Road, missing));
  };
  for (const auto& file :
       std::filesystem::directory_iterator(resources.Folder() / "levels/roads")) {
    // The name of a scene is its file name without the extension: a_b.json gives a_b. Files
    // without an underscore, such as ab.json, are passed over.
    const std::string name = file.path().stem().string();
    if (file.path().extension() != ".json" || name.find('_') == std::string::npos) continue;
    // Catches errors for each file separately, so that one broken scene does not keep the others
    // from being checked. Problems found before the error stay in the set, but the rest of that
    // scene is not checked.
    try {
      check(name);
    } catch (const engine::ContentError& error) {
      problems.insert(error.what());
    }
  }
  // The set is sorted, so the lines come out in alphabetical order, whatever order the folder
  // lists its files in.
  return {problems.begin(), problems.end()};
}

}  // namespace game
