#include "engine/device/window.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include "engine/device/input.h"
#include "support/folder.h"

using namespace engine;
using Rgb = std::array<uint8_t, 3>;

TEST(Window, a_picture_drawn_without_a_screen_can_be_read_and_saved) {
  Window window({.mode = WindowMode::Offscreen, .width = 90, .height = 160});
  ASSERT_EQ(window.Area().width, 90);
  EXPECT_EQ(window.VirtualSize(), Vector2(1440, 2560));
  glClearColor(0, 0, 1, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  // Paints the lower part of the window. OpenGL counts y from the lower edge.
  glScissor(0, 0, 90, 40);
  glClearColor(1, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glDisable(GL_SCISSOR_TEST);

  const Picture picture = window.ReadPicture();
  EXPECT_EQ(picture.At(45, 0), (Rgb{0, 0, 255}));
  EXPECT_EQ(picture.At(45, 159), (Rgb{255, 0, 0}));
  window.Swap();

  const test::Folder folder;
  EXPECT_TRUE(picture.SavePng(folder.path / "new" / "picture.png"));
  EXPECT_GT(std::filesystem::file_size(folder.path / "new" / "picture.png"), 60u);
}

TEST(Window, a_wide_window_has_bars_and_a_pointer_is_measured_from_the_picture) {
  Window window({.mode = WindowMode::Offscreen, .width = 1000, .height = 400});
  EXPECT_EQ(window.Area().x, 350);
  EXPECT_EQ(window.Area().width, 300);

  Input input;
  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = 350 + 150;
  event.button.y = 300;
  SDL_PushEvent(&event);
  window.ReadEvents(input);
  input.NextFrame();
  EXPECT_TRUE(input.IsHeld(Key::Tap));
  EXPECT_NEAR(input.GetPointer().position.x, 720, 0.01);
  EXPECT_NEAR(input.GetPointer().position.y, 480, 0.01);
}

TEST(Window, without_a_screen_still_hears_that_the_program_should_end) {
  Window window({.mode = WindowMode::Headless});
  EXPECT_FALSE(window.CanDraw());
  Input input;
  window.ReadEvents(input);
  EXPECT_FALSE(window.WantsToClose());
  raise(SIGINT);
  window.ReadEvents(input);
  EXPECT_TRUE(window.WantsToClose());
}
