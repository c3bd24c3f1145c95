// The reward for passing very close to an oncoming car.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct FB_NearMissRewar {
  RECORD(FB_NearMissRewar);
  FIELD(bool, Enable_NearMissReward) = true;
  FIELD(int, Reward) = 5;                   // gems; a long run has about thirty near misses
  FIELD(float, MinimumSpeedToReward) = 70;  // km/h; a slower bike earns nothing
};

}  // namespace classic
