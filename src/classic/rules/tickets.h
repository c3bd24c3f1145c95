// The rules for free tickets, and the price of more tickets.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct Tickets_FB {
  RECORD(Tickets_FB);
  FIELD(int, StartTickets) = 10;  // tickets of a new player; free tickets refill up to this number
  FIELD(float, HoursToStartCount) = 0.05f;  // hours until the missing tickets are added
  FIELD(int, GemsCost) = 400;               // price of ten tickets
};

}  // namespace classic
