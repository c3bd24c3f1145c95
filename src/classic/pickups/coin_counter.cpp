#include "classic/pickups/coin_counter.h"

#include "engine/math.h"

namespace classic {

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

void CoinCounter::Multiply(int percent) {
  const auto more = [factor = 1 + 0.01f * static_cast<float>(percent)](int count) {
    return engine::RoundToInt(factor * static_cast<float>(count));
  };
  TotalCount = more(TotalCount);
  LastReward = TotalReward;
  TotalReward = more(TotalReward);
  CountChanged(TotalReward);
  CountMultiplied(percent);
}

}  // namespace classic
