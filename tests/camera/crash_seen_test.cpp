#include "support/many_crashes.h"

namespace game {
namespace {

TEST(CrashSeen, shows_rider_and_bike_then_him_and_never_the_inside_of_a_car) {
  for (const auto& [level, isLong] : {std::pair(3, false), {56, true}, {12, false}}) {
    ManyCrashes game(level, 1, isLong);
    const auto& seen = game.Crash(5);
    // Whatever changes on the road makes other crashes of these, and about one in a hundred is so
    // wild that a few pictures miss him.
    EXPECT_LE(seen.badlySeen, 1) << "level " << level << "\n" << seen.trouble;
    EXPECT_LE(seen.tooNear + seen.notTogether + seen.tooSmall + seen.beforeTheSky, seen.frames / 20)
        << seen.trouble;
  }
}

}  // namespace
}  // namespace game
