// The lines that somebody has ridden on a level, for bikes that ride them again. The game ships
// some (StaticData/LevelPlayerPathStaticData); those recorded since the start join them.
#pragma once
#include "data/mission_static_data.h"

namespace game {

class LevelDescriptionService;
class StaticDataService;

class LevelPlayerPathService {
 public:
  LevelPlayerPathService(StaticDataService& staticData, LevelDescriptionService& levels)
      : _staticData(staticData), _levels(levels) {}

  /// Levels are the player's; one that comes round again has the lines of the first time.
  /// Forgotten when the game closes.
  void AddPath(int level, std::vector<Point> path);
  /// The oldest first.
  std::vector<std::vector<Point>> GetPathsIndexOf(int level) const;

 private:
  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  std::vector<LevelPlayerPath> _recorded;
};

}  // namespace game
