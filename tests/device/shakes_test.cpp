/*
 * Shakes decides when a gamepad or phone should start to shake. Ask hands in a wish, and Next,
 * called with the time in seconds, returns a shake only when one has to begin.
 */
#include "engine/device/shakes.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Shakes, a_coin_waits_for_the_end_of_a_crash_and_each_shake_is_long_enough_to_feel) {
  Shakes shakes;
  shakes.Ask({1, 1, 0.24f});
  EXPECT_EQ(shakes.Next(10)->heavy, 1);
  shakes.Ask({0.3f, 0.3f, 0.004f});
  EXPECT_FALSE(shakes.Next(10.03));
  EXPECT_FALSE(shakes.Next(10.2));
  // The crash began at 10 and lasts 0.24 seconds, so the weaker coin has to wait until 10.24. Its
  // 0.004 seconds are raised to Shortest.
  const auto coin = shakes.Next(10.25);
  ASSERT_TRUE(coin);
  EXPECT_EQ(coin->heavy, 0.3f);
  EXPECT_EQ(coin->seconds, Shakes::Shortest);
  EXPECT_FALSE(shakes.Next(10.26));

  shakes.Ask({0.8f, 0, 1});
  EXPECT_TRUE(shakes.Next(10.27)) << "a stronger one begins at once";
  shakes.Ask({0.2f, 0, 1});
  EXPECT_FALSE(shakes.Next(10.3));
  shakes.Ask({});
  EXPECT_EQ(shakes.Next(10.4)->Strength(), 0) << "stopping all shakes works at once";
  EXPECT_FALSE(shakes.Next(20));
}

}  // namespace
}  // namespace engine
