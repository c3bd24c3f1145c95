// The reward for passing very close to an oncoming car.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct FB_NearMissRewar {
  RECORD(FB_NearMissRewar);
  FIELD(bool, Enable_NearMissReward) = true;
  FIELD(int, Reward) = 5;                   // gems for each near miss; a long run has about thirty
  FIELD(float, MinimumSpeedToReward) = 70;  // km/h; a slower bike earns nothing
};

}  // namespace classic
