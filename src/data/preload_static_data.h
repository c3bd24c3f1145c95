// Files that are downloaded before they are needed, and the level that starts each download.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace game {

struct LevelPreloaderConfig {
  RECORD(LevelPreloaderConfig);
  FIELD(int, StartAt) = 0;
  FIELD(std::string, Address);
};
struct LevelPreloaderStaticData {
  RECORD(LevelPreloaderStaticData);
  FIELD(std::vector<LevelPreloaderConfig>, Configs);
};

struct AssetPreloaderConfig {
  RECORD(AssetPreloaderConfig);
  FIELD(int, StartAt) = 0;
  FIELD(std::string, Address);
};
struct AssetPreloaderStaticData {
  RECORD(AssetPreloaderStaticData);
  FIELD(std::vector<AssetPreloaderConfig>, Configs);
};

}  // namespace game
