/*
 * Checks the zones of the start dial by themselves, without a bike or a scene. Initialize draws
 * the zones for a level at random, and CheckCurrentZone tells in which one a needle position lies.
 * The dial ends at 1, and the drawn excellent zone must lie inside the good one.
 */
#include <gtest/gtest.h>

#include "duel/tachometer_zones.h"

namespace game {
namespace {

TEST(Tachometer, puts_the_excellent_zone_inside_the_good_one) {
  engine::random::Seed(3);
  TachometerZones dial;
  bool differs = false;
  float first = -1;
  for (const int level : {0, 3, 4, 9, 20, 60}) {
    for (int i = 0; i < 100; ++i) {
      dial.Initialize(level);
      const auto& [excellent, good] = std::tie(dial.ExcellentZone, dial.GoodZone);
      constexpr float Slack = 1e-3f;
      ASSERT_GE(good.StartPosition, 0.08f);
      ASSERT_LE(good.EndPosition, 1 + Slack);
      ASSERT_GE(excellent.StartPosition, good.StartPosition - Slack);
      ASSERT_LE(excellent.EndPosition, good.EndPosition + Slack);
      ASSERT_GE(excellent.Range(), 0.083f);
      // `first` holds the start of the previous dial, or -1 before there is one, so `differs`
      // shows that the zones really vary.
      differs = differs || (first >= 0 && first != good.StartPosition);
      first = good.StartPosition;
    }
  }
  EXPECT_TRUE(differs);
}

TEST(Tachometer, can_have_an_excellent_zone_of_any_size) {
  TachometerZones dial;
  dial.settings.hasWholeCells = false;
  float last = 0;
  for (const float share : {0.4f, 0.48f, 0.56f, 0.64f}) {
    dial.settings.otherwise.ExcellentZone = share;
    dial.Initialize(100);
    EXPECT_GT(dial.ExcellentZone.Range(), last);
    EXPECT_LE(dial.ExcellentZone.EndPosition, dial.GoodZone.EndPosition + 1e-3f);
    last = dial.ExcellentZone.Range();
  }
}

TEST(Tachometer, checks_the_excellent_zone_first_including_its_edges) {
  TachometerZones dial;
  dial.GoodZone = {0.3f, 0.7f};
  dial.ExcellentZone = {0.4f, 0.5f};
  // 0.5 lies in both zones and on an edge, so the order of the checks and the inclusive edge
  // decide.
  EXPECT_EQ(dial.CheckCurrentZone(0.5f), ZoneType::ExcellentZone);
  EXPECT_EQ(dial.CheckCurrentZone(0.3f), ZoneType::GoodZone);
  EXPECT_EQ(dial.CheckCurrentZone(0.71f), ZoneType::Empty);
}

}  // namespace
}  // namespace game
