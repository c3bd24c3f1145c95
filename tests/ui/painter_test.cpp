/*
 * Draws interfaces into an offscreen window with OpenGL, reads the pixels back and compares their
 * colours with calculated ones. Screens are laid out in units, 1440 wide and 2560 high, and 4
 * units make one pixel of the picture. The last test paints over a canvas that it has filled
 * itself, because glass needs something behind it.
 */
#include "engine/ui/interface_painter.h"

#include <gtest/gtest.h>

#include "engine/render/gl.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace engine {
namespace {

class Painting : public testing::Test {
 protected:
  static constexpr int Width = 360, Height = 640;

  // The ground has no red, so the red channel alone tells how much white or red was drawn over it.
  Picture Draw() {
    glClearColor(0, 0, 0.5f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    painter.Draw(interface.Paint(Width), window.Area());
    EXPECT_EQ(glGetError(), GLenum(GL_NO_ERROR));
    return window.ReadPicture();
  }

  Window window{{.mode = WindowMode::Offscreen, .width = Width, .height = Height}};
  InterfacePainter painter;
  World world;
  Interface& interface = world.System<Interface>();
};

TEST_F(Painting, fills_horizons_and_opacity_are_drawn_in_the_right_places) {
  Rectangle& screen = Screen(world.Create("Screen"));
  auto& bar = screen.Draw(Sprite("white"), {0, 0, 1440, 400}, {1, 0, 0});
  bar.fill = 0.5f;
  auto& pie = screen.Draw(Sprite("white"), {0, 400, 1440, 1440}, {0, 1, 0});
  pie.filling = Filling::Circle;
  pie.fill = 0.75f;  // leaves out the lower right quarter
  auto& sky = screen.Group("Sky", {0, 2200, 1440, 360});
  // The horizon cuts the child off at the lower edge of the group: it starts at 2000, but 2190
  // still shows the ground.
  sky.horizon = true;
  sky.Draw(Sprite("white"), {0, 2000, 1440, 560}, {1, 1, 1, 0.5f});
  const Picture picture = Draw();
  // Units count y from the bottom, the picture counts rows from the top: y = 200 is row 639 - 50 =
  // 589.
  const auto at = [&](float x, float y) {
    return picture.At(static_cast<int>(x / 4), Height - 1 - static_cast<int>(y / 4));
  };
  using Pixel = std::array<uint8_t, 3>;
  const Pixel ground = at(1400, 2190), red{255, 0, 0}, green{0, 255, 0};
  EXPECT_EQ(at(700, 200), red);
  EXPECT_EQ(at(740, 200), ground);
  EXPECT_EQ(at(600, 500), green);
  EXPECT_EQ(at(600, 1700), green);
  EXPECT_EQ(at(900, 1700), green);
  EXPECT_EQ(at(900, 500), ground);
  EXPECT_EQ(at(700, 2190), ground);
  EXPECT_NEAR(at(700, 2210)[0], 128, 1);
}

TEST_F(Painting, a_ring_without_gaps_has_no_seams) {
  Rectangle& screen = Screen(world.Create("Screen"));
  auto& ring = screen.Put<Ring>("Ring", {0, 560, 1440, 1440});
  ring.width = 400;
  ring.pieces = 12;
  ring.gap = -1;
  ring.color = {1, 1, 1, 0.5f};
  const Picture picture = Draw();
  for (float angle = 2; angle < 358; angle += 0.25f) {
    // The band is 100 pixels wide, from 80 to 180 around the centre, so 130 is its middle.
    // Overlapping pieces would give 191 instead of 128, and a gap 0.
    const Vector2 at =
        Vector2{std::sin(angle * DegreesToRadians), -std::cos(angle * DegreesToRadians)} * 130.f;
    ASSERT_NEAR(picture.At(int(180 + at.x), int(320 - at.y))[0], 128, 1) << angle;
  }
}

TEST_F(Painting, a_soft_spot_has_no_seams_and_covers_each_pixel_once) {
  Rectangle& screen = Screen(world.Create("Screen"));
  screen.Put<game::Glow>("Glow", {0, 560, 1440, 1440}).color = {1, 0, 0};
  const DrawList& list = interface.Paint(Width);
  float covered = 0;
  for (size_t i = 0; i < list.indices.size(); i += 3) {
    const auto corner = [&](size_t k) { return list.corners[list.indices[i + k]].place; };
    const Vector2 a = corner(1) - corner(0), b = corner(2) - corner(0);
    // Half the cross product of two sides is the area of a triangle. Overlapping triangles count
    // twice and push the sum up.
    covered += std::abs(a.x * b.y - a.y * b.x) / 2;
  }
  EXPECT_LT(covered, Pi * 720 * 720);
  const Picture picture = Draw();
  for (float angle = 0; angle < 360; angle += 10) {
    int last = 0;
    for (int away = 179; away >= 0; --away) {
      const Vector2 at{std::cos(angle * DegreesToRadians), std::sin(angle * DegreesToRadians)};
      const int red = picture.At(int(180 + at.x * float(away)), int(320 + at.y * float(away)))[0];
      // Red rises by about 1 per pixel from the rim inwards, so a seam shows up as a jump.
      ASSERT_NEAR(red, last + 1, 3) << angle << "°, " << away;
      last = red;
    }
    EXPECT_GT(last, 150);
  }
}

/// Some graphics drivers give every window several samples per pixel.
TEST_F(Painting, glass_shows_the_scene_behind_it_blurred) {
  Rectangle& screen = Screen(world.Create("Screen"));
  auto& glass = screen.Put<Slab>("Glass", {0, 0, 1440, 2560});
  glass.glass = 1;
  glass.color = {0, 0, 0, 0};
  for (const int samples : {1, 4}) {
    const gl::Canvas seen(Width, Height, {}, gl::Canvas::Depth::None, samples);
    seen.Begin();
    glEnable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glScissor(0, 0, Width / 2, Height);
    glClearColor(1, 1, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
    painter.Draw(interface.Paint(Width), window.Area(), seen.Id());
    const gl::Canvas copy(Width, Height, {});
    // OpenGL cannot read pixels directly from a canvas with several samples, so they are merged
    // into a plain one first.
    seen.ResolveTo(copy);
    copy.Begin();
    const Picture picture = gl::ReadPicture(Width, Height);
    EXPECT_GT(picture.At(40, 300)[0], 230) << samples;
    EXPECT_NEAR(picture.At(Width / 2, 300)[0], 128, 40) << "the edge is soft";
    EXPECT_LT(picture.At(Width - 40, 300)[0], 25) << samples;
  }
}

}  // namespace
}  // namespace engine
