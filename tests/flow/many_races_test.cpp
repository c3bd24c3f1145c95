/*
 * Sends simulated riders through long series of races and judges the whole ride, not single
 * moments. An empty trouble text means that a ride went well, and the counters beside it show that
 * enough happened on the way. The level and revive tests leave the riding to helper functions.
 */
#include "many_races.h"

#include "first_levels.h"
#include "safe_returns.h"
#include "support/own_level.h"

namespace game {
namespace {

/// Rides only a few races. To ride more, use build/tool_races.
TEST(ManyRaces, a_player_who_tries_everything_finds_no_dead_end) {
  for (const int seed : {1, 2}) {
    ManyRaces game(seed, seed * 3);
    const auto& result = game.Ride(12);
    EXPECT_EQ(result.trouble, "");
    EXPECT_GE(result.crashes + result.pauses, 5);
  }
}

TEST(ManyRaces, a_player_who_spends_everything_pays_the_prices_on_the_buttons) {
  ManyRaces game(1, 3, ManyRaces::Plan::Shops);
  const auto& result = game.Ride(10);
  EXPECT_EQ(result.trouble, "");
  EXPECT_GT(result.purchases, 5);
}

TEST(FirstLevels, a_clumsy_rider_gets_through_the_first_level_with_oncoming_cars) {
  engine::Resources resources("assets");
  const StaticDataService data(resources);
  // The search ends at the first level with TwoSide traffic, so the assets have to contain one.
  int level = 0;
  while (data.ForLevel(level).TrafficType != TrafficType::TwoSide) ++level;
  EXPECT_TRUE(PassLevel(level, 1, 4).isPassed);
}

TEST(Revive, puts_the_player_into_a_safe_lane) {
  for (const char* own : {"coast_two_ways", "coast_three_lanes"}) {
    const auto result = ReviveOften(3, 1, 12, app::Pilot::Manner::Clumsy, test::BecomesOwn(own));
    EXPECT_EQ(result.revives, 12);
    EXPECT_EQ(result.inOncomingLane, 0);
    EXPECT_LE(result.crashes, 1);
  }
}

}  // namespace
}  // namespace game
