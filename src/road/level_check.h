// Whether each level can be ridden on the road that it names: its scene exists, and the road goes
// on beyond the gate. And whether a scene can be drawn.
#pragma once
#include <string>
#include <vector>

namespace engine {
class Resources;
}

namespace game {

struct StaticDataTables;

/// Empty if all is well.
std::vector<std::string> FindRoadProblems(const StaticDataTables& data,
                                          engine::Resources& resources);

/// The same for all scenes and roads that ship, whether a level rides there or not: themes, slopes,
/// models, skies.
std::vector<std::string> FindSceneProblems(engine::Resources& resources);

}  // namespace game
