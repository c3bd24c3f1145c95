#include "many_races.h"

namespace game {
namespace {

/// build/tool_races rides as many as one likes.
TEST(ManyRaces, whoever_tries_everything_finds_no_dead_end) {
  for (const int seed : {1, 2}) {
    ManyRaces game(seed, seed * 3);
    const auto& result = game.Ride(12);
    EXPECT_EQ(result.trouble, "");
    EXPECT_GT(result.crashes + result.pauses, 5);
  }
}

}  // namespace
}  // namespace game
