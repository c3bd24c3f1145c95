// The rules for free tickets, and the price of more tickets.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct Tickets_FB {
  RECORD(Tickets_FB);
  FIELD(int, StartTickets) = 10;            // a player with fewer gets tickets back after a while
  FIELD(float, HoursToStartCount) = 0.05f;  // h until the missing tickets are added
  FIELD(int, GemsCost) = 400;               // price of ten tickets
};

}  // namespace classic
