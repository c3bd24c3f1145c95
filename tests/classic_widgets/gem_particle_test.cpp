// Tests that a number counts down while its gems fly away.
#include <gtest/gtest.h>

#include "app/game.h"
#include "classic/widgets/gem_particle.h"
#include "engine/device/input.h"

namespace classic {
namespace {

// Two amounts go through the same widget, one after the other: 100 checks where the count ends, 7
// that no step on the way drops below zero.
TEST(GemParticle, takes_its_gems_off_the_figure_one_by_one) {
  engine::Input input;
  app::Game game({.assets = "assets", .scene = "ClassicSplash"});
  game.services.AddInstance(input);
  engine::Rectangle& screen = engine::Screen(game.world.Create("Screen", [](auto&) {}));
  auto& gems = screen.Put<GemParticle>("Gems", {1000, 2300, 80, 80});
  gems.counter = screen.Write("", {600, 600, 200, 100});
  const auto figures = [&](int amount) {
    gems.StartGem({700, 650}, amount);
    std::string shown = gems.counter->text;
    // These 120 frames must be enough for the whole count and for the counter to fade out again.
    for (int frame = 0; frame < 120; ++frame) {
      game.world.Frame(false);
      // Notes a text only when it differs from the last one noted. The space is compared too:
      // without it a step from 10 to 0 would be missed, because "10" ends with "0".
      if (!shown.ends_with(" " + gems.counter->text)) shown += " " + gems.counter->text;
    }
    EXPECT_EQ(gems.counter->alpha, 0) << "the counter has not disappeared";
    return shown;
  };
  EXPECT_TRUE(figures(100).ends_with(" 0"));
  EXPECT_EQ(figures(7).find('-'), std::string::npos) << "the counter shows a negative number";
}

}  // namespace
}  // namespace classic
