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

  /// Adds a path that a rider took on this level, and keeps it until the game closes. If the level
  /// returns later under a higher number, it has the same paths.
  void AddPath(int level, std::vector<Point> path);
  /// Returns all recorded paths of this level that have points, the oldest first.
  std::vector<const LevelPlayerPath*> GetPathsIndexOf(int level) const;

 private:
  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  std::vector<LevelPlayerPath> _recorded;
};

}  // namespace game
