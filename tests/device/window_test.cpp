/*
 * These tests check Window without a visible screen: what is drawn, and how SDL events become
 * input. They put events into the queue of SDL or change a virtual device, and ReadEvents then
 * passes them on to an Input. As in a game, the result shows only after NextFrame. Offscreen
 * windows can draw and be read back, while headless ones only handle events.
 */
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
  // The picture is always 1440 units wide, here 16 for each of the 90 pixels, so the height is 160
  // * 16 = 2560.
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
  // A Picture counts its rows from the top, unlike OpenGL. The red part, the lowest 40 rows, is
  // therefore at 120 to 159.
  EXPECT_EQ(picture.At(45, 159), (Rgb{255, 0, 0}));
  window.Swap();

  const test::Folder folder;
  // The folder "new" does not exist yet, so SavePng has to create it.
  EXPECT_TRUE(picture.SavePng(folder.path / "new" / "picture.png"));
  EXPECT_GT(std::filesystem::file_size(folder.path / "new" / "picture.png"), 60u);
}

TEST(Window, is_not_opened_if_no_display_answers) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");  // SDL itself chooses this without a display
  EXPECT_THROW(Window({.mode = WindowMode::Screen}), std::runtime_error);
}

TEST(Window, a_wide_window_has_bars_and_a_pointer_is_measured_from_the_picture) {
  Window window({.mode = WindowMode::Offscreen, .width = 1000, .height = 400});
  EXPECT_EQ(window.Area().x, 350);
  // At a height of 400, the picture gets no wider than 300. The other 700 pixels are split into
  // two bars of 350.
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
  // The press is 150 of 300 pixels from the left edge of the picture, which is half of 1440. The
  // picture is 1440 * 400 / 300 = 1920 units high, and y counts from below: 100 of 400 pixels give
  // 480.
  EXPECT_NEAR(input.GetPointer().position.y, 480, 0.01);
}

/// At 20 pictures a second, three frames are calculated at once. If one of them got the whole
/// movement, the finger would seem three times as fast.
TEST(Window, each_frame_gets_the_touches_of_its_own_time) {
  Window window({.mode = WindowMode::Headless});
  for (const bool areTimesKnown : {true, false}) {
    Input input;
    input.Press({0, 0}, 1);
    input.NextFrame();
    constexpr int Count = 6;
    for (int i = 1; i <= Count; ++i) {
      SDL_Event event{};
      event.type = SDL_FINGERMOTION;
      event.tfinger.x = 0.1f * static_cast<float>(i);
      event.tfinger.y = 1;
      // Some systems only tell when an event was read, not when it happened.
      const int age = areTimesKnown ? 54 - i * 50 / Count : -100;  // ms
      event.tfinger.timestamp = SDL_GetTicks() - static_cast<Uint32>(age);
      SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);  // unlike SDL_PushEvent, keeps the time
    }
    for (int left = 3; left > 0; --left) {
      // The second argument tells how many frames are still to be calculated, this one included,
      // so that later events can be left for them.
      window.ReadEvents(input, left);
      input.NextFrame();
      // Two events of 0.1 each move a fifth of the width: 0.2 * 1440 = 288.
      EXPECT_NEAR(input.Touches()[0].drag.x, 288, 1) << left << " " << areTimesKnown;
    }
  }
}

TEST(Window, a_trigger_of_a_gamepad_is_pulled_once_even_if_the_finger_trembles) {
  Window window({.mode = WindowMode::Headless});
  Input input;
  SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
  const int index = SDL_JoystickAttachVirtual(
      SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX, SDL_CONTROLLER_BUTTON_MAX, 0);
  SDL_Joystick* pad = SDL_JoystickOpen(index);
  std::string seen;
  for (const float pull : {0.f, 0.4f, 0.6f, 0.45f, 0.55f, 1.f, 0.2f}) {
    // A virtual axis runs from its lowest to its highest value, so a pull of 0 has to become -1
    // and a pull of 0.6 becomes 0.2.
    SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_TRIGGERRIGHT,
                               static_cast<Sint16>((2 * pull - 1) * SDL_JOYSTICK_AXIS_MAX));
    window.ReadEvents(input);
    // The trigger is unchanged in this second read, which must not count as another press.
    window.ReadEvents(input);
    input.NextFrame();
    seen += input.WasPressed(Key::Tap) ? 'P' : input.WasReleased(Key::Tap) ? 'R' : '-';
  }
  // The press comes at 0.6, but 0.45 does not end it, although 0.4 was too little to begin it from
  // rest only slightly below. The release needs a clearly lower value, such as 0.2, so trembling
  // around the middle gives no further taps.
  EXPECT_EQ(seen, "--P---R");
  SDL_JoystickClose(pad);
  SDL_JoystickDetachVirtual(index);
}

TEST(Window, typing_ends_if_the_player_hides_the_keyboard_of_a_phone) {
  Window window({.mode = WindowMode::Offscreen, .width = 90, .height = 160});
  Input input;
  input.StartTyping();
  for (int frame = 0; frame < 3; ++frame) {
    window.ReadEvents(input);
    input.NextFrame();
    EXPECT_EQ(input.Typed(), "");
  }
  SDL_StopTextInput();  // as the system does
  window.ReadEvents(input);
  input.NextFrame();
  // The hidden keyboard counts as if the player had pressed Enter, so whoever waits for the end of
  // the text is not left waiting.
  EXPECT_EQ(input.Typed(), "\n");
  EXPECT_FALSE(SDL_IsTextInputActive()) << "the keyboard must not come back";
}

TEST(Window, without_a_screen_still_hears_that_the_program_should_end) {
  Window window({.mode = WindowMode::Headless});
  EXPECT_FALSE(window.CanDraw());
  Input input;
  window.ReadEvents(input);
  EXPECT_FALSE(window.WantsToClose());
  // By default, this signal would end the program at once. Here it is only noted, and ReadEvents
  // has to run before WantsToClose tells of it.
  raise(SIGINT);
  window.ReadEvents(input);
  EXPECT_TRUE(window.WantsToClose());
}
