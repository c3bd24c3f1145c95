// Tests the billboards beside the road. They are lit only near the player.
#include <gtest/gtest.h>

#include "classic/scenery/billboards.h"
#include "support/new_game.h"

namespace classic {
namespace {

struct BillboardLights : test::NewGame {};

TEST_F(BillboardLights, are_on_from_600_m_ahead_to_300_m_behind) {
  auto& board = game.world.Create(
      "Board", [](engine::SceneObject& it) { it.Add<FarSayolloBannerChecker>(); });
  const auto checker = board.Get<FarSayolloBannerChecker>();
  // Runs over all the cases and is never reset, so each expected count is a running total and the
  // order of the cases matters.
  int changes = 0;
  checker->Changed.Add(&changes, [&] { ++changes; });
  struct Case {
    float player, billboard;
    bool isFar;
    int changes;
  };
  // At 100 the billboard is 550 m ahead and counts as near; at 900 it is 250 m behind, still near,
  // so no change is reported.
  for (const Case& it : {Case{0, 650, true, 1}, Case{10, 650, true, 1}, Case{100, 650, false, 2},
                         Case{900, 650, false, 2}, Case{1000, 650, true, 3}}) {
    checker->CheckFar(it.player, it.billboard);
    EXPECT_EQ(checker->IsFarOrBehind(), it.isFar) << "player at " << it.player;
    EXPECT_EQ(changes, it.changes);
  }
}

}  // namespace
}  // namespace classic
