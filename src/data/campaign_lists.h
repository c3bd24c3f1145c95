// Two lists beside the levels of the older campaign: how long each is, and what each bonus level
// pays. A level may have its own figure instead.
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
