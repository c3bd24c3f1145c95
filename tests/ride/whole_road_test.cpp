// Whole roads, ridden without sense. `bench_wild_ride` rides many more of them.
#include <gtest/gtest.h>

#include "whole_road.h"

namespace {

TEST(WholeRoads, are_ridden_to_their_end_by_the_wildest_finger) {
  const struct {
    int level;
    uint64_t seed;
  } rides[] = {{3, 1}, {20, 2}, {50, 3}};  // two lanes, oncoming cars, three lanes
  for (const auto& [level, seed] : rides) {
    ride::WholeRoad road(level, seed);
    EXPECT_EQ(road.Ride(), "") << "level " << level;
    EXPECT_GT(road.topSpeed, 100);
  }
}

TEST(WholeRoads, let_a_thrown_rider_lie_still_after_six_seconds) {
  ride::WholeRoad road(50, 3, 6.1f);
  EXPECT_EQ(road.Ride(20), "");
  EXPECT_EQ(road.revives, 20);
}

}  // namespace
