// Finds mistakes in levels, roads and scenes. For example, a level names a scene that is missing,
// or its road ends too soon.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

namespace engine {
class ContentCatalogue;
class Resources;
}  // namespace engine

namespace game {

struct ScriptableAccident;
struct StaticDataTables;

/// Checks the roads of all levels. Returns one line for each problem.
std::vector<std::string> FindRoadProblems(const StaticDataTables& data,
                                          engine::Resources& resources);
/// Returns what is wrong with the road of one level. Each message begins with `place`, the level's
/// file.
std::vector<std::string> FindRoadProblems(const ScriptableAccident& level, std::string_view place,
                                          engine::Resources& resources);

/// Finds decor that has no model or no position.
std::vector<std::string> FindDecorProblems(engine::Resources& resources,
                                           const engine::ContentCatalogue& catalogue);

/// Finds coins and other items that lead the player into a closed lane (see level_hazards.h).
/// `more` adds items that the road's file does not have: their x, and their distance from the start
/// of the race, m.
std::vector<std::string> FindLures(const ScriptableAccident& level, engine::Resources& resources,
                                   std::vector<engine::Vector2> more = {});

/// Finds gates that the player sees too late (see level_hazards.h).
std::vector<std::string> FindHiddenGates(const ScriptableAccident& level,
                                         engine::Resources& resources);

/// Finds road works of a level that have no room at their place. Also finds coins and other items
/// that lead the player into a closed lane, and gates in tunnels. `place` is the level's file.
std::vector<std::string> FindHazardProblems(const ScriptableAccident& level, std::string_view place,
                                            engine::Resources& resources);

/// Checks all scenes and roads in the game's files, also those that no level uses.
std::vector<std::string> FindSceneProblems(engine::Resources& resources,
                                           const engine::ContentCatalogue& catalogue);

}  // namespace game
