// Two lists for the older campaign: the length of each level and the reward of each bonus level. A
// level can have its own value instead.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace game::legacy {

/// assets/LevelLengths.json
struct LevelLengths {
  RECORD(LevelLengths);
  FIELD(std::vector<float>, Lenghts);  // m
};
/// assets/BonusRewards.json
struct BonusRewards {
  RECORD(BonusRewards);
  FIELD(std::vector<int>, Rewards);
};

}  // namespace game::legacy
