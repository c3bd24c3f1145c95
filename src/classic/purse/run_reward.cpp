/*
 * Turns a ride's distance into gems and moves a run's earnings into the purse. Two counters hold
 * what has been paid since `Begin`, so `Pay` adds only the difference to the current sums.
 * `Double` relies on this: it raises the entries and calls `Pay` again.
 */
#include "classic/purse/run_reward.h"

#include <algorithm>
#include <cmath>
#include <utility>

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
  // 3000 m at a rate of 100 gives 373 gems, which become 400. At 140 it gives 523, which become
  // 500.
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
  _isDouble = false;
  _paidGems = _paidTickets = 0;
}

void RunReward::Pay() {
  const int gems = std::max(0, Gems() - _paidGems);
  const int tickets = std::max(0, Tickets() - _paidTickets);
  // The counters rise before `Paid` is sent, so a listener that calls `Pay` again finds nothing
  // left.
  _paidGems += gems;
  _paidTickets += tickets;
  const auto together = _archive.SaveTogether();
  if (gems > 0) _stats.AddCurrency(gems, Currency::Regular);
  if (tickets > 0) _stats.AddCurrency(tickets, Currency::Gold);
  if (gems > 0) Paid(gems);
}

void RunReward::Double() {
  if (std::exchange(_isDouble, true)) return;
  for (int* part :
       {&earned.distance, &earned.rescue, &earned.gems, &earned.overtakes, &earned.nearMisses,
        &earned.level, &earned.perfect, &earned.firstWin, &earned.tickets})
    *part *= 2;
  Pay();
}

}  // namespace classic
