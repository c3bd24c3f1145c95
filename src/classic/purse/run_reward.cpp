#include "classic/purse/run_reward.h"

#include <algorithm>
#include <cmath>

#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "engine/math.h"

namespace classic {

namespace {

/// Returns the gems for a distance, rounded to hundreds. Each kilometre pays a little more than the
/// one before.
int RewardFor(int metres, float firstKilometre) {
  constexpr float Growth = 1.2f;
  const float gems =
      std::pow(static_cast<float>(std::max(metres, 0)) / 1000, Growth) * firstKilometre;
  return 100 * engine::RoundToInt(std::trunc(gems) / 100);
}

}  // namespace

int DistanceReward(int metres) {
  return RewardFor(metres, 100);
}
int DistanceRewardWithPatients(int metres) {
  return RewardFor(metres, 140);
}

void RunReward::Begin() {
  earned = {};
  _times = 1;
  _paidGems = _paidTickets = 0;
}

void RunReward::Pay() {
  const int gems = std::max(0, Gems() - _paidGems);
  const int tickets = std::max(0, Tickets() - _paidTickets);
  _paidGems += gems;
  _paidTickets += tickets;
  const auto together = _archive.SaveTogether();
  if (gems > 0) _stats.AddCurrency(gems, Currency::Regular);
  if (tickets > 0) _stats.AddCurrency(tickets, Currency::Gold);
}

void RunReward::Double() {
  _times = 2;
  Pay();
}

}  // namespace classic
