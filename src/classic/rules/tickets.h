// How many tickets a player has at least, and what more of them cost.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct Tickets_FB {
  RECORD(Tickets_FB);
  FIELD(int, StartTickets) = 10;            // below that, more come by themselves
  FIELD(float, HoursToStartCount) = 0.05f;  // after that time
  FIELD(int, GemsCost) = 400;               // of ten
};

}  // namespace classic
