// How many tickets a player gets back for free, and what more of them cost.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct Tickets_FB {
  RECORD(Tickets_FB);
  FIELD(int, StartTickets) = 10;            // a player with fewer gets tickets back after a while
  FIELD(float, HoursToStartCount) = 0.05f;  // how long that takes
  FIELD(int, GemsCost) = 400;               // for ten tickets
};

}  // namespace classic
