// Counts the gems that the player collects in this run, and their value.
#pragma once
#include "engine/async/event.h"

namespace classic {

class CoinCounter {
 public:
  int TotalCount = 0;   // number of gems
  int TotalReward = 0;  // value of all gems
  int LastReward = 0;   // value of TotalReward before it last changed
  int Tickets = 0;      // tickets found on the road

  /// Resets the counter for a new run.
  void Begin(int gemPrice);
  void Collect();
  void CollectTicket();
  /// Raises the number and the value of the gems collected so far by `percent`.
  void Multiply(int percent);
  /// Returns the value that Multiply would add now.
  int Bonus(int percent) const;

  // The events of this counter. Each one sends the number that is described beside it.
  engine::Event<int> CountChanged;     // total value of the gems
  engine::Event<int> CountMultiplied;  // value that Multiply has added
  engine::Event<int> TicketTaken;      // total number of tickets

 private:
  int _gemPrice = 0;
};

}  // namespace classic
