// Tries on each screen of both games what fingers can do, and counts how often the game does what a
// player expects:
//
//   build/tool_gestures                  all screens
//   build/tool_gestures GARAGE MAP       only these screens
//   build/tool_gestures OUTFIT faults    also prints each gesture that went wrong
//   build/tool_gestures 120              on a phone that shows 120 pictures a second instead of 60
//
// The first number is for a phone that shows all pictures, the second for a slow one that shows
// every third. Fingers come the same way as from a real screen: as events of the window, 120 times
// a second, each with its own time. Thumbs move in arcs and tremble. Ends with an error if more
// than 1 in 100 gestures went wrong.
#include "../tests/flow/phone.h"
#include "../tests/support/own_level.h"
#include "bike/car_steer.h"
#include "bike/nitro.h"
#include "bike/steer_target_setter.h"
#include "camera/camera_orbit.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/map/cyber_page.h"
#include "classic/map/map_page.h"
#include "classic/menu/menu_bike.h"
#include "classic/menu/menu_pages.h"
#include "engine/ui/ui.h"
#include "garage/characteristic_menu.h"
#include "garage/moto_clubs_viewer.h"
#include "garage/moto_preview_service.h"
#include "race/game_service.h"
#include "riders/item_shop_personage.h"
#include "rivals/player_fighting_behaviour.h"
#include "shop/shop_window.h"
#include "traffic/car_enemy.h"

namespace {

using engine::Button, engine::Ref, engine::SceneObject, engine::Time, engine::Vector2;
using game::Between, game::Phone, game::Swipe, game::Tap;

// --- counting

struct Score {
  // One Score covers one gesture at one picture rate. `all` grows with each try and `right` only
  // with the good ones, so `right` never exceeds `all`.
  int right = 0, all = 0;
};
struct Row {
  std::string screen, gesture;
  std::array<Score, 2> scores;  // with all pictures, and with every third
};

// Collects the results. The caller sets `screen` and `isSlow` first, and Add then files each
// gesture under that screen. Rows keep the order in which their gestures first came up. Two
// entries of Screens with the same name share rows where their gestures have the same name.
class Count {
 public:
  std::string screen;
  bool isSlow = false;
  bool tellsFaults = false;

  void Add(const std::string& gesture, bool isRight, const std::string& seen = "") {
    auto row = std::ranges::find_if(
        _rows, [&](const Row& one) { return one.screen == screen && one.gesture == gesture; });
    // The insertion may move the whole vector, so `row` has to be taken anew from what insert
    // returns.
    if (row == _rows.end()) row = _rows.insert(row, {screen, gesture, {}});
    // The flag serves as the index: false picks the first score, true the second. `isRight` adds 1
    // or 0.
    row->scores[isSlow].right += isRight;
    ++row->scores[isSlow].all;
    if (!isRight && tellsFaults)
      fmt::print("  {}{}: {}: {}\n", screen, isSlow ? ", slow" : "", gesture, seen);
  }
  /// Prints the table. Returns true if at least 99 of 100 gestures were right.
  bool Print() const {
    Score all;
    for (const Row& row : _rows) {
      fmt::print("{:<18}{:<44}", row.screen, row.gesture);
      for (const Score& score : row.scores) {
        fmt::print("{:>9}", fmt::format("{}/{}", score.right, score.all));
        all = {all.right + score.right, all.all + score.all};
      }
      fmt::print("\n");
    }
    fmt::print("{} of {} gestures did what a player expects\n", all.right, all.all);
    // Whole numbers avoid rounding: 990 of 1000 gives 99000 >= 99000 and passes, 989 of 1000
    // fails. Both columns count together. If nothing was tried, 0 >= 0 is true.
    return all.right * 100 >= all.all * 99;
  }

