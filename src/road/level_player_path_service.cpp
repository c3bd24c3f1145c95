/*
 * Stores and finds paths by the ID of a level, not by its number, so that numbers with the same ID
 * share their paths.
 */
#include "road/level_player_path_service.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"

namespace game {

void LevelPlayerPathService::AddPath(int level, std::vector<Point> path) {
  _recorded.push_back({.Id = _levels.ForLevel(level).ID, .Path = std::move(path)});
}

// Lists the game's own paths before the recorded ones. Pointers to recorded paths hold only until
// the next AddPath, which may move the elements of _recorded.
std::vector<const LevelPlayerPath*> LevelPlayerPathService::GetPathsIndexOf(int level) const {
  const int id = _levels.ForLevel(level).ID;
  std::vector<const LevelPlayerPath*> paths;
  for (const auto* lines :
       {&_staticData.GetLevelPlayerPathStaticData().LevelPlayerPath, &_recorded})
    for (const LevelPlayerPath& line : *lines)
      if (line.Id == id && !line.Path.empty()) paths.push_back(&line);
  return paths;
}

}  // namespace game
