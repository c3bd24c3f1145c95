// Whether each level can be ridden on the road that it names: its scene exists, and the road goes
// on beyond the gate. And whether a scene can be drawn.
#pragma once
#include <string>
#include <vector>

#include "engine/math.h"

namespace engine {
class Resources;
}

namespace game {

struct ScriptableAccident;
struct StaticDataTables;

/// Empty if all is well.
std::vector<std::string> FindRoadProblems(const StaticDataTables& data,
                                          engine::Resources& resources);

/// Whether something that one may pick up leads into what closes a lane (see level_hazards.h).
/// `more` are things that do not belong to the road: their x, and m from the level's start.
std::vector<std::string> FindLures(const ScriptableAccident& level, engine::Resources& resources,
                                   std::vector<engine::Vector2> more = {});

/// The same for all scenes and roads that ship, whether a level rides there or not: themes, slopes,
/// models, skies.
std::vector<std::string> FindSceneProblems(engine::Resources& resources);

}  // namespace game
