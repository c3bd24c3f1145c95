/*
 * These tests feed presses, drags, keys and sticks into an Input and check what a game would see.
 * Events that arrive between two frames are gathered, and NextFrame makes them visible, so each
 * check of a press, drag or release comes after a call of it. WasPressed and WasReleased report a
 * change for a single frame, while IsHeld reports a lasting state. Touches lists the fingers and
 * keys that act as fingers, and GetPointer reduces them to the one that steers.
 */
#include "engine/device/input.h"

#include <gtest/gtest.h>

using engine::Input;
using engine::Key;
using engine::Vector2;

namespace {
bool Tap(const Input& input) {
  return input.IsHeld(Key::Tap);
}
}  // namespace

TEST(Input, a_finger_can_press_drag_and_lift) {
  Input input;
  input.Press({100, 500});
  // This drag arrives before the first frame. The pointer takes over its position, but reports no
  // way for it.
  input.Drag({130, 500});
  input.NextFrame();
  EXPECT_TRUE(Tap(input) && input.WasPressed(Key::Tap));
  EXPECT_EQ(input.GetPointer().position, Vector2(130, 500));
  EXPECT_EQ(input.GetPointer().drag, Vector2(0, 0)) << "the frame of the press never steers";

  input.Drag({150, 480});
  input.Drag({190, 490});
  input.NextFrame();
  EXPECT_FALSE(input.WasPressed(Key::Tap));
  // Both drags since the last frame are added up: 20 + 40 = 60 to the right, and -20 + 10 = -10 in
  // height.
  EXPECT_EQ(input.GetPointer().drag, Vector2(60, -10));
  input.NextFrame();
  EXPECT_EQ(input.GetPointer().drag, Vector2(0, 0));

  input.Release();
  input.NextFrame();
  EXPECT_TRUE(!Tap(input) && input.WasReleased(Key::Tap));
  input.NextFrame();
  EXPECT_FALSE(input.WasReleased(Key::Tap));
}

/// Fast screens show fewer pictures while nobody plays.
TEST(Input, is_used_as_long_as_anything_is_held_or_moves) {
  using Use = void (*)(Input&);
  // Each case starts one kind of use and ends it again. The lambdas capture nothing, so they fit
  // into plain function pointers.
  const struct {
    const char* what;
    Use begin, end;
  } cases[] = {
      {"a finger that lies still",
       [](Input& input) {
         input.Press({100, 500}, 1);
       },
       [](Input& input) { input.Release(1); }},
      {"an arrow key", [](Input& input) { input.Press(Key::Left); },
       [](Input& input) { input.Release(Key::Left); }},
      {"a stick",
       [](Input& input) {
         input.TiltStick({0.5f, 0});
       },
       [](Input& input) {
         // A stick has no release. Tilting it back to the middle ends its use.
         input.TiltStick({0, 0});
       }},
  };
  for (const auto& [what, begin, end] : cases) {
    SCOPED_TRACE(what);
    Input input;
    input.NextFrame();
    EXPECT_FALSE(input.IsUsed());
    begin(input);
    for (int frame = 0; frame < 3; ++frame) {
      input.NextFrame();
      EXPECT_TRUE(input.IsUsed()) << frame;
    }
    end(input);
    // The check comes after three frames, so the frame that reports a release may itself still
    // count as use.
    for (int frame = 0; frame < 3; ++frame) input.NextFrame();
    EXPECT_FALSE(input.IsUsed());
    // No button is pressed here. The movement of the mouse alone must count.
    input.Drag({300, 300}, Input::Mouse);
    input.NextFrame();
    EXPECT_TRUE(input.IsUsed()) << "the mouse moves";
  }
}

TEST(Input, two_taps_between_two_frames_both_count) {
  Input input;
  for (int tap = 0; tap < 2; ++tap) {
    // Both taps are over before the first frame, so four events wait at once.
    input.Press({100, 500});
    input.Release();
  }
  std::string seen;
  for (int frame = 0; frame < 5; ++frame) {
    input.NextFrame();
    seen += input.WasPressed(Key::Tap) ? 'P' : input.WasReleased(Key::Tap) ? 'R' : '-';
  }
  // Each frame shows one change at most: the first tap fills frames 1 and 2, the second one frames
  // 3 and 4. If all four events took effect at once, a double tap would be lost.
  EXPECT_EQ(seen, "PRPR-");
}

