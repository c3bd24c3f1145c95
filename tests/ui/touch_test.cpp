// Tests which element gets a touch, and what the element then does.
#include <gtest/gtest.h>

#include <functional>

#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/ui/ui.h"

namespace engine {
namespace {

// Runs input, interface and world together without a window. Buttons write their names into one
// string, so a test can check which were clicked and in which order.
class Touches : public testing::Test {
 protected:
  Rectangle& NewScreen(int order = 0) { return Screen(world.Create("Screen"), order); }
  // The listener keeps the pointer to the name, not a copy, so pass string literals. It is added
  // first and therefore notes the click before the listeners that a test adds later.
  Button& AddButton(Rectangle& parent, const char* name, const Box& box) {
    Button& button = parent.Put<Button>(name, box);
    button.Clicked.Add(&button, [this, name] { clicks += std::string(name) + " "; });
    return button;
  }
  // The order matters: the input begins its new frame, then the interface takes the touches, and
  // then the world runs. Presses and releases made before this call count for this frame.
  void Frame() {
    input.NextFrame();
    interface.TakeInput(input);
    world.Frame();
  }
  // Press and release get a frame each, so that the interface sees the finger down before it is
  // lifted.
  void Tap(Vector2 at) {
    input.Press(at);
    Frame();
    input.Release();
    Frame();
  }
  // Counts real time, so it also ends while the time scale is 0.
  void Wait(double seconds) {
    for (; seconds > 0; seconds -= Time::RealDelta()) Frame();
  }
  // Empties the record as well, so each check covers just the clicks since the one before.
  std::string Clicks() { return std::exchange(clicks, {}); }

