// Rides along whole roads with random touches, and checks that nothing impossible happens.
// `bench_wild_ride` rides many more roads.
#include <gtest/gtest.h>

#include "whole_road.h"

namespace {

TEST(WholeRoads, random_touches_cause_no_fault_on_any_road) {
  const struct {
    const char* own;
    uint64_t seed;
  } rides[] = {{"city", 1}, {"desert_two_ways", 2}, {"coast_three_lanes", 3}};
  for (const auto& [own, seed] : rides) {
    ride::WholeRoad road(0, seed, 0, test::BecomesOwn(own));
    EXPECT_EQ(road.Ride(), "") << own;
    EXPECT_GT(road.topSpeed, 100);
  }
}

TEST(WholeRoads, a_thrown_rider_lies_still_after_six_seconds) {
  ride::WholeRoad road(0, 3, 6.1f, test::BecomesOwn("coast_three_lanes"));
  EXPECT_EQ(road.Ride(20), "");
  EXPECT_EQ(road.revives, 20);
}

}  // namespace
