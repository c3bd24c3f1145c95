// The gems that the player has taken on the road in this run, and what they are worth.
#pragma once
#include "engine/async/event.h"

namespace classic {

class CoinCounter {
 public:
  int TotalCount = 0;
  int TotalReward = 0;
  int LastReward = 0;  // before the last change
  int Tickets = 0;     // they lie on some roads, too

  /// A new run.
  void Begin(int gemPrice);
  void Collect();
  void CollectTicket();
  /// A gate that pays so many percent more for what was taken before it.
  void Multiply(int percent);

  engine::Event<int> CountChanged;     // all of it
  engine::Event<int> CountMultiplied;  // percent
  engine::Event<int> TicketTaken;      // all of them

 private:
  int _gemPrice = 0;
};

}  // namespace classic
