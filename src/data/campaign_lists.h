// Two lists for the levels of the classic game: the length of each level, and the reward of each
// bonus level. A level's own file can set a different value.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace game::legacy {

/// The content of assets/LevelLengths.json.
struct LevelLengths {
  RECORD(LevelLengths);
  FIELD(std::vector<float>, Lenghts);  // length of each level, m
};
/// The content of assets/BonusRewards.json.
struct BonusRewards {
  RECORD(BonusRewards);
  FIELD(std::vector<int>, Rewards);
};

}  // namespace game::legacy