TEST(Input, the_second_finger_takes_over_without_a_jerk_when_the_first_is_lifted) {
  Input input;
  input.Press({100, 500}, 1);
  input.Press({900, 700}, 2);
  input.NextFrame();
  // Finger 2 moves 50 and is even reported first, but the pointer follows finger 1, which was
  // pressed first and moves 10.
  input.Drag({950, 700}, 2);
  input.Drag({110, 500}, 1);
  input.NextFrame();
  EXPECT_EQ(input.GetPointer().drag, Vector2(10, 0));

  input.Release(1);
  input.NextFrame();
  EXPECT_TRUE(Tap(input)) << "the other thumb still holds";
  EXPECT_FALSE(input.WasReleased(Key::Tap));
  // The pointer now belongs to finger 2 at (950, 700), far from (110, 500). This change of fingers
  // must not appear as a drag, or the steering would jump.
  EXPECT_EQ(input.GetPointer().drag, Vector2(0, 0));
  input.Drag({940, 700}, 2);
  input.NextFrame();
  // Only the way since the takeover counts: 940 - 950 = -10.
  EXPECT_EQ(input.GetPointer().drag, Vector2(-10, 0));
}

/// At 20 pictures a second, a quick swipe is over after two or three of them.
TEST(Input, each_finger_counts_with_its_whole_way) {
  Input input;
  input.Press({100, 500}, 1);
  input.Press({900, 700}, 2);
  input.Drag({960, 700}, 2);
  input.NextFrame();
  // The test stops here if a touch is missing, because the next lines use its index.
  ASSERT_EQ(input.Touches().size(), 2u);
  EXPECT_EQ(input.Touches()[1].start, Vector2(900, 700));
  // Unlike the drag of the pointer, a touch counts its way even in the frame of its press: 960 -
  // 900 = 60.
  EXPECT_EQ(input.Touches()[1].drag, Vector2(60, 0));
  input.Drag({1000, 710}, 2);
  // Finger 2 moves and is lifted before the same frame. Its last way, from (960, 700) to (1000,
  // 710), must still arrive together with the release.
  input.Release(2);
  input.Press({300, 700}, 3);
  input.NextFrame();
  // The lifted finger keeps its place 1 for this frame, so the new finger is at index 2.
  EXPECT_TRUE(input.Touches()[2].wasPressed) << "one thumb takes over from the other";
  const Input::Touch swipe = input.Touches()[1];
  EXPECT_TRUE(swipe.wasReleased);
  EXPECT_EQ(swipe.drag, Vector2(40, 10));
  EXPECT_EQ(input.Touches()[0].drag, Vector2(0, 0));
  input.NextFrame();
  // A lifted finger is listed for one frame only. Fingers 1 and 3 remain.
  EXPECT_EQ(input.Touches().size(), 2u);
}

TEST(Input, keys_and_sticks_steer_like_a_finger) {
  for (const bool byStick : {false, true}) {
    Input input;
    input.Press(Key::Tap);
    byStick ? input.TiltStick({1, 0}) : input.Press(Key::Right);
    // The frame of the press is left out of the sum below, because the pointer reports no drag in
    // it.
    input.NextFrame();
    EXPECT_TRUE(Tap(input) && input.WasPressed(Key::Tap));
    float way = 0;
    for (int frame = 0; frame < 60; ++frame) {
      input.NextFrame();
      way += input.GetPointer().drag.x;
    }
    // A held key or a full tilt moves KeyDragSpeed in 60 frames, so each frame adds about a
    // sixtieth of it.
    EXPECT_NEAR(way, Input::KeyDragSpeed, 0.5f) << "a drag continues beyond the edge of the screen";
    input.Release(Key::Tap);
    input.NextFrame();
    EXPECT_TRUE(!Tap(input) && input.WasReleased(Key::Tap));
  }
}

