#include "support/many_crashes.h"

namespace game {
namespace {

TEST(CrashSeen, shows_rider_and_bike_then_him_and_never_the_inside_of_a_car) {
  for (const auto& [level, isLong] : {std::pair(3, false), {56, true}, {12, false}}) {
    ManyCrashes game(level, 1, isLong);
    const auto& seen = game.Crash(5);
    EXPECT_EQ(seen.tooNear + seen.notTogether + seen.tooSmall + seen.beforeTheSky, 0)
        << "level " << level << "\n"
        << seen.trouble;
  }
}

}  // namespace
}  // namespace game
