// The lines that somebody has ridden on a level, for bikes that ride them again. The game ships
// some (StaticData/LevelPlayerPathStaticData); those recorded since the start join them.
#pragma once
#include "data/mission_static_data.h"

namespace game {

class StaticDataService;

class LevelPlayerPathService {
 public:
  explicit LevelPlayerPathService(StaticDataService& staticData) : _staticData(staticData) {}

  /// Forgotten when the game closes.
  void AddPath(int level, std::vector<Point> path);
  /// The oldest first.
  std::vector<std::vector<Point>> GetPathsIndexOf(int level) const;

 private:
  StaticDataService& _staticData;
  std::vector<LevelPlayerPath> _recorded;
};

}  // namespace game