  World world;
  Input input;
  Interface& interface = world.System<Interface>();
  std::string clicks;
};

TEST_F(Touches, the_topmost_element_gets_the_touch_unless_it_takes_none) {
  Rectangle& hud = NewScreen();
  AddButton(hud, "low", {0, 0, 1000, 1000});
  AddButton(hud, "high", {500, 500, 400, 400});
  // This picture covers both buttons, but a drawn picture takes no touches unless its touch is
  // set.
  hud.Draw(Sprite("white"), {0, 0, 1440, 2560});
  Tap({200, 200});
  EXPECT_EQ(Clicks(), "low ");
  Tap({600, 600});
  EXPECT_EQ(Clicks(), "high ");
  Tap({1200, 2000});
  EXPECT_EQ(Clicks(), "");
  EXPECT_FALSE(interface.HoldsFinger()) << "this touch is for the game";

  NewScreen(100).touch = true;  // a new screen covers all buttons
  Tap({200, 200});
  EXPECT_EQ(Clicks(), "");
}

TEST_F(Touches, a_finger_lifted_beside_its_button_clicks_nothing) {
  Button& button = AddButton(NewScreen(), "pause", {1200, 2000, 200, 200});
  input.Press({1300, 2100});
  Frame();
  EXPECT_TRUE(button.IsPressed() && interface.HoldsFinger());
  // The finger leaves the button but still belongs to the interface. Otherwise the game would take
  // over in the middle of a touch that began on a button.
  input.Drag({300, 600});
  Frame();
  EXPECT_TRUE(interface.HoldsFinger());
  input.Release();
  Frame();
  EXPECT_EQ(Clicks(), "");
  EXPECT_TRUE(interface.HoldsFinger()) << "the game must not get the release either";
  // The finger is given up one frame after its release, not in the same frame.
  Frame();
  EXPECT_FALSE(interface.HoldsFinger() || button.IsPressed());

  input.Press({300, 600});  // begins on the road and then moves onto a button
  Frame();
  input.Drag({1300, 2100});
  Frame();
  input.Release();
  Frame();
  EXPECT_EQ(Clicks(), "");
}

TEST_F(Touches, two_thumbs_press_two_buttons_in_turn_while_a_third_finger_rides) {
  Rectangle& hud = NewScreen();
  AddButton(hud, "left", {0, 0, 400, 400});
  AddButton(hud, "right", {1000, 0, 400, 400});
  // The last argument is the number of the finger. Each finger is followed on its own, so the one
  // that began on the road stays with the game while the others press buttons.
  input.Press({700, 1500}, 1);
  Frame();
  input.Press({200, 200}, 2);
  Frame();
  input.Press({1200, 200}, 3);
  Frame();
  EXPECT_TRUE(interface.HoldsFinger(2) && interface.HoldsFinger(3));
  EXPECT_FALSE(interface.HoldsFinger(1)) << "this finger is for the game";
  input.Release(2);
  Frame();
  input.Release(3);
  Frame();
  EXPECT_EQ(Clicks(), "left right ");

  // Both fingers go down and up within the same frames, and this must still count as a single
  // click.
  input.Press({200, 200}, 2);
  input.Press({250, 250}, 3);
  Frame();
  input.Release(2);
  input.Release(3);
  Frame();
  EXPECT_EQ(Clicks(), "left ") << "two fingers on one button are one press";
}

TEST_F(Touches, two_fingers_on_two_buttons_do_not_click_what_the_first_has_closed) {
  Rectangle& window = NewScreen();
  AddButton(window, "close", {0, 0, 400, 400}).Clicked.Add(&window, [&] {
    // Both fingers are lifted in the same frame. The first click runs this at once, so whether the
    // second button may be pressed has to be checked again at its own release.
    window.interactable = false;  // as a window does while it closes
  });
  AddButton(window, "video", {1000, 0, 400, 400});
  input.Press({200, 200}, 1);
  input.Press({1200, 200}, 2);
  Frame();
  input.Release(1);
  input.Release(2);
  Frame();
  EXPECT_EQ(Clicks(), "close ");
}

TEST_F(Touches, a_disabled_button_takes_the_touch_and_does_nothing) {
  Rectangle& window = NewScreen();
  AddButton(window, "buy", {0, 0, 400, 400});
  // A button that can't be used still keeps the touch from the game, so that a tap on it does not
  // steer the bike.
  window.interactable = false;
  input.Press({200, 200});
  Frame();
  EXPECT_TRUE(interface.HoldsFinger());
  input.Release();
  Frame();
  EXPECT_EQ(Clicks(), "");
  window.interactable = true;
  // Now touches pass through the window to the game. A held finger would still count as held after
  // the release frame of this tap, so the check below does see the difference.
  window.letsTouchesIn = false;
  Tap({200, 200});
  EXPECT_FALSE(interface.HoldsFinger());
}

/// If players tap twice, they mean the same button twice. This must also work while the game is
/// paused, so time stands still in this test.
TEST_F(Touches, a_second_tap_never_presses_what_the_first_one_has_opened) {
  constexpr Vector2 Place{600, 300};
  struct Case {
    const char* what;
    // Makes the change under the player's finger. It is called from within the third click, as a
    // real listener would do it.
    std::function<void(Text& price, Button& beside)> bring;
  };
  const Case cases[] = {
      {"a window with another button",
       [this](Text&, Button&) {
         Rectangle& window = NewScreen(100);
         window.touch = true;
         AddButton(window, "start", {72, 200, 1296, 236});
       }},
      {"another meaning", [](Text& price, Button&) { price.text = "FREE"; }},
      {"the button beside it", [](Text&, Button& beside) { beside.place.position.x -= 400; }}};
  for (const Case& c : cases)
    for (const double gap : {0.1, 0.4, 0.7, 0.9}) {
      // The buttons "buy" and "beside" are next to each other. Moving the second one 400 to the
      // left puts it exactly onto the first, and it lies on top because it was added later.
      Rectangle& page = NewScreen();
      Button& buy = AddButton(page, "buy", {400, 200, 360, 200});
      Text& price = buy.Write("120", {400, 200, 360, 200});
      Button& beside = AddButton(page, "beside", {800, 200, 360, 200});
      AddButton(page, "above", {400, 1800, 360, 200});
      buy.Clicked.Add(&buy, [&] {
        // The price changes with each click, from 120 to 140, 160 and 180. A label that just
        // counts on must not make the button ignore quick taps, while the change at 180 must.
        price.text = std::to_string(std::stoi(price.text) + 20);
        if (price.text == "180") c.bring(price, beside);
      });
      // Lets earlier taps at this place be forgotten, as the taps of the previous round hit the
      // same spot.
      Wait(2);
      Time::SetScale(0);
      for (int step = 0; step < 3; ++step) Tap(Place);
      EXPECT_EQ(Clicks(), "buy buy buy ") << "an unchanged button takes quick taps";
      Wait(gap);
      Tap(Place);
      EXPECT_EQ(Clicks(), "") << c.what << " after " << gap << " s";
      // The window of the first case covers the whole screen, so "above" can't be reached there
      // and the check is left out.
      if (interface.TopmostAt({500, 1900})->object.name == "above") {
        Tap({500, 1900});
        EXPECT_EQ(Clicks(), "above ") << "a tap elsewhere works at once";
      }
      Wait(1);
      Time::SetScale(1);
      // Has to be a number again, as the listener gives this text to std::stoi, which throws on
      // FREE.
      price.text = "0";
      Tap(Place);
      EXPECT_NE(Clicks(), "") << c.what << " must not be dead for long";
      // Removes the elements without a parent, and their children with them, so that the next
      // round starts with an empty screen.
      for (const auto& root : world.FindAll<Rectangle>())
        if (!root->Above()) root->object.Destroy();
      Frame();
    }
}

TEST_F(Touches, a_button_that_always_does_the_same_takes_each_tap) {
  for (const bool keepsMeaning : {true, false}) {
    Button& collect = AddButton(NewScreen(), "collect", {400, 200, 360, 200});
    // Says that the button does the same whatever its label shows. Without it, the change from
    // COIN to STAR counts as a new meaning, and the next two taps, about 0.3 s apart, are ignored.
    collect.keepsMeaning = keepsMeaning;
    Text& reward = collect.Write("COIN", {400, 200, 360, 200});
    collect.Clicked.Add(&collect, [&] { reward.text = "STAR"; });
    // The second round puts its button onto the same place, so the taps of the first round must be
    // long past.
    Wait(4);
    for (int tap = 0; tap < 3; ++tap) {
      Tap({600, 300});
      Wait(0.3);
    }
    EXPECT_EQ(Clicks(), keepsMeaning ? "collect collect collect " : "collect ");
  }
}

TEST_F(Touches, a_new_button_ignores_a_thumb_that_was_just_tapping_there) {
  // No button is here yet. Taps that go to the game have to be remembered, too, because "give up"
  // appears at this very place.
  Tap({700, 500});  // a tap for nitro
  Rectangle& window = NewScreen(100);
  window.touch = true;
  AddButton(window, "give up", {400, 400, 636, 220});
  AddButton(window, "revive", {400, 1400, 636, 220});
  Wait(0.3);
  Tap({700, 500});
  EXPECT_EQ(Clicks(), "");
  // Nobody has tapped here before, so this button works at once, although it is as new as the
  // other one.
  Tap({700, 1500});
  EXPECT_EQ(Clicks(), "revive ");
  Wait(0.3);
  // The ignored tap is little more than 0.3 s old, but it must not block the button any longer.
  Tap({700, 500});
  EXPECT_EQ(Clicks(), "give up ");
}

/// A window opens with START where the player has just tapped. A tap on a card changes its words.
TEST_F(Touches, a_button_takes_the_first_tap_after_another_button_was_pressed) {
  AddButton(NewScreen(), "ride", {400, 300, 640, 200});
  Tap({700, 400});
  Rectangle& shop = NewScreen(100);
  shop.touch = true;
  Text& words = AddButton(shop, "start", {400, 300, 640, 200}).Write("START", {0, 0, 640, 200});
  Button& card = AddButton(shop, "card", {400, 1200, 400, 400});
  // The label of "start" changes while the finger is on the card. The last tap on the place of
  // "start" is more than 1.5 s old by then, so the new label alone must not block it.
  card.Clicked.Add(&card, [&] { words.text = "BUY AND START"; });
  Wait(1.5);
  Tap({600, 1400});
  Wait(0.2);
  Tap({700, 400});
  EXPECT_EQ(Clicks(), "ride card start ");
}

TEST_F(Touches, small_buttons_take_touches_around_them_but_not_from_their_neighbours) {
  Rectangle& hud = NewScreen();
  Rectangle& picture = hud.Group("Picture", {0, 0, 1440, 2560});
  AddButton(hud, "left", {400, 400, 100, 100});
  AddButton(hud, "right", {510, 400, 100, 100});
  // The buttons end at x = 500 and begin again at 510. Touches 30 beside or above "left" still
  // count for it, but 495 and 515 lie inside a button and belong to that one, however near the
  // other is. A picture behind them that takes touches must not win the touches around a button.
  for (const bool isTurned : {false, true}) {  // true for a picture that the player can turn
    picture.touch = isTurned;
    Tap({370, 450});
    Tap({495, 450});
    Tap({515, 450});
    Tap({450, 530});
    EXPECT_EQ(Clicks(), "left left right left ") << isTurned;
  }
}

TEST_F(Touches, a_finger_is_for_the_game_as_soon_as_nothing_below_it_takes_touches) {
  // The finger stays down while its window goes away, either for good or just switched off.
  const std::function<void(Rectangle&)> ends[]{
      [](Rectangle& window) { window.object.Destroy(); },
      [](Rectangle& window) { window.SetEnabled(false); }};  // as a loading screen does
  for (const auto& end : ends)
    for (const bool isClosing : {false, true}) {
      Rectangle& window = NewScreen();
      window.touch = true;
      // A window that is closing can't be used any more but still takes touches, so the finger is
      // held in both rounds.
      window.interactable = !isClosing;
      input.Press({700, 500});
      Frame();
      EXPECT_TRUE(interface.HoldsFinger());
      end(window);
      Frame();
      EXPECT_FALSE(interface.HoldsFinger()) << isClosing;
      input.Release();
      Frame();
    }
}

TEST_F(Touches, a_turned_scaled_or_animated_button_is_touched_where_it_is_seen) {
  Rectangle& hud = NewScreen();
  Rectangle& group = hud.Group("Group", {200, 200, 1000, 1000});
  AddButton(group, "far", {1000, 600, 200, 200});
  // The centre of the button is 400 to the right of the group's centre at (700, 700). After a
  // quarter turn it is 400 above it, at (700, 1100). With half the scale it is 200 to the right,
  // at (900, 700).
  group.turn = 90;  // turned to the left, so that the button is now at the top
  Tap({700, 1100});
  group.turn = 0;
  group.scale = 0.5f;
  Tap({900, 700});
  EXPECT_EQ(Clicks(), "far far ");
  group.scale = 1;
  Animator& motion = group.Animate();
  motion.State("Away").To(group, {.x = -600}, 0);
  motion.Play("Away");
  // The animation moves the group when the world runs, so a frame is needed before the tap. The
  // button is then at 1100 - 600 = 500.
  Frame();
  Tap({500, 700});
  EXPECT_EQ(Clicks(), "far ");
  // With a scale of 0 the button has no area, so this tap must hit nothing.
  group.scale = 0;  // an animation can make a group this small
  Tap({500, 700});
  group.scale = 1;
  // The button grows back where a tap has just been, and such a button ignores taps for a short
  // time.
  Wait(0.7);
  Tap({500, 700});
  EXPECT_EQ(Clicks(), "far ");
}

TEST_F(Touches, a_click_can_close_its_window_and_an_error_stops_no_other_listener) {
  Rectangle& window = NewScreen();
  Button& button = AddButton(window, "close", {0, 0, 400, 400});
  button.Clicked.Add(&button, [] { throw std::runtime_error("no money"); });
  button.Clicked.Add(&button, [&] { window.object.Destroy(); });
  // Collects the errors that are logged from here on. It has to exist before the tap, because the
  // exception is caught and logged during the click.
  log::Capture log;
  Tap({200, 200});
  // The window was destroyed by the first tap, although the listener before that one threw. So
  // this tap finds no button.
  Tap({200, 200});
  EXPECT_EQ(Clicks(), "close ");
  EXPECT_NE(log.Errors().find("no money"), std::string::npos);
}

TEST_F(Touches, a_pilot_can_ask_what_can_be_pressed_and_where) {
  Rectangle& hud = NewScreen();
  AddButton(hud, "covered", {0, 0, 400, 400});
  AddButton(hud, "half", {400, 0, 400, 400});
  AddButton(hud, "outside", {1500, 0, 400, 400});
  AddButton(hud, "faded", {0, 1000, 400, 400}).alpha = 0;
  // Hides "covered" completely and "half" up to x = 650. The centre of "half" is at 600 and can't
  // be pressed, so the place reported for it has to be in the part that is left.
  hud.Group("Cover", {0, 0, 650, 400}).touch = true;
  std::string found;
  for (const auto& touchable : interface.Touchables()) {
    found += touchable.path + " ";
    // Taps each reported place, which shows that it really belongs to the element.
    Tap(touchable.at);
  }
  EXPECT_EQ(found, "Screen/half Screen/Cover ");
  EXPECT_EQ(Clicks(), "half ");
}

TEST_F(Touches, arrow_keys_move_between_buttons_if_a_window_covers_the_road) {
  const auto tap = [this](Key key) {
    input.Press(key);
    Frame();
    input.Release(key);
    Frame();
  };
  Rectangle& hud = NewScreen();
  // Nothing here covers the road, so the arrow keys are for riding. The back key still works,
  // because it looks for a button that answers it and needs no focus.
  AddButton(hud, "pause", {1200, 2300, 144, 144}).answersBack = true;
  Frame();
  tap(Key::Up);
  EXPECT_FALSE(interface.Focus().Focused()) << "keys ride";
  tap(Key::Back);
  EXPECT_EQ(Clicks(), "pause ");

  Rectangle& window = NewScreen(100);
  window.touch = true;
  AddButton(window, "restart", {72, 744, 636, 220});
  AddButton(window, "lobby", {732, 744, 636, 220});
  Button& resume = AddButton(window, "resume", {72, 400, 1296, 236});
  // The button that invites is the one that the first key press uses. Here it also answers the
  // back key.
  resume.invites = resume.answersBack = true;
  AddButton(window, "sold", {72, 100, 1296, 200}).interactable = false;
  Wait(0.7);
  tap(Key::Tap);
  // The only button below is sold and can't be used, so the focus stays and "resume" is pressed
  // twice.
  tap(Key::Down);
  tap(Key::Tap);
  tap(Key::Up);
  tap(Key::Right);
  // The second step finds nothing further to the right and stays on "lobby".
  tap(Key::Right);
  tap(Key::Tap);
  EXPECT_EQ(Clicks(), "resume resume lobby ");
  // Moves the selection by one button, although the stick is held for longer.
  input.TiltStick({-1, 0});
  for (int i = 0; i < 9; ++i) Frame();
  tap(Key::Tap);
  tap(Key::Back);
  EXPECT_EQ(Clicks(), "restart resume ");
  EXPECT_TRUE(interface.Focus().Focused());
  input.TiltStick({0, 0});
  // Hits the window but no button. The touch takes the focus away, so the next key starts again
  // from the button that invites and not from "restart".
  Tap({720, 2000});
  EXPECT_FALSE(interface.Focus().Focused()) << "a touch shows no focus frame";
  Wait(1);
  tap(Key::Tap);
  EXPECT_EQ(Clicks(), "resume ") << "not the button that had the frame before";

  // Opens a message without a main button. The first key must press nothing.
  Rectangle& message = NewScreen(200);
  message.touch = true;
  AddButton(message, "close", {420, 170, 600, 160});
  Frame();
  tap(Key::Tap);
  EXPECT_EQ(Clicks(), "");
  // The first arrow key only shows the focus. After that the player can see what the next key will
  // press.
  tap(Key::Down);
  tap(Key::Tap);
  EXPECT_EQ(Clicks(), "close ");

  Rectangle& garage = NewScreen(300);
  garage.touch = true;
  // This button is where players hold their finger during a race.
  AddButton(garage, "bike", {420, 700, 600, 200});
  AddButton(garage, "other", {420, 1000, 600, 200});
  Frame();
  tap(Key::Tap);
  EXPECT_EQ(Clicks(), "");
  garage.object.Destroy();
  Frame();

  InputField& name = message.Put<InputField>("name", {72, 2300, 400, 116});
  Button& buy = AddButton(message, "buy", {420, 1000, 600, 160});
  AddButton(message, "next", {420, 1300, 600, 160});
  Frame();
  tap(Key::Up);
  tap(Key::Tap);
  buy.object.Destroy();  // the bought item's button disappears
  Frame();
  // The focus was on the button that is gone. From its centre at 1080, "next" is 300 above and
  // "close" is 830 below.
  tap(Key::Up);
  tap(Key::Tap);
  EXPECT_EQ(Clicks(), "buy next ") << "the nearest, not the first";
  tap(Key::Up);
  tap(Key::Tap);
  EXPECT_TRUE(name.IsTyping());
}

TEST_F(Touches, a_throttle_key_that_is_down_when_a_window_closes_rides_on) {
  // True if some touch is still down and the interface does not hold it. Held keys appear among
  // these touches as well, so this tells whether the game sees the throttle.
  const auto rides = [this] {
    return std::ranges::any_of(input.Touches(), [this](const Input::Touch& touch) {
      return !touch.wasReleased && !interface.HoldsFinger(touch.finger);
    });
  };
  AddButton(NewScreen(), "pause", {1200, 2300, 144, 144}).answersBack = true;
  for (const Key key : {Key::Tap, Key::Up, Key::Back})
    for (const bool isEarly : {true, false}) {
      // The key goes down either before the window opens or while it is open. Both have to end in
      // the same way.
      if (isEarly) input.Press(key);
      Frame();
      Rectangle& window = NewScreen(100);
      window.touch = true;
      AddButton(window, "close", {420, 170, 600, 160}).answersBack = true;
      Wait(0.1);
      EXPECT_FALSE(rides());
      if (!isEarly) input.Press(key);
      Frame();
      // Drops the clicks that the back key has made so far on "pause" or "close". From here on, a
      // key that is just held must click nothing.
      clicks.clear();
      window.object.Destroy();
      Wait(0.1);
      // Throttle keys ride again without a new press. The back key must neither ride nor press
      // "pause", which answers it and is free again now.
      EXPECT_EQ(rides(), key != Key::Back) << isEarly;
      EXPECT_EQ(Clicks(), "");
      input.Release(key);
      Wait(0.1);
      EXPECT_FALSE(rides());
    }
}

TEST_F(Touches, a_wish_for_a_pause_ends_in_a_window_that_the_back_key_closes) {
  for (const bool canClose : {false, true}) {  // false for a loading screen
    Rectangle& window = NewScreen(100);
    window.touch = true;
    AddButton(window, "give up", {420, 170, 600, 160}).answersBack = canClose;
    // The wish comes while a window covers the road. If a button there answers the back key, the
    // ride is already stopped and the wish is used up. If none does, it waits until a button that
    // answers appears, and then presses it.
    interface.PauseRide();
    Wait(0.1);
    window.object.Destroy();
    Button& pause = AddButton(NewScreen(), "pause", {1200, 2300, 144, 144});
    pause.answersBack = true;
    Wait(0.1);
    EXPECT_EQ(Clicks(), canClose ? "" : "pause ");
    // Leaves no pause button behind for the next round.
    pause.object.Destroy();
  }
}

TEST_F(Touches, arrow_keys_stay_in_their_row_and_never_jump_across_the_screen) {
  Rectangle& row = NewScreen();
  row.touch = true;
  AddButton(row, "paint", {500, 1200, 120, 100}).invites = true;
  AddButton(row, "below", {560, 920, 300, 200});
  AddButton(row, "next", {1200, 1200, 120, 100});
  AddButton(row, "at the top", {1360, 2300, 60, 60});
  // This is the only button to the left, but it is 200 above the row. So Left moves nowhere, and
  // the first tap presses "paint".
  AddButton(row, "card above", {100, 1500, 200, 200});
  // Begins at 1380, so only 60 of its 400 units are on the screen. The second Right must not
  // choose it and stays on "next".
  AddButton(row, "almost beside the screen", {1380, 1200, 400, 100});
  Frame();
  for (const Key key : {Key::Left, Key::Tap, Key::Right, Key::Tap, Key::Right, Key::Tap}) {
    input.Press(key);
    Frame();
    input.Release(key);
    Frame();
  }
  EXPECT_EQ(Clicks(), "paint next next ");
}

/// Some buttons of the lobby: two upgrade cards, below them a small button and the wide START, and
/// one more button at the bottom.
TEST_F(Touches, arrow_keys_find_a_wide_button_below_each_narrow_one) {
  Rectangle& lobby = NewScreen();
  lobby.touch = true;
  AddButton(lobby, "speed", {72, 668, 416, 326});
  AddButton(lobby, "nitro", {952, 668, 416, 326}).invites = true;
  AddButton(lobby, "garage", {72, 400, 236, 236});
  // Its centre at x = 850 is far from that of "nitro" at 1160, but it reaches below it. So Down
  // has to look at how the buttons overlap and not just at their centres.
  AddButton(lobby, "start", {332, 400, 1036, 236});
  AddButton(lobby, "settings", {950, 160, 420, 180});
  Frame();
  for (const Key key : {Key::Down, Key::Tap, Key::Down, Key::Tap, Key::Up, Key::Tap}) {
    input.Press(key);
    Frame();
    input.Release(key);
    Frame();
  }
  EXPECT_EQ(Clicks(), "start settings start ");
}

/// The page of missions: a wide button below, and small ones at the right end of two rows. The rest
/// of the screen is a button, too.
TEST_F(Touches, arrow_keys_find_the_nearest_button_beside_a_wide_one_but_not_the_one_behind_all) {
  Rectangle& page = NewScreen();
  // Contains the other buttons, so it is not above any of them. The last Up therefore has to stay
  // on "upper".
  AddButton(page, "behind", {0, 0, 1440, 2560}).answersBack = true;
  AddButton(page, "upper", {1172, 654, 172, 160});
  AddButton(page, "lower", {1172, 426, 172, 160});
  // Ends at x = 1020, while the small buttons begin at 1172. Nothing lies straight above it, so Up
  // takes the nearest one to the side.
  AddButton(page, "lobby", {420, 170, 600, 160}).invites = true;
  Frame();
  for (const Key key : {Key::Up, Key::Tap, Key::Up, Key::Tap, Key::Up, Key::Tap}) {
    input.Press(key);
    Frame();
    input.Release(key);
    Frame();
  }
  EXPECT_EQ(Clicks(), "lower upper upper ");
}

TEST_F(Touches, arrow_keys_scroll_a_list_with_or_without_buttons) {
  const auto hold = [this](Key key, int frames) {
    input.Press(key);
    for (int i = 0; i < frames; ++i) Frame();
    input.Release(key);
    Frame();
  };
  Rectangle& window = NewScreen();
  window.touch = true;
  ScrollList& list = window.Put<ScrollList>("List", {72, 1000, 1296, 1000});
  list.Content().arrangement = {.way = Arrangement::Way::Column, .spacing = 20, .fits = true};
  for (const char* name : {"a", "b", "c", "d", "e"})
    AddButton(list.Content(), name, {0, 0, 1296, 380});
  // Has to be skipped on the way down, so Down leads from "c" to "e".
  list.Content().object.Find("d")->Get<Button>()->interactable = false;
  AddButton(window, "below", {72, 400, 1296, 236});
  Frame();
  hold(Key::Down, 1);  // moves down to the lowest button
  // Starts from "below". The list shows y from 1000 to 2000, and "c" reaches from 820 to 1200, so
  // it is the lowest one in view and Up enters there. Inside the list, the focus goes on to
  // buttons out of view and scrolls to them. From "e", Down leaves the list.
  for (const Key way : {Key::Up, Key::Up, Key::Up, Key::Down, Key::Down, Key::Down, Key::Down}) {
    hold(way, 1);
    hold(Key::Tap, 1);
  }
  EXPECT_EQ(Clicks(), "c b a b c e below ") << "from outside, the keys reach visible buttons only";

  for (const auto& button : list.object.GetAllInChildren<Button>()) button->object.Destroy();
  // The list would otherwise fit its content to the children, which are gone, and overwrite the
  // height set next.
  list.Content().arrangement = {};
  list.Content().SetSize({1296, 3000});
  list.ScrollTo(0);
  Frame();
  // Only moves the focus from "below" to the list itself, which can take it although it has no
  // buttons now.
  hold(Key::Up, 1);
  EXPECT_EQ(list.Scrolled(), 0) << "the list must not scroll yet";
  hold(Key::Down, 1);
  EXPECT_EQ(list.Scrolled(), 800);
  // One press scrolls by 800 of the 1000 in view. The content is 3000 high, so the end is at 2000,
  // and the two presses give 1600 and then 2000 instead of 2400.
  for (int i = 0; i < 2; ++i) hold(Key::Down, 1);
  EXPECT_EQ(list.Scrolled(), list.Furthest());
  // At the end of the list, the same key leaves it and reaches "below".
  hold(Key::Down, 1);
  hold(Key::Tap, 1);
  EXPECT_EQ(Clicks(), "below ");
  list.ScrollTo(0);
  for (const Key way : {Key::Up, Key::Right, Key::Tap}) hold(way, 1);
  EXPECT_EQ(Clicks(), "below ") << "Right must skip the rest of the list";
  AddButton(window, "above", {72, 2200, 1296, 236});
  // At its end, the list could still scroll up by 2000. Left leaves it upwards at once.
  list.ScrollTo(list.Furthest());
  for (const Key way : {Key::Up, Key::Left, Key::Tap}) hold(way, 1);
  EXPECT_EQ(Clicks(), "above ") << "Left must skip it, too";
}

TEST_F(Touches, a_new_window_releases_keys_but_a_finger_rides_on_after_it) {
  for (const bool isKey : {true, false}) {
    // A finger on the road counts as the tap key being held, so both rounds can ask the same
    // question.
    isKey ? input.Press(Key::Tap) : input.Press({700, 800}, 7);
    Frame();
    ASSERT_TRUE(input.IsHeld(Key::Tap));
    Rectangle& window = NewScreen();
    window.touch = true;
    AddButton(window, "resume", {72, 400, 1296, 236});
    // The window takes the key away, so that it can't press a button there. The finger was on the
    // road before the window came and keeps its meaning.
    Frame();
    Frame();
    EXPECT_EQ(input.IsHeld(Key::Tap), !isKey);
    // Uses a pointer of its own, so the finger or key under test stays down during the click.
    input.Press({200, 500}, Input::Mouse);
    Frame();
    input.Release(Input::Mouse);
    Frame();
    EXPECT_EQ(Clicks(), "resume ");
    window.object.Destroy();
    Frame();
    // Closing the window must not bring the key back as held, and the finger must still be held.
    EXPECT_EQ(input.IsHeld(Key::Tap), !isKey);
    EXPECT_FALSE(interface.HoldsFinger(7)) << "this finger is for the game";
    isKey ? input.Release(Key::Tap) : input.Release(7);
    // The next round puts "resume" at the same place, so the click of this one has to be long
    // past.
    Wait(5);
  }
}

TEST_F(Touches, a_toggle_reports_only_real_changes) {
  Toggle& toggle = NewScreen().Put<Toggle>("Sound", {0, 0, 400, 400});
  std::string changes;
  toggle.Changed.Add(&toggle, [&](bool isOn) {
    changes += isOn ? "on " : "off ";
    // Setting the value that the switch already has must report nothing, or this listener would
    // call itself without end.
    toggle.Set(isOn);  // sets the switch again, as windows do when a setting changes
  });
  // The switch is off at the start, so this is no change and writes nothing.
  toggle.Set(false);
  toggle.Set(true);
  Tap({200, 200});
  EXPECT_EQ(changes, "on off ");
}

TEST_F(Touches, a_slider_follows_the_finger_and_stops_at_its_ends) {
  Slider& slider = NewScreen().Put<Slider>("Volume", {200, 200, 1000, 200});
  slider.most = 10;
  slider.isWhole = true;
  input.Press({700, 300});
  Frame();
  // The finger is in the middle of the slider, which reaches from 200 to 1200, so the value is
  // half of 10.
  EXPECT_EQ(slider.Value(), 5);
  // Far beyond the right end and also above the slider. The finger keeps hold of it, and the value
  // stops at 10.
  input.Drag({5000, 900});
  Frame();
  EXPECT_EQ(slider.Value(), 10);
}

TEST_F(Touches, a_list_can_be_scrolled_by_its_buttons_without_clicking_them) {
  ScrollList& list = NewScreen().Put<ScrollList>("List", {0, 0, 1000, 1000});
  list.Content().arrangement = {.way = Arrangement::Way::Column, .spacing = 20, .fits = true};
  for (const char* name : {"a", "b", "c", "d", "e"})
    AddButton(list.Content(), name, {0, 0, 1000, 380});
  Frame();
  // Five buttons of 380 with four gaps of 20 are 1980 high, and 1000 of them are in view.
  EXPECT_EQ(list.Furthest(), 980);
  Tap({500, 900});
  EXPECT_EQ(Clicks(), "a ");
  // The button "c" reaches from -180 to 200, so it does lie here, but the list cuts it off at 0.
  Tap({500, -50});
  EXPECT_EQ(Clicks(), "") << "a button beyond the list's edge can't be pressed";

  input.Press({500, 300});
  Frame();
  for (float y = 320; y <= 720; y += 20) {
    input.Drag({500, y});
    Frame();
  }
  // The finger rests before it is lifted, so that the list does not roll on.
  for (int i = 0; i < 10; ++i) Frame();
  input.Release();
  Frame();
  EXPECT_EQ(Clicks(), "");
  // The finger went from 300 to 720. The short way before the list begins to follow must not be
  // lost, or the content would lag behind the finger.
  EXPECT_NEAR(list.Scrolled(), 420, 1) << "as far as the finger";
  // After scrolling by 420, "b" reaches from 640 to 1020 and is now under this point.
  Tap({500, 900});
  EXPECT_EQ(Clicks(), "b ");

  list.ScrollTo(5000);
  EXPECT_EQ(list.Scrolled(), 980);
  // Scrolls back to the start, because "a" is the first button.
  list.Reveal(*list.Content().object.Find("a")->Get<Rectangle>());
  EXPECT_EQ(list.Scrolled(), 0);
}

TEST_F(Touches, a_thumb_drags_a_list_in_an_arc_also_from_a_locked_card_and_stops_it_again) {
  ScrollList& list = NewScreen().Put<ScrollList>("List", {0, 0, 1440, 1000});
  list.Content().arrangement = {.way = Arrangement::Way::Column, .spacing = 20, .fits = true};
  for (const char* name : {"a", "locked", "c", "d", "e", "f", "g"})
    AddButton(list.Content(), name, {0, 0, 1440, 380});
  list.Content().object.Find("locked")->Get<Button>()->interactable = false;
  Frame();
  // The first place is on "a" and the second on the locked card, which must not keep the touch
  // from the list.
  for (const float y : {800.f, 400.f}) {
    list.ScrollTo(0);
    input.Press({500, y});
    Frame();
    // Starts with 45 to the side and only 10 upwards, as a thumb does that moves in an arc. The
    // list must still follow: 10 + 10 * 30 = 310.
    input.Drag({545, y + 10});
    for (int i = 1; i <= 10; ++i) {
      Frame();
      input.Drag({545, y + 10 + 30 * static_cast<float>(i)});
    }
    Frame();
    EXPECT_NEAR(list.Scrolled(), 310, 1) << "from " << y;
    // The finger is lifted while it is still moving, so the list keeps its speed.
    input.Release();
    Frame();
  }
  EXPECT_EQ(Clicks(), "");
  Wait(0.1);
  const float before = list.Scrolled();
  EXPECT_GT(before, 320) << "the list rolls on";
  input.Press({500, 800});
  // The finger stays down. The list has to stop in the very frame of the press and must not start
  // again while it is held.
  Wait(0.5);
  EXPECT_EQ(list.Scrolled(), before);
}

TEST_F(Touches, a_card_that_has_moved_with_its_list_can_be_tapped) {
  ScrollList& list = NewScreen().Put<ScrollList>("List", {0, 0, 1440, 1000});
  list.isAcross = true;
  list.Content().arrangement = {.way = Arrangement::Way::Row, .spacing = 20, .fits = true};
  for (const char* name : {"a", "b", "c", "d", "e", "f"})
    AddButton(list.Content(), name, {0, 0, 400, 1000});
  Frame();
  for (const double gap : {0.2, 0.5}) {
    list.ScrollTo(0);
    Wait(4);
    // Cards are 420 apart, so "d" begins at 1260 and is under this point. Scrolling by 420 puts
    // "e" there.
    Tap({1300, 500});
    list.ScrollTo(420);  // as if the tapped card came into view
    // A list that has moved blocks the place for a shorter time than a new window does: 0.2 s is
    // still a double tap, 0.5 s is a new choice.
    Wait(gap);
    Tap({1300, 500});
    EXPECT_EQ(Clicks(), gap < 0.3 ? "d " : "d e ") << "a double tap chooses only one card";
  }
}

TEST_F(Touches, a_text_field_takes_typing_until_enter_or_a_touch_elsewhere) {
  InputField& field = NewScreen().Put<InputField>("Name", {0, 0, 400, 200});
  field.longest = 4;
  std::string committed;
  field.Committed.Add(&field, [&](const std::string& text) { committed += text + " "; });
  // Typed before the field has the focus, so it must not appear in the text.
  input.Type("x");
  Tap({200, 100});
  EXPECT_TRUE(input.IsTyping());
  // Each backspace removes a whole letter, although ë takes two bytes. That leaves Z, and of the
  // rest the last y is dropped, because four letters are the limit. The limit counts letters, as
  // the result has five bytes.
  input.Type("Zoë\b\böeyy");
  Frame();
  EXPECT_EQ(field.text, "Zöey");
  // A touch elsewhere commits the text and doesn't throw it away.
  Tap({1000, 1000});
  EXPECT_FALSE(input.IsTyping());
  Tap({200, 100});
  // Removes the y and then commits with Enter. The field has kept its text from the first time.
  input.Type("\b\n");
  Frame();
  EXPECT_EQ(committed, "Zöey Zöe ");

  // Players with a gamepad cannot press Enter, so these inputs end the typing.
  for (const Vector2 tilt : {Vector2{0, 0}, Vector2{0, -1}}) {
    Tap({200, 100});
    ASSERT_TRUE(input.IsTyping());
    if (tilt == Vector2{0, 0}) input.Press(Key::Back);
    input.TiltStick(tilt);
    Frame();
    Frame();
    EXPECT_FALSE(input.IsTyping());
    input.Release(Key::Back);
    Frame();
  }
}

}  // namespace
}  // namespace engine