TEST(Input, a_short_press_of_an_arrow_key_steers_as_far_as_a_flick) {
  Input input;
  input.Press(Key::Tap);
  input.NextFrame();
  // Presses the key, releases it after the second frame and returns the whole way over the given
  // number of frames. The way goes on after the release, so a sum over few frames may hold only a
  // part of a flick.
  const auto tap = [&](Key key, int frames) {
    input.Press(key);
    float way = 0;
    for (int frame = 0; frame < frames; ++frame) {
      input.NextFrame();
      way += input.GetPointer().drag.x;
      if (frame == 1) input.Release(key);
    }
    return way;
  };
  EXPECT_NEAR(tap(Key::Left, 30), -Input::KeyFlick, 0.5f);
  // The second key press follows three frames after the first release. What the first flick has
  // not moved by then must not get lost.
  const float twice = tap(Key::Right, 5) + tap(Key::Right, 60);
  EXPECT_NEAR(twice, 2 * Input::KeyFlick, 0.5f) << "each tap counts";
  const float back = tap(Key::Right, 5) + tap(Key::Left, 60);
  // A full flick to the left gives -KeyFlick. The result stays below half of that only if the
  // flick to the right is cut short before it has covered half its way.
  EXPECT_LT(back, -Input::KeyFlick / 2) << "a tap the other way ends the first one";

  input.Release(Key::Tap);
  input.Press(Key::Right);
  float way = 0;
  for (int frame = 0; frame < 30; ++frame) {
    input.NextFrame();
    // Without a held Tap there is no finger that could drag, so the way of the arrow key is read
    // from LiftedDrag.
    way += input.LiftedDrag();
    EXPECT_FALSE(Tap(input)) << "the arrow steers, but is no throttle";
    if (frame == 1) input.Release(Key::Right);
  }
  EXPECT_NEAR(way, Input::KeyFlick, 0.5f);
}

TEST(Input, a_button_held_by_two_keys_is_released_with_the_last_one) {
  Input input;
  input.Press(Key::Tap);
  input.Press(Key::Tap);
  input.NextFrame();
  // Presses are counted: two presses minus one release leave the button held.
  input.Release(Key::Tap);
  input.NextFrame();
  EXPECT_TRUE(Tap(input));
  // One call is enough, however many presses are still open.
  input.ReleaseAll();
  input.NextFrame();
  EXPECT_FALSE(Tap(input));
}

/// Players hold Up for throttle and tap space twice for nitro.
TEST(Input, one_key_holds_while_another_taps) {
  // With Up, two different keys act as fingers. With Tap, the same key is pressed twice, and the
  // second press must still become a touch of its own.
  for (const Key held : {Key::Up, Key::Tap}) {
    Input input;
    input.Press(held);
    input.Press(Key::Right);
    for (int tap = 0; tap < 2; ++tap) {
      input.NextFrame();
      input.Press(Key::Tap);
      input.NextFrame();
      ASSERT_EQ(input.Touches().size(), 2u);
      EXPECT_TRUE(input.Touches()[1].wasPressed);
      EXPECT_EQ(input.Touches()[1].drag.x, 0) << "only one finger steers";
      // The arrow key moves the touch that was there first, so a second tap never takes over the
      // steering.
      EXPECT_GT(input.Touches()[0].drag.x, 0);
      input.Release(Key::Tap);
      input.NextFrame();
      EXPECT_TRUE(input.Touches()[1].wasReleased);
      EXPECT_FALSE(input.Touches()[0].wasReleased);
    }
    input.Release(held);
    input.NextFrame();
    // This also holds for Up, which counts as Tap while it is held.
    EXPECT_FALSE(Tap(input));
  }
}

TEST(Input, debug_keys_do_nothing_for_players) {
  Input input;
  input.Press(Key::Boost);
  input.NextFrame();
  EXPECT_FALSE(input.IsHeld(Key::Boost));
  input.isDebugMode = true;
  // The key must be pressed anew, since the press from before the debug mode was ignored and not
  // stored.
  input.Press(Key::Boost);
  input.NextFrame();
  EXPECT_TRUE(input.WasPressed(Key::Boost));
}
