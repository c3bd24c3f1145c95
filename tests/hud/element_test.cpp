// Parts of windows that move by themselves, and widgets that show how much there is.
#include "../support/new_game.h"
#include "ui/element_motions.h"
#include "ui/bar_slider.h"

namespace {

using namespace engine;

class Elements : public test::NewGame {
 protected:
  World& world = game.world;
  Rectangle& screen = Screen(world.Create("Screen"));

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

TEST_F(Elements, slide_in_from_beyond_the_edge_and_out_again) {
  Ref<game::UIPositionLerp> follower;
  auto panel = Make<game::ElementAppearance>([&](Rectangle& sheet, game::ElementAppearance& panel) {
    auto& element = sheet.Group("Element", {60, 20, 100, 50});
    panel.element = follower = element.object.Add<game::UIPositionLerp>();
    panel.offset = 10;
  });
  const Vector2& place = follower->Get<Rectangle>()->place.position;
  EXPECT_FLOAT_EQ(place.x, -(10 + 200 + 50));
  world.Run(0.2);
  EXPECT_FLOAT_EQ(place.x, -260) << "it waits there";
  const float shown = place.x;
  panel->Show();
  world.Run(2);
  EXPECT_GT(place.x, shown + 200);
  panel->Hide();
  world.Run(2);
  EXPECT_NEAR(place.x, -260, 1);
}

TEST_F(Elements, bump_and_jolt_once_and_end_where_they_began) {
  auto bumper = Make<game::ElementBumper>();
  const auto element = bumper->Get<Rectangle>();
  float widest = 0;
  bumper->Bump(0.3f, 0.2f);
  bumper->Bump(0.3f, 5);  // one at a time
  for (int frame = 0; frame < 24; ++frame) {
    world.Frame(false);
    widest = std::max(widest, element->scale);
  }
  EXPECT_NEAR(widest, 1.2f, 0.01f);
  EXPECT_EQ(element->scale, 1);

  bumper->Bump(0.3f, 0.2f);
  world.Run(0.1);
  bumper->object.SetActive(false);
  EXPECT_EQ(element->scale, 1) << "hidden half way";
  bumper->object.SetActive(true);
  bumper->Bump(0.3f, 0.2f);
  world.Run(0.1);
  EXPECT_GT(element->scale, 1) << "and bumps again";
}

TEST_F(Elements, are_carried_to_a_place_in_time) {
  auto mover = Make<game::TimedMover>();
  const Vector2& place = mover->Get<Rectangle>()->place.position;
  const Vector2 from = place;
  mover->Move({from.x + 100, from.y}, 1, 0.5f);
  world.Run(0.45);
  EXPECT_EQ(place.x, from.x);
  world.Run(0.55);
  EXPECT_NEAR(place.x, from.x + 50, 3);
  world.Run(0.6);
  EXPECT_EQ(place.x, from.x + 100);
}

TEST_F(Elements, drawn_for_a_wide_screen_shrink_on_a_phone) {
  auto setter = Make<game::UiAspectRaitoSetter>();
  setter->Get<Rectangle>()->MoveInto(screen);
  world.Frame(false);
  const Vector2 size = screen.Size();
  EXPECT_NEAR(setter->Get<Rectangle>()->scale, size.x / size.y * 9 / 16, 1e-3);
}

TEST_F(Elements, tell_so_much_of_a_target) {
  auto text = Make<game::ProgressRendererText>([](Rectangle& sheet, auto& shown) {
    shown.progress = sheet.Write("", {0, 0, 400, 100});
  });
  auto percent = Make<game::ProgressRendererPercent>([](Rectangle& sheet, auto& shown) {
    shown.progress = sheet.Write("", {0, 0, 400, 100});
  });
  auto bar = Make<game::ProgressBarRect>([](Rectangle& sheet, auto& shown) {
    shown.main = sheet;
    shown.progressRect = sheet.Group("Filled", {0, 0, 400, 100});
  });
  const struct {
    int current, target;
    const char *text, *percent;
    float width;  // 0: hidden
  } cases[] = {
      {1, 4, "1/4", "25%", 100},
      {7, 5, "5/5", "100%", 400},
      {1, 100, "1/100", "1%", 0},
      {0, 0, "0/0", "100%", 400},
  };
  for (const auto& [current, target, written, share, width] : cases) {
    SCOPED_TRACE(written);
    text->Show(current, target);
    percent->Show(current, target);
    bar->Show(current, target);
    EXPECT_EQ(text->progress->text, written);
    EXPECT_EQ(percent->progress->text, share);
    EXPECT_EQ(bar->progressRect->object.IsActive(), width > 0);
    if (width > 0) EXPECT_EQ(bar->progressRect->Width(), width);
  }
  text->Show(2.37f, 10.f);
  EXPECT_EQ(text->progress->text, "2.3/10");
}

TEST_F(Elements, a_bar_sinks_and_leaves_a_trail) {
  auto bar = Make<game::BarSlider>([](Rectangle& sheet, game::BarSlider& bar) {
    bar.nameOfBar = "HpBar";
    bar.colors = {Color::Hex(0x00FF00), Color::Hex(0xFFFF00), Color::Hex(0xFF0000)};
    bar.dmgHP_fill = sheet.Draw(Sprite(), {0, 0, 400, 100});
    bar.HP_fill = sheet.Draw(Sprite(), {0, 0, 400, 100});
  });
  bar->Display(1);
  world.Run(0.1);
  EXPECT_EQ(bar->HP_fill->fill, 1);
  bar->Display(0.2f);
  world.Run(0.1);
  EXPECT_EQ(bar->dmgHP_fill->fill, 1);
  EXPECT_LT(bar->HP_fill->fill, 1);
  world.Run(2);
  EXPECT_FLOAT_EQ(bar->HP_fill->fill, 3 / 13.f);
  EXPECT_EQ(bar->dmgHP_fill->fill, 0);
  EXPECT_EQ(bar->HP_fill->color, bar->colors[2]);
}

}  // namespace
