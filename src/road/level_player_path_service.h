// Recorded paths of riders on each level. Bikes can follow these paths. Some paths come with the
// game (StaticData/LevelPlayerPathStaticData), others are recorded while the game runs.
#pragma once
#include "data/mission_static_data.h"

namespace game {

class LevelDescriptionService;
class StaticDataService;

class LevelPlayerPathService {
 public:
  LevelPlayerPathService(StaticDataService& staticData, LevelDescriptionService& levels)
      : _staticData(staticData), _levels(levels) {}

  /// Adds a path that was ridden on this level. The path is kept until the game closes. After
  /// the last level, earlier levels return under new numbers. They keep their paths.
  void AddPath(int level, std::vector<Point> path);
  /// Returns all paths of this level, the oldest first.
  std::vector<std::vector<Point>> GetPathsIndexOf(int level) const;

 private:
  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  std::vector<LevelPlayerPath> _recorded;
};

}  // namespace game
