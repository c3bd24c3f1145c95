/*
 * Keeps the totals of one run and sends an event when they change. Begin must come first, because
 * it sets the price of a gem.
 */
#include "classic/pickups/coin_counter.h"

#include "engine/math.h"

namespace classic {

namespace {
int Raised(int count, int percent) {
  return engine::RoundToInt((1 + 0.01f * static_cast<float>(percent)) * static_cast<float>(count));
}
}  // namespace

void CoinCounter::Begin(int gemPrice) {
  TotalCount = TotalReward = LastReward = Tickets = 0;
  _gemPrice = gemPrice;
}

void CoinCounter::Collect() {
  ++TotalCount;
  LastReward = TotalReward;
  TotalReward += _gemPrice;
  CountChanged(TotalReward);
}

void CoinCounter::CollectTicket() {
  TicketTaken(++Tickets);
}

int CoinCounter::Bonus(int percent) const {
  return Raised(TotalReward, percent) - TotalReward;
}

void CoinCounter::Multiply(int percent) {
  // Number and value are rounded separately: 3 gems worth 30, raised by 10 percent, stay 3 gems
  // but are worth 33.
  TotalCount = Raised(TotalCount, percent);
  LastReward = TotalReward;
  TotalReward = Raised(TotalReward, percent);
  CountChanged(TotalReward);
  // Not sent when rounding leaves nothing to add.
  if (TotalReward > LastReward) CountMultiplied(TotalReward - LastReward);
}

}  // namespace classic
