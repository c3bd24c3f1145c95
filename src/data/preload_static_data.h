// Content to be fetched ahead of time, and the level from which on it is due.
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