 private:
  std::vector<Row> _rows;
};

// --- taps

/// Taps all buttons of a screen: alone, while another finger rests on the screen, and with two
/// thumbs in turn, of which the second touches before the first lifts.
void TapButtons(Phone& phone, Count& count) {
  // A button, the point where a finger hits it, and the clicks it got since the last check.
  struct Place {
    Ref<Button> button;
    Vector2 at;
    int clicks = 0;
  };
  std::vector<Place> places;
  // Buttons that can't be used now are left out, and 14 are enough, which bounds the time for full
  // screens.
  for (const auto& thing : phone.Interface().Touchables()) {
    const auto button = thing.element->Get<Button>();
    if (button && thing.isInteractable && places.size() < 14) places.push_back({button, thing.at});
  }
  // The buttons only count their clicks. Otherwise the first one would leave the screen.
  for (Place& place : places) {
    // From here on the buttons no longer do their own work on this phone. That is why the screens
    // call TapButtons as their last step.
    place.button->Clicked.Clear();
    // The handler keeps a reference to an element of `places`, so the list must not grow or shrink
    // after this loop.
    place.button->Clicked.Add(&place, [&place] { ++place.clicks; });
  }
  // Looks for a point where a finger can rest without pressing a button, row by row from y = 2500
  // on. If there is none, the test with a resting finger is left out.
  std::optional<Vector2> free;
  for (float y = 2500; y > 50 && !free; y -= 50)
    for (const float x : {60.f, 400.f, 720.f, 1040.f, 1380.f}) {
      const auto lies = phone.Interface().TopmostAt({x, y});
      if (!free && !(lies && lies->Get<Button>())) free = {x, y};
    }
  // Looks at all buttons, not only the tapped ones. A tapped button must have exactly 1 click and
  // each other one 0, so a double click or a click on a neighbour counts as a fault too. The
  // clicks go back to 0 for the next gesture.
  const auto check = [&](const char* gesture, std::initializer_list<const Place*> tapped) {
    std::string seen;
    bool isRight = true;
    for (Place& place : places) {
      const bool isTapped = std::ranges::count(tapped, &place) > 0;
      isRight &= place.clicks == isTapped;
      if (isTapped || place.clicks)
        seen += fmt::format("{} {}x ", place.button->object.Path(), place.clicks);
      place.clicks = 0;
    }
    count.Add(gesture, isRight, seen);
  };
  for (size_t i = 0; i < places.size(); ++i) {
    // The last button is paired with the first one, so each button is once the first and once the
    // second of a pair.
    Place &place = places[i], &next = places[(i + 1) % places.size()];
    phone.Touch(0, Between(0.05f, 0.15f), Tap(place.at));
    phone.Play(0.4);
    check("tap", {&place});
    if (free) {
      // The resting finger stays for 0.6 s. The tap begins at 0.2 s and ends at 0.35 s at the
      // latest, well within that time.
      phone.Touch(0, 0.6f, Tap(*free));
      phone.Touch(0.2f, Between(0.05f, 0.15f), Tap(place.at));
      phone.Play(0.4);
      check("tap while another finger rests", {&place});
    }
    if (places.size() < 2) continue;
    // The first thumb touches from 0 to 0.12 s and the second from 0.07 to 0.19 s, so both are
    // down for 0.05 s. Both buttons must still get their click.
    phone.Touch(0, 0.12f, Tap(place.at));
    phone.Touch(0.07f, 0.12f, Tap(next.at));
    phone.Play(0.4);
    check("two thumbs in turn", {&place, &next});
  }
}

// --- riding

/// Clears the road, so that nothing but the fingers steers the bike.
void ClearRoad(Phone& phone) {
  // This only switches off the rivals and cars that exist at this moment, so the callers repeat it
  // before each gesture. A reference to a rival can be empty.
  for (const auto& rival : phone.race.rivals)
    if (rival) rival->SetActive(false);
  for (const auto& car : phone.game.world.FindAll<game::CarEnemy>()) car->object.SetActive(false);
}

/// Rides until the bikes no longer keep their lanes, as they do after the start.
void RideFreely(Phone& phone) {
  const auto& game = phone.Get<game::GameService>();
  // This finger is pressed directly and not with Touch, because a touch needs a length and nobody
  // knows beforehand how long the start takes.
  phone.input.Press(Vector2{700, 700});
  phone.RunUntil([&] { return game.ControllAllowed && !game.IsKeepLine; });
  phone.Run(1);
  phone.input.Release();
  phone.Run(0.5);
}

/// Swipes `way` units with one or two fingers, and checks how far the bike steers.
void SteerBy(Phone& phone, Count& count, const char* gesture, float way,
             const std::function<void()>& swipe) {
  ClearRoad(phone);
  auto& target = *phone.race.player->Get<game::SteerTargetSetter>();
  // A swipe over the full width of the screen should steer by Sensitivity, and a shorter one by
  // its share of that: a quarter of the width gives a quarter of Sensitivity. The sign of `way` is
  // kept.
  const float wanted = way / engine::Input::ScreenWidth *
                       phone.Get<game::StaticDataService>().Balance().Gameplay.Sensitivity;
  // The bike starts half of the wanted way before the middle, so that the swipe ends equally far
  // behind it and the limits don't cut it short. With limits of -3 and 3 and 2 wanted, it goes
  // from -1 to 1.
  const float middle = (target.clamp.x + target.clamp.y) / 2;
  target.Set(middle - wanted / 2);
  // This only plans the touches. They happen while Play runs, after the bike has got its starting
  // place.
  swipe();
  phone.Play(0.1);
  const float steered = target.steer->TriggerPosition - (middle - wanted / 2);
  const bool burns = phone.race.player->Get<game::Nitro>()->IsActive();
  // Between 80 and 120 % of the wanted way is right. Dividing by `wanted` makes both directions
  // alike: steering the wrong way gives a negative share and fails. A swipe that sets off nitro
  // fails as well.
  count.Add(gesture, !burns && steered / wanted > 0.8f && steered / wanted < 1.2f,
            fmt::format("{:.0f} % of {:.0f} units{}", 100 * steered / wanted, way,
                        burns ? ", and nitro" : ""));
  phone.Play(0.5);
}

// Tries five ways to swipe, four times each, to the left and to the right in turn. The names of
// the gestures are also the rows of the table, so several tries add up in one row.
void Steer(Phone& phone, Count& count) {
  const Vector2 left{400, 700}, right{1000, 700};
  for (int i = 0; i < 4; ++i) {
    const float way = Between(120, 280) * (i % 2 ? 1.f : -1.f);
    // The swipe lies evenly around x = 720: with 200 units it goes from 620 to 820. `half` is for
    // the gesture that two thumbs share.
    const Vector2 from{720 - way / 2, 800}, half{way / 2, 0};
    SteerBy(phone, count, "one thumb holds, the other swipes", way, [&] {
      phone.Touch(0, 1, Tap(left));
      phone.Touch(0.5f, 0.25f, Swipe(right, {way, 0}));
    });
    SteerBy(phone, count, "thumbs change in the middle of a swipe", way, [&] {
      // Each thumb does half of the way. The second one touches at 0.17 s, 0.03 s before the first
      // lifts, and the bike must still steer by the sum of both.
      phone.Touch(0, 0.2f, Swipe(left, half));
      phone.Touch(0.17f, 0.2f, Swipe(right, half));
    });
    SteerBy(phone, count, "swipe of 80-150 ms", way, [&] {
      phone.Touch(0, Between(0.08f, 0.15f), Swipe(from, {way, 0}));
    });
    SteerBy(phone, count, "swipe of 150-300 ms", way, [&] {
      phone.Touch(0, Between(0.15f, 0.3f), Swipe(from, {way, 0}));
    });
    SteerBy(phone, count, "swipe after holding", way, [&] {
      // `share` runs from 0 to 1 over the 0.8 s. The finger rests until 0.5, which is 0.4 s,
      // covers the whole way until 0.75, which is 0.2 s, and then rests again until it lifts.
      phone.Touch(0, 0.8f, [=](float share) {
        return Vector2{from.x + way * engine::Clamp01((share - 0.5f) * 4), from.y};
      });
    });
  }
}

// Checks when a second tap sets off nitro. The touches are planned first, and `burns` then plays
// them and compares the result with what is wanted.
void UseNitro(Phone& phone, Count& count) {
  const Vector2 place{700, 700};
  const auto burns = [&](const char* gesture, bool isWanted) {
    ClearRoad(phone);
    auto& nitro = *phone.race.player->Get<game::Nitro>();
    // With a full tank, a missing nitro can only come from the gesture and not from an earlier try
    // that used it up.
    nitro.FillMax();
    bool hasBurnt = false;
    // Looks at each picture, because nitro may have ended again by the time Play returns. The
    // handler refers to local variables and so has to be taken off afterwards.
    phone.eachFrame = [&] { hasBurnt |= nitro.IsActive(); };
    phone.Play(0.1);
    phone.eachFrame = nullptr;
    count.Add(gesture, hasBurnt == isWanted, hasBurnt ? "nitro" : "no nitro");
    phone.Play(0.6);
  };
  for (const float apart : {0.1f, 0.15f, 0.2f, 0.25f, 0.3f, 0.35f}) {
    // The first tap lasts half of `apart`, so the finger has lifted before the second tap. With
    // 0.2 s it is down from 0 to 0.1 s and again from 0.2 s on.
    phone.Touch(0, apart / 2, Tap(place));
    phone.Touch(apart, 0.3f, Tap(place));
    burns(apart > 0.3f ? "double tap, 350 ms apart" : "double tap, 100-300 ms apart", true);
  }
  for (int i = 0; i < 2; ++i) {
    // The holding thumb stays for 1.2 s, and both taps of the other one, at 0.5 and 0.7 s, fall
    // into that time. The hold must not spoil the double tap.
    phone.Touch(0, 1.2f, Tap({300, 600}));
    phone.Touch(0.5f, 0.09f, Tap(place));
    phone.Touch(0.7f, 0.3f, Tap(place));
    burns("one thumb holds, the other taps twice", true);
    // Only 0.1 s lies between lifting and touching again, but the first touch was a long hold of
    // 0.8 s. This must not count as a double tap.
    phone.Touch(0, 0.8f, Tap(place));
    phone.Touch(0.9f, 0.3f, Tap(place));
    burns("lift and hold again", false);
  }
}

// Tries the button while something else is held: first a thumb, then a key.
void Pause(Phone& phone, Count& count) {
  for (const bool byKey : {false, true}) {
    ClearRoad(phone);
    const auto at = phone.Find("/Pause");
    if (!at) throw std::runtime_error("there is no PAUSE: " + phone.Buttons());
    // The key stays down until it is released below. The thumb lifts by itself after 0.9 s, so the
    // tap from 0.5 to 0.6 s falls into its hold.
    if (byKey)
      phone.Use(SDL_SCANCODE_UP, true);
    else
      phone.Touch(0, 0.9f, Tap({400, 700}));
    phone.Touch(0.5f, 0.1f, Tap(*at));
    phone.Play(0.5);
    if (byKey) phone.Use(SDL_SCANCODE_UP, false);
    const bool isPaused = Time::Scale() == 0;
    count.Add(byKey ? "PAUSE while a key holds" : "PAUSE while a thumb holds", isPaused,
              "no pause");
    // RESUME is pressed only if the pause came. The next round, and the screen's later steps, need
    // a race that runs again.
    if (isPaused) phone.Press("/RESUME");
    phone.Play(4.5);
  }
}

// --- things that turn

/// Returns how far something turns until it rests. `angle` returns its angle in degrees.
float Turned(Phone& phone, const std::function<float()>& angle, double rest) {
  // Adds up the small turns from picture to picture, so that more than one full turn counts in
  // full. The remainder brings each step into -180 to 180 degrees: from 350 to 10 degrees gives 20
  // and not -340. This holds as long as nothing turns by half a turn or more in one picture.
  float before = angle(), turned = 0;
  phone.eachFrame = [&] {
    const float now = angle();
    turned += std::remainder(now - std::exchange(before, now), 360.f);
  };
  phone.Play(rest);
  phone.eachFrame = nullptr;
  return turned;
}

/// Turns a bike or the figure, in quick flicks and slow drags.
void Turn(Phone& phone, Count& count, const char* gesture, Vector2 middle,
          const std::function<float()>& angle) {
  for (int i = 0; i < 8; ++i) {
    const float way = Between(100, 600) * (i % 2 ? 1.f : -1.f);
    // The first four are quick flicks and the last four slow drags. The sign of `way` changes each
    // time, so both directions get two of each.
    const float seconds = i < 4 ? Between(0.08f, 0.2f) : Between(0.3f, 1);
    phone.Touch(0, seconds, Swipe(middle - Vector2{way / 2, 0}, {way, 0}));
    const float turned = std::abs(Turned(phone, angle, 2.4));
    // At least 0.065 degrees for each unit is wanted, such as 19.5 degrees for 300 units. Two full
    // turns or more count as spinning out of control.
    count.Add(gesture, turned / std::abs(way) > 0.065f && turned < 720,
              fmt::format("{:.0f} degrees for {:.0f} units in {:.2f} s", turned, way, seconds));
    phone.Play(2);
  }
}

// Gives the angle for Turned, which copes with the jump where a full circle starts anew.
float TurnOf(const SceneObject& object) {
  return object.transform.LocalEuler().y;
}

// --- lists

/// Drags something, and checks that it moves at least 3/4 of the finger's way. `place` returns how
/// far it has moved, in units.
void Drag(Phone& phone, Count& count, const char* gesture, Vector2 from, Vector2 way, float room,
          const std::function<float()>& place) {
  const float seconds = Between(0.25f, 0.6f), before = place();
  phone.Touch(0, seconds, Swipe(from, way));
  // Measures as soon as the finger lifts. What the list rolls on afterwards must not help to reach
  // the wanted way.
  phone.Play(0);
  // Nothing can move beyond its end. If the finger goes 600 units but only 400 are left, more than
  // 300 are enough instead of more than 450.
  const float length = std::min(glm::length(way), room);
  const float moved = std::abs(place() - before);
  count.Add(gesture, moved > 0.75f * length,
            fmt::format("{:.0f} of {:.0f} units in {:.2f} s", moved, length, seconds));
  phone.Play(1.5);
}

// --- screens of the main game

/// Sees all lessons as done, and gives the player much of everything.
void Rich(game::PlayerData& player) {
  player.OnceShowedWindowsData = {game::OnceShowedWindowTypeId::FirstBikeWindow,
                                  game::OnceShowedWindowTypeId::GarageTutorial};
  // Takes the lessons from the table of the type, so one that is added there counts as done here
  // too.
  for (const auto& [value, name] : engine::TableOf<game::TutorialTypeId>().Entries())
    player.TutorialsProgress.ShowedTutorials.push_back(static_cast<game::TutorialTypeId>(value));
  player.Progress.Level = 30;
  player.Progress.Money = 9000;
  player.Progress.ClubPoints = 40;
}
const game::Setup Lobby{.level = 30, .hasLobby = true, .player = Rich};

// Presses the buttons one after another and gives each screen time to open. A button that doesn't
// come throws, and this ends the whole run, because the gestures that follow would hit the wrong
// screen.
void Open(Phone& phone, std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) {
    if (!phone.Press(button, 30)) throw std::runtime_error("no " + std::string(button));
    phone.Play(1.5);
  }
}

