// The lengths of the classic game's levels, and the rewards of its bonus levels. A level's own file
// can replace them.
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
  FIELD(std::vector<int>, Rewards);  // gems for winning each bonus level
};

}  // namespace game::legacy
