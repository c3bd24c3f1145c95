#include "road/level_player_path_service.h"

#include "data/static_data_service.h"

namespace game {

void LevelPlayerPathService::AddPath(int level, std::vector<Point> path) {
  _recorded.push_back({.Id = level, .Path = std::move(path)});
}

std::vector<std::vector<Point>> LevelPlayerPathService::GetPathsIndexOf(int level) const {
  std::vector<std::vector<Point>> paths;
  for (const auto* lines :
       {&_staticData.GetLevelPlayerPathStaticData().LevelPlayerPath, &_recorded})
    for (const LevelPlayerPath& line : *lines)
      if (line.Id == level) paths.push_back(line.Path);
  return paths;
}

}  // namespace game