void TryLobby(Phone& phone, Count& count) {
  phone.RunUntil([&] { return phone.Find("/START").has_value(); });
  phone.Play(2);
  const auto orbit = phone.game.world.Find<game::CameraOrbit>();
  for (int i = 0; i < 12; ++i) {
    const float way = Between(100, 400) * (i % 2 ? 1.f : -1.f);
    const float seconds = i < 6 ? Between(0.08f, 0.2f) : Between(0.3f, 0.8f);
    phone.Touch(0, seconds, Swipe({720 - way / 2, 1500}, {way, 0}));
    const float turned = Turned(
        phone, [&] { return orbit->transform.Euler().y; }, 1.5);
    // At least 0.019 degrees for each unit are wanted, such as 3.8 degrees for a swipe of 200
    // units.
    count.Add("turn the view", std::abs(turned / way) > 0.019f,
              fmt::format("{:.1f} degrees for {:.0f} units in {:.2f} s", turned, way, seconds));
    phone.Play(6);
  }
  TapButtons(phone, count);
}

/// Two thumbs tap two buttons of the lobby. Only one of them may act.
void TryTwoDoors(Phone& phone, Count& count) {
  constexpr const char* Doors[]{"/OUTFIT", "/MISSIONS", "/SETTINGS", "/START"};
  // Lives on from phone to phone, so each call tries another pair. The second door lies 1 to 3
  // places after the first and is never the same one: pair 5 gives MISSIONS and START. 12 calls go
  // through all ordered pairs, which is why Screens asks for 12, and the slow phone then gets the
  // same 12 again.
  static int pair = 0;
  const char *first = Doors[pair % 4], *second = Doors[(pair + 1 + pair / 4 % 3) % 4];
  ++pair;
  phone.RunUntil([&] { return phone.Find("/START").has_value(); });
  phone.Play(2);
  phone.Touch(0, 0.12f, Tap(phone.Find(first).value()));
  phone.Touch(0.07f, 0.12f, Tap(phone.Find(second).value()));
  phone.Play(1.5);
  // Opened windows and a started race count alike. A sum of 0 means that both taps were lost, and
  // 2 that both doors opened.
  const int windows = phone.Count("Window/"), races = static_cast<bool>(phone.race.player);
  count.Add("two doors at once", windows + races == 1,
            fmt::format("{}{}: {} windows, {} races", first, second, windows, races));
}

