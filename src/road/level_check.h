// Whether each level can be ridden on the road that it names: its scene exists, and the road goes
// on beyond the gate. And whether a scene can be drawn.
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

/// Empty if all is well.
std::vector<std::string> FindRoadProblems(const StaticDataTables& data,
                                          engine::Resources& resources);
/// Of one level, whose file is `place`.
std::vector<std::string> FindRoadProblems(const ScriptableAccident& level, std::string_view place,
                                          engine::Resources& resources);

/// What levels have along their roads: things that nobody draws, or that stand nowhere.
std::vector<std::string> FindDecorProblems(engine::Resources& resources,
                                           const engine::ContentCatalogue& catalogue);

/// Whether something that one may pick up leads into what closes a lane (see level_hazards.h).
/// `more` are things that do not belong to the road: their x, and m from the level's start.
std::vector<std::string> FindLures(const ScriptableAccident& level, engine::Resources& resources,
                                   std::vector<engine::Vector2> more = {});

/// The same for all scenes and roads that ship, whether a level rides there or not: themes, slopes,
/// models, skies.
std::vector<std::string> FindSceneProblems(engine::Resources& resources);

}  // namespace game
