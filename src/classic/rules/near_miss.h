// The reward for passing very close to an oncoming car.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct FB_NearMissRewar {
  RECORD(FB_NearMissRewar);
  FIELD(bool, Enable_NearMissReward) = true;
  FIELD(int, Reward) = 5;                   // gems for each near miss
  FIELD(float, MinimumSpeedToReward) = 70;  // lowest speed that earns a reward, km/h
};

}  // namespace classic