void TryGarage(Phone& phone, Count& count) {
  Open(phone, {"/GARAGE"});
  auto& clubs = *phone.game.world.Find<game::MotoClubsViewer>();
  // Finds the chosen column by comparing addresses, not contents. Returns -1 if none is chosen.
  const auto column = [&] {
    for (size_t i = 0; i < clubs.columns.size(); ++i)
      if (&clubs.columns[i].club == &clubs.SelectedClubContainer()) return static_cast<int>(i);
    return -1;
  };
  for (const bool fromCard : {true, false})
    for (int i = 0; i < 12; ++i) {
      const int before = column();
      // Swipes only where there is a column to go to. The first column always goes forth.
      // Otherwise two swipes forth and two back take turns, except near the end: of five columns,
      // column 3 always goes back.
      const bool isForth = before == 0 || (before + 2 < int(clubs.columns.size()) && i % 4 < 2);
      const float way = Between(120, 500) * (isForth ? -1.f : 1.f);
      // On the cards, the finger starts at x = 330, 730 and 1130 in turn. In the gap it always
      // starts at the same point.
      const Vector2 from{fromCard ? 330.f + 400 * static_cast<float>(i % 3) : 720.f,
                         fromCard ? Between(430, 650) : 885};
      phone.Touch(0, Between(0.1f, 0.35f), Swipe(from, {way, 0}));
      phone.Play(1.5);
      count.Add(
          fromCard ? "swipe over the bikes, from a card" : "the same from a gap",
          column() == before + (isForth ? 1 : -1),
          fmt::format("{:.0f} units from {:.0f}: column {} to {}", way, from.x, before, column()));
    }
  const auto stage = phone.game.world.Find<game::MotoPreviewService>();
  Turn(phone, count, "turn the bike", {720, 1700}, [&] { return TurnOf(*stage->motoPosition); });
  TapButtons(phone, count);
}

