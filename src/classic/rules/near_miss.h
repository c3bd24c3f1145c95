// What it pays to let an oncoming car go by within a hand's breadth.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct FB_NearMissRewar {
  RECORD(FB_NearMissRewar);
  FIELD(bool, Enable_NearMissReward) = true;
  FIELD(int, Reward) = 5;                   // gems; a long ride has some thirty
  FIELD(float, MinimumSpeedToReward) = 70;  // km/h; whoever waits for the cars gets nothing
};

}  // namespace classic
