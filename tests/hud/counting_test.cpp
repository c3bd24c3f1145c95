// Tests numbers that count up or down to their new value.
#include "../support/new_game.h"
#include "ui/currency_count_bar.h"
#include "ui/fly_currency_particle.h"
#include "ui/kit/icons.h"
#include "ui/text_count_renderer.h"

namespace {

using namespace engine;

class Counting : public test::NewGame {
 protected:
  World& world = game.world;
  Rectangle& screen = Screen(world.Create("Screen"));
  // Builds a counter with its text. The fields are set inside the callback, so they are in place
  // before Create returns.
  game::TextCountRenderer& Make() {
    SceneObject& object = world.Create("Figure", [&](SceneObject& figure) {
      auto& count = figure.Add<game::TextCountRenderer>();
      count.text = Screen(figure).Write("0", {0, 0, 400, 100});
      count.speed = 0;
    });
    return *object.Get<game::TextCountRenderer>();
  }
};

TEST_F(Counting, starts_in_big_steps_and_ends_on_the_value) {
  auto& count = Make();
  count.OnValueChanged(12'000);
  int steps = 0;
  // OnValueChanged only sets the target, and the frames move the number. Steps of one would need
  // 12000 frames. The 54 expected below pins the exact pace, so any change to the step size shows
  // up here.
  for (; count.IsCounting(); ++steps) world.Frame(false);
  EXPECT_EQ(count.text->text, "12000");
  EXPECT_EQ(steps, 54);
  count.OnValueChanged(11'000);
  world.Frame(false);
  count.OnValueChanged(20);  // changes the target while the number still counts
  while (count.IsCounting()) world.Frame(false);
  EXPECT_EQ(count.Count(), 20);
}

TEST_F(Counting, takes_the_time_that_it_is_given) {
  auto& count = Make();
  count.OnValueChanged(100, 0.5f);
  world.Run(0.25);
  // Half of the time has passed, so about half of the way is done. After 0.55 seconds in all, the
  // number must have arrived.
  EXPECT_NEAR(count.Count(), 50, 4);
  world.Run(0.3);
  EXPECT_EQ(count.Count(), 100);
  EXPECT_FALSE(count.IsCounting());
}

TEST_F(Counting, flying_icons_arrive_and_can_fly_again) {
  game::FlyCurrencyParticleGenerator* coins = nullptr;
  int arrived = 0;
  world.Create("Hud", [&](SceneObject& hud) {
    auto& screen = Screen(hud);
    coins = &hud.Add<game::FlyCurrencyParticleGenerator>();
    coins->sky = screen;
    coins->source = screen.Group("From", {700, 400, 40, 40});
    coins->target = screen.Group("To", {1200, 2200, 40, 40});
    coins->Arrived.Add(coins, [&] { ++arrived; });
  });
  for (int round = 1; round <= 2; ++round) {
    coins->GenerateParticle(8);
    EXPECT_TRUE(coins->IsFlying());
    world.Run(3);
    EXPECT_EQ(arrived, 8 * round);
    EXPECT_FALSE(coins->IsFlying());
  }
  // The two groups and eight icons. The second round must fly the icons of the first again,
  // otherwise there would be 16.
  EXPECT_EQ(coins->sky->object.Children().size(), 2u + 8);
}

TEST_F(Counting, the_purse_follows_the_players_money_and_throws_icons_at_each_payment) {
  player.Progress.Money = 500;
  game::CurrencyCountBar* bar = nullptr;
  world.Create("Purse", [&](SceneObject& purse) {
    auto& screen = Screen(purse);
    bar = &purse.Add<game::CurrencyCountBar>();
    bar->countText = screen.Write("", {0, 0, 400, 100});
    auto& icons = purse.Add<game::CurrencyFieldParticleGenerator>();
    icons.currencyViewer = *bar;
    icons.icon = screen.Draw(game::Icon::Coin, {0, 0, 90, 90});
    icons.sky = screen;
  });
  // Two children are permanent, the text and the icon drawn above. The others are icons in flight.
  const auto icons = [&] { return bar->object.Children().size() - 2; };
  EXPECT_EQ(bar->countText->text, "500");
  Time::SetScale(0);  // the counter must also work while the game is paused
  player.Progress.AddMoney(700);
  world.Run(1.5);
  EXPECT_EQ(bar->countText->text, "1200");
  EXPECT_EQ(icons(), 0u);
  player.Progress.WithdrawMoney(1200);
  world.Run(0.1);
  // Paying 1200 sends up 15 icons, not one for each coin. Two seconds later they are gone.
  EXPECT_EQ(icons(), 15u);
  world.Run(2);
  // The time scale is shared by the whole program, so it is set back for the tests that follow.
  Time::SetScale(1);
  EXPECT_EQ(bar->countText->text, "0");
  EXPECT_EQ(icons(), 0u);
  EXPECT_EQ(log.Errors(), "");
}

}  // namespace