void TryUpgrades(Phone& phone, Count& count) {
  Open(phone, {"/GARAGE"});
  const auto panel = phone.game.world.FindAll<game::CharacteristicMenu>(true).at(0);
  for (int i = 0; i < 6; ++i) {
    Open(phone, {"/UPGRADE"});
    phone.Touch(0, Between(0.15f, 0.4f), Swipe({720, 1300}, {0, -Between(150, 600)}));
    phone.Play(1);
    count.Add("swipe the panel down", !panel->IsOpen(), "it stays open");
    // Closes the panel even if the swipe failed, because the next round presses UPGRADE again and
    // starts from a closed panel.
    panel->Close();
    phone.Play(1);
  }
  Open(phone, {"/UPGRADE"});
  TapButtons(phone, count);
}

void TryOutfit(Phone& phone, Count& count) {
  Open(phone, {"/OUTFIT"});
  auto& shop = *phone.game.world.Find<game::ShopWindow>();
  auto& list = *shop.cards;
  const float row = list.ToScreen(list.LocalBox().Center()).y;
  for (int i = 0; i < 16; ++i) {
    const float way = Between(150, 700) * (i % 2 ? 1.f : -1.f);
    // From the middle, both directions have the same room, half of the furthest way, which Drag
    // gets as its limit.
    list.ScrollTo(list.Furthest() / 2);
    Drag(phone, count, "scroll the cards", {720 - way / 2, row}, {way, 0}, list.Furthest() / 2,
         [&] { return list.Scrolled(); });
  }
  for (int i = 0; i < 4; ++i) {
    list.ScrollTo(0);
    // A flick sets the cards rolling, and 0.1 s later a finger comes down on them and stays for
    // 0.5 s.
    phone.Touch(0, 0.1f, Swipe({1000, row}, {-400, 0}));
    phone.Play(0.1);
    phone.Touch(0, 0.5f, Tap({700, row}));
    // Stops 0.4 s before that finger lifts, so 0.1 s after it touched. The place noted here is
    // where the finger holds the cards. They may move by less than 20 units from it, even after it
    // has lifted.
    phone.Play(-0.4);
    const float held = list.Scrolled();
    phone.Play(1);
    count.Add("stop the cards while they roll", std::abs(list.Scrolled() - held) < 20,
              fmt::format("they roll on by {:.0f} units", list.Scrolled() - held));
  }
  // The row moves when its last visible card is tapped. Then the next card lies at the edge.
  const Vector2 edge{1424, row};
  for (int i = 0; i < 9; ++i) {
    list.ScrollTo(0);
    phone.Play(2);
    const auto first = phone.Interface().TopmostAt(edge);
    phone.Touch(0, 0.1f, Tap(edge));
    // The second tap comes after a pause that differs each time, to try it at different moments of
    // the slide.
    phone.Play(Between(0.4f, 1.2f));
    const auto lies = phone.Interface().TopmostAt(edge);
    const auto card = lies ? lies->Get<Button>() : nullptr;
    // If the same card still lies at the edge, the row hasn't slid, and without a card there is
    // nothing to tap. Such a round isn't counted, so fewer than 9 can show up in the table.
    if (!card || lies == first) continue;
    bool isTapped = false;
    card->Clicked.Add(&isTapped, [&] { isTapped = true; });
    phone.Touch(0, 0.1f, Tap(edge));
    phone.Play(0.2);
    // The handler writes to a local variable and has to go before the round ends. The address of
    // that variable is also the key by which it is found.
    card->Clicked.RemoveAll(&isTapped);
    count.Add("tap a card after the row has slid", isTapped, "nothing");
  }
  const auto angle = [&] { return TurnOf(shop.figure->object); };
  Turn(phone, count, "turn the figure", {720, 1800}, angle);
  for (int i = 0; i < 8; ++i) {
    const float rest = Between(0.15f, 0.3f), way = i % 2 ? 300.f : -300.f;
    phone.Touch(0, 0.2f + rest, [=](float share) {
      // The finger moves for 0.2 s and then stays still for `rest`. If `rest` is 0.2 s too, it has
      // gone the whole way at a share of 0.5.
      return Vector2{720 + way * std::min(1.f, share * (0.2f + rest) / 0.2f), 1800};
    });
    phone.Play(0);
    // Starts to measure only after the finger has lifted. As it stood still before that, the
    // figure should have no swing left.
    const float turned = Turned(phone, angle, 1);
    count.Add("turn it, stop, lift", std::abs(turned) < 20,
              fmt::format("it turns on by {:.0f} degrees", turned));
    phone.Play(4);
  }
  TapButtons(phone, count);
}

