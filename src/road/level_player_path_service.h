// The lines that somebody has ridden on a level, for bikes that ride them again. The game ships
// some (StaticData/LevelPlayerPathStaticData); those recorded since the start join them.
#pragma once
#include "data/mission_static_data.h"

namespace game {

class IStaticDataService;

class ILevelPlayerPathService {
 public:
  virtual ~ILevelPlayerPathService() = default;

  /// Forgotten when the game closes.
  virtual void AddPath(int level, std::vector<Point> path) = 0;
  /// The oldest first.
  virtual std::vector<std::vector<Point>> GetPathsIndexOf(int level) const = 0;
};

class LevelPlayerPathService final : public ILevelPlayerPathService {
 public:
  explicit LevelPlayerPathService(IStaticDataService& staticData) : _staticData(staticData) {}

  void AddPath(int level, std::vector<Point> path) override;
  std::vector<std::vector<Point>> GetPathsIndexOf(int level) const override;

 private:
  IStaticDataService& _staticData;
  std::vector<LevelPlayerPath> _recorded;
};

}  // namespace game
