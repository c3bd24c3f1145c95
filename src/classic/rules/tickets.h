// The rules for free tickets, and the price of more tickets.
#pragma once
#include "engine/content/record.h"

namespace classic {

struct Tickets_FB {
  RECORD(Tickets_FB);
  // A new player has this many tickets; free tickets refill the purse up to this number.
  FIELD(int, StartTickets) = 10;
  // After this time, players with fewer tickets get the missing ones for free, hours.
  FIELD(float, HoursToStartCount) = 0.05f;
  FIELD(int, GemsCost) = 400;  // price of ten tickets
};

}  // namespace classic