// The name is part of the type, so that each window becomes a plain function that fits
// Screen::play. A text can't be given here directly, so Missions and Settings below hold the
// names.
template <const char* const& Name>
void TryWindow(Phone& phone, Count& count) {
  Open(phone, {Name});
  TapButtons(phone, count);
}
constexpr const char* Missions = "/MISSIONS";
constexpr const char* Settings = "/SETTINGS";

void StartRace(Phone& phone) {
  if (!phone.RunUntilIn<game::LevelStates::RaceLoop>(40)) throw std::runtime_error("no race");
  RideFreely(phone);
}
void TryRace(Phone& phone, Count& count) {
  StartRace(phone);
  Steer(phone, count);
}
void TryNitro(Phone& phone, Count& count) {
  StartRace(phone);
  UseNitro(phone, count);
}
/// Moves the finger towards a rival who rides beside the player. A quick swipe hits him. A slow one
/// only steers.
void TryFights(Phone& phone, Count& count) {
  StartRace(phone);
  auto& blows = *phone.race.player->Get<game::PlayerFightingBehaviour>();
  for (const bool isSwipe : {false, true}) {
    // Puts the player to one side, which leaves room for the rival next to him.
    phone.race.player->Get<game::SteerTargetSetter>()->Set(-1.5f);
    phone.Touch(0, 1, Tap({400, 700}));
    phone.Play(0);
    const auto& player = *phone.race.player->Get<engine::RigidBody>();
    auto& rival = *phone.race.rivals.at(0)->Get<engine::RigidBody>();
    // The rival rides 1.2 to the side at the same speed. Without the same speed, one would pull
    // away before the finger has moved.
    rival.SetPosition(player.Position() + engine::Vector3(1.2f, 0, 0));
    rival.velocity = player.velocity;
    bool hasStruck = false;
    phone.eachFrame = [&] { hasStruck |= blows.IsKick(); };
    // Both gestures last equally long, so only the speed tells them apart: in 0.2 s the swipe
    // covers 180 units and the slow one 70.
    const float seconds = Between(0.15f, 0.3f), speed = isSwipe ? 900 : 350;  // units/s
    phone.Touch(0, seconds, Swipe({600, 700}, {speed * seconds, 0}));
    phone.Play(0);
    phone.eachFrame = nullptr;
    count.Add(isSwipe ? "swipe at a rival" : "steer towards a rival", hasStruck == isSwipe,
              hasStruck ? "a blow" : "no blow");
    phone.Play(2.5);
  }
}
void TryPause(Phone& phone, Count& count) {
  StartRace(phone);
  Pause(phone, count);
  // Pause has resumed the race, so the menu must be opened once more before its buttons can be
  // tapped.
  Open(phone, {"/Pause"});
  TapButtons(phone, count);
}

