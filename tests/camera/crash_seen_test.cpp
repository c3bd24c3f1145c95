#include "support/many_crashes.h"
#include "support/own_level.h"

namespace game {
namespace {

TEST(CrashSeen, shows_rider_and_bike_and_then_the_rider_but_never_the_inside_of_a_car) {
  int fromAbove = 0;
  for (const auto& [own, isLong] : {std::pair("coast", false),
                                    {"desert_two_ways", true},
                                    {"pier_night_with_lighthouses", false}}) {
    ManyCrashes game(3, 1, isLong, test::BecomesOwn(own));
    const auto& seen = game.Crash(5);
    EXPECT_EQ(seen.tooNear + seen.notTogether + seen.tooSmall + seen.beforeTheSky + seen.pierced +
                  seen.jerks,
              0)
        << own << "\n"
        << seen.trouble;
    fromAbove += seen.fromAbove;
  }
  constexpr int MostFromAbove = 150;  // frames in which the camera may look from above
  EXPECT_LT(fromAbove, MostFromAbove);
}

}  // namespace
}  // namespace game
