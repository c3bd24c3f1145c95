// Tests elements that move by themselves, and bars that show an amount.
#include "../support/new_game.h"
#include "ui/bar_slider.h"
#include "ui/element_motions.h"

namespace {

using namespace engine;

class Elements : public test::NewGame {
 protected:
  World& world = game.world;
  Rectangle& screen = Screen(world.Create("Screen"));

  // Creates a 400 by 100 panel with one component of type T. The callback sets up the component
  // while the panel is still being created, which matters for parts that it needs from the start.
  template <class T>
  Ref<T> Make(FunctionRef<void(Rectangle&, T&)> build = [](Rectangle&, T&) {}) {
    return world
        .Create("Panel",
                [&](SceneObject& panel) {
                  auto& sheet = Sheet(panel, 400, 100);
                  build(sheet, panel.Add<T>());
                })
        .template Get<T>();
  }
};

TEST_F(Elements, slide_in_from_the_edge_and_out_again) {
  Ref<game::UIPositionLerp> follower;
  auto panel = Make<game::ElementAppearance>([&](Rectangle& sheet, game::ElementAppearance& panel) {
    auto& element = sheet.Group("Element", {60, 20, 100, 50});
    panel.element = follower = element.object.Add<game::UIPositionLerp>();
    panel.offset = 10;
  });
  // A reference, so it shows each later movement without being read anew.
  const Vector2& place = follower->Get<Rectangle>()->place.position;
  // The offset of 10, half of the 400 wide sheet and half of the 100 wide element.
  EXPECT_FLOAT_EQ(place.x, -(10 + 200 + 50));
  world.Run(0.2);
  EXPECT_FLOAT_EQ(place.x, -260) << "the element waits outside";
  const float shown = place.x;
  panel->Show();
  world.Run(2);
  EXPECT_GT(place.x, shown + 200);
  panel->Hide();
  world.Run(2);
  EXPECT_NEAR(place.x, -260, 1);
}

TEST_F(Elements, bump_once_and_return_to_their_size) {
  auto bumper = Make<game::ElementBumper>();
  const auto element = bumper->Get<Rectangle>();
  float widest = 0;
  bumper->Bump(0.3f, 0.2f);
  bumper->Bump(0.3f, 5);  // must be ignored, because the first movement has not ended
  for (int frame = 0; frame < 24; ++frame) {
    world.Frame(false);
    widest = std::max(widest, element->scale);
  }
  // The size grows by the second argument, from 1 to 1.2. If the ignored call had counted, it
  // would grow far beyond that.
  EXPECT_NEAR(widest, 1.2f, 0.01f);
  EXPECT_EQ(element->scale, 1);

  bumper->Bump(0.3f, 0.2f);
  world.Run(0.1);
  // Hiding must restore the size and also end the movement, or the next Bump would be ignored as
  // well.
  bumper->object.SetActive(false);
  EXPECT_EQ(element->scale, 1) << "hidden half way";
  bumper->object.SetActive(true);
  bumper->Bump(0.3f, 0.2f);
  world.Run(0.1);
  EXPECT_GT(element->scale, 1) << "the element bumps again";
}

TEST_F(Elements, move_to_a_place_in_the_given_time) {
  auto mover = Make<game::TimedMover>();
  const Vector2& place = mover->Get<Rectangle>()->place.position;
  const Vector2 from = place;
  // Moves for 1 second after a delay of 0.5. Nothing has happened after 0.45 seconds, half of the
  // way is done after 1, and the end is reached before 1.6.
  mover->Move({from.x + 100, from.y}, 1, 0.5f);
  world.Run(0.45);
  EXPECT_EQ(place.x, from.x);
  world.Run(0.55);
  EXPECT_NEAR(place.x, from.x + 50, 3);
  world.Run(0.6);
  EXPECT_EQ(place.x, from.x + 100);
}

TEST_F(Elements, a_falling_bar_leaves_a_trail) {
  auto bar = Make<game::BarSlider>([](Rectangle& sheet, game::BarSlider& bar) {
    bar.colors = {Color::Hex(0x00FF00), Color::Hex(0xFFFF00), Color::Hex(0xFF0000)};
    bar.dmgHP_fill = sheet.Draw(Sprite(), {0, 0, 400, 100});
    bar.HP_fill = sheet.Draw(Sprite(), {0, 0, 400, 100});
  });
  bar->Display(1);
  world.Run(0.1);
  EXPECT_EQ(bar->HP_fill->fill, 1);
  bar->Display(0.2f);
  world.Run(0.1);
  // The front bar falls first, while the one behind it still shows the old amount.
  EXPECT_EQ(bar->dmgHP_fill->fill, 1);
  EXPECT_LT(bar->HP_fill->fill, 1);
  world.Run(2);
  // An amount of 0.2 is drawn as about 0.23 of the width.
  EXPECT_FLOAT_EQ(bar->HP_fill->fill, 3 / 13.f);
  // The trail is emptied once the fall is over.
  EXPECT_EQ(bar->dmgHP_fill->fill, 0);
  // The last of the three colours belongs to a low amount.
  EXPECT_EQ(bar->HP_fill->color, bar->colors[2]);
}

}  // namespace