// --- screens of the classic game

const game::Setup Classic{
    .level = {}, .scene = "ClassicSplash", .settings = [](engine::SettingsStore& settings) {
      settings.SetInt("LaunchCount", 1);
    }};

template <classic::MenuPage Page>
void OpenPage(Phone& phone) {
  phone.Play(4);
  phone.Get<classic::JobManager>().SetProgress(15);
  phone.Get<classic::CyberManager>().SetProgress(3);
  // Several such windows can lie on top of each other. They have to go first, as they would catch
  // the taps meant for the page.
  while (phone.Find("/COLLECT") || phone.Find("/LATER"))
    Open(phone, {phone.Find("/COLLECT") ? "/COLLECT" : "/LATER"});
  phone.game.world.Find<classic::MenuPages>()->Open(Page);
  phone.Play(2);
}
template <classic::MenuPage Page>
void TryPage(Phone& phone, Count& count) {
  OpenPage<Page>(phone);
  // Only these two pages have a bike to turn. The others go straight to their buttons.
  if constexpr (Page == classic::MenuPage::Main || Page == classic::MenuPage::Garage) {
    const auto stage = phone.game.world.Find<game::MotoPreviewService>();
    Turn(phone, count, "turn the bike", {720, 1600}, [&] { return TurnOf(*stage->motoPosition); });
  }
  TapButtons(phone, count);
}

/// Drags the road of a map up and down. `last` is the index of its last level.
void DragRoad(Phone& phone, Count& count, classic::MapRoad& road, float last,
              const std::function<void()>& goToMiddle) {
  // The road counts its position in levels and Drag counts in units. This length turns one into
  // the other.
  constexpr float LevelLength = 330;  // the finger moves this far from one level to the next, units
  for (int i = 0; i < 16; ++i) {
    goToMiddle();
    const float way = Between(200, 600) * (i % 2 ? 1.f : -1.f);
    // A finger that moves towards greater y brings the road back to level 0, the other way leads
    // to the last one. At position 2 of 4, both have 2 levels of room, or 660 units.
    const float room = way > 0 ? road.position : last - road.position;
    Drag(phone, count, "drag the road", {Between(300, 1100), 1250 - way / 2}, {0, way},
         room * LevelLength, [&] { return road.position * LevelLength; });
  }
}
void TryMap(Phone& phone, Count& count) {
  OpenPage<classic::MenuPage::Map>(phone);
  auto& map = *phone.game.world.Find<classic::ZoneRenderer>();
  map.Show(0);
  DragRoad(phone, count, *map.road, 4, [&] {
    map.Select(2);
    phone.Play(1.5);
  });
  for (int i = 0; i < 10; ++i) {
    map.Select(1);
    phone.Play(3);
    std::string missed;
    for (const int level : {2, 3}) {
      auto& plate = *map.buttons[static_cast<size_t>(level)]->button;
      bool isTapped = false;
      plate.Clicked.Add(&isTapped, [&] { isTapped = true; });
      // The place of the plate is asked for right before the tap, because the road may have moved
      // since the last level was chosen.
      phone.Touch(0, 0.1f, Tap(plate.ToScreen(plate.LocalBox().Center())));
      phone.Play(Between(0.4f, 1.2f));
      plate.Clicked.RemoveAll(&isTapped);
      if (!isTapped) missed += fmt::format("level {} ", level + 1);
    }
    count.Add("choose a level, then the next", missed.empty(), missed + "is not chosen");
  }
  TapButtons(phone, count);
}
void TryCyber(Phone& phone, Count& count) {
  OpenPage<classic::MenuPage::Cyber>(phone);
  auto& page = *phone.game.world.Find<classic::CyberPage>();
  const auto last = std::ranges::count_if(
      page.levels, [](const auto& level) { return level->object.IsActive(); });
  // Nothing brings this road back to the middle. It stays where the last drag left it, and
  // DragRoad works out the room from there.
  DragRoad(phone, count, *page.road, static_cast<float>(last - 1), [&] { phone.Play(1.5); });
  TapButtons(phone, count);
}

void TryRun(Phone& phone, Count& count) {
  OpenPage<classic::MenuPage::Main>(phone);
  phone.Get<classic::GameLoader>().Play(classic::GameType::Endless);
  Open(phone, {"BoosterShop/START"});
  RideFreely(phone);
  Steer(phone, count);
}

// One entry of the list below. `setup` is only a reference, so the setups must live as long as the
// list. `times` is how often the screen is tried at each picture rate, each time on a new phone
// with other random numbers.
struct Screen {
  const char* name;
  const game::Setup& setup;
  void (*play)(Phone&, Count&);
  int times = 1;
};
const game::Setup Race{.level = 30, .player = Rich};
// A road without traffic for TryFights. That one can't use ClearRoad, which would also take away
// the rival it needs.
const game::Setup EmptyRoad{.level = 3, .change = [](auto& level) {
                              test::BecomesOwn("coast")(level);
                              level.NewTrafficSettings.Options.clear();
                            }};
const Screen Screens[] = {{"LOBBY", Lobby, TryLobby},
                          {"LOBBY", Lobby, TryTwoDoors, 12},
                          {"GARAGE", Lobby, TryGarage},
                          {"UPGRADES", Lobby, TryUpgrades},
                          {"OUTFIT", Lobby, TryOutfit},
                          {"MISSIONS", Lobby, TryWindow<Missions>},
                          {"SETTINGS", Lobby, TryWindow<Settings>},
                          {"race", Race, TryRace, 4},
                          {"race", Race, TryNitro, 4},
                          {"race", Race, TryPause, 6},
                          {"race", EmptyRoad, TryFights, 16},
                          {"classic MAIN", Classic, TryPage<classic::MenuPage::Main>},
                          {"classic MAP", Classic, TryMap},
                          {"classic CYBER", Classic, TryCyber},
                          {"classic GARAGE", Classic, TryPage<classic::MenuPage::Garage>},
                          {"classic SHOP", Classic, TryPage<classic::MenuPage::Shop>},
                          {"classic MISSIONS", Classic, TryPage<classic::MenuPage::Missions>},
                          {"classic TOURNEY", Classic, TryPage<classic::MenuPage::Tourney>},
                          {"classic BOARD", Classic, TryPage<classic::MenuPage::EndlessBoard>},
                          {"classic ride", Classic, TryRun, 4}};

}  // namespace

int main(int argc, char** argv) try {
  // Writes each line out at once, so that faults show up while the tool still runs, even if its
  // output goes to a file.
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  std::vector<std::string> wanted(argv + 1, argv + argc);
  Count count;
  // Words that are no screens have to leave the list first. Otherwise "faults" alone would match
  // no screen and nothing would be tried.
  count.tellsFaults = std::erase(wanted, "faults") > 0;
  const auto isNumber = [](const std::string& word) { return std::isdigit(word.front()) != 0; };
  const auto rate = std::ranges::find_if(wanted, isNumber);
  const int frameRate = rate != wanted.end() ? std::stoi(*rate) : 60;
  std::erase_if(wanted, isNumber);
  for (const Screen& screen : Screens) {
    count.screen = screen.name;
    // The end of the name is enough: MAP finds "classic MAP", and GARAGE finds the garages of both
    // games. Capital letters matter.
    const auto isWanted = [&](const std::string& word) { return count.screen.ends_with(word); };
    if (!wanted.empty() && std::ranges::none_of(wanted, isWanted)) continue;
    for (const bool isSlow : {false, true})
      for (int time = 0; time < screen.times; ++time) {
        count.isSlow = isSlow;
        // The same try gets the same random numbers on both phones and in each run, so the columns
        // can be compared and a fault can be repeated.
        game::chance.seed(static_cast<unsigned>(time + 1));
        engine::random::Seed(static_cast<unsigned>(time + 1));
        game::Setup setup = screen.setup;
        setup.frameRate = frameRate;
        // The game still calculates at the full rate, and only the pictures become fewer: 20 a
        // second instead of 60. The new phone also undoes what the last try left behind, such as
        // buttons that only count.
        Phone phone(setup, isSlow ? frameRate / 3 : frameRate);
        screen.play(phone, count);
        const std::string errors = phone.log.Errors();
        // An error in the game's log ends the run at once, without the table, even if all gestures
        // were right.
        if (!errors.empty()) throw std::runtime_error(errors);
      }
  }
  return count.Print() ? 0 : 1;
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}
