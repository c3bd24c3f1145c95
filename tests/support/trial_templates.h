// Templates to try the interface with: the race's HUD and the money part of the result window. The
// game has its own; these only have to look like their boards and move like them.
#pragma once
#include "ui/kit/kit.h"

namespace trial {

using namespace engine;
using ui::Accent, ui::Danger, ui::Icon, ui::Money, ui::PlateKind;

/// What a trick shows: the game has a component like it.
class TrickView : public Component {
 public:
  Ref<Text> streak, money;
  // The four names must match the states that Trick defines on the group's motion, so rename a
  // state in both places.
  Animation<"Show", "Add", "Signal", "Hide"> animator;
  int tokens = 0;

  // Runs in both "Show" and "Add", so the count goes up by one each time either state plays.
  void CreateToken() { ++tokens; }
  void Deactivate() { object.SetActive(false); }
};

/// A trick comes from the right and leaves upward; whatever it just won swells for a moment. `y` is
/// where it stands on the board.
inline TrickView& Trick(Rectangle& hud, const char* name, float y) {
  // The children take board coordinates, as the group does, and not offsets from the group: the
  // streak also begins at 262. Each of them adds to `y`, so another `y` moves the trick as a
  // whole.
  auto& trick = hud.Group(name, {262, y, 900, 132}, Hold::Top);
  auto& streak =
      trick.Write("X3", {262, y, 146, 132}, {.size = 168, .color = Accent, .outline = 8});
  trick.Write(name, {420, y + 26, 380, 106}, {.size = 112, .outline = 8, .align = Align::Left});
  auto& left = trick.Put<Dashes>("TimeLeft", {432, y + 8, 368, 14});
  left.count = 8;
  left.gap = 12;
  left.fill = 0.62f;
  left.color = ui::White;
  left.empty = ui::White.WithAlpha(0.25f);
  trick.Draw(Icon::Coin, {858, y + 20, 96, 96});
  auto& money = trick.Write("+240", {962, y, 200, 132},
                            {.size = 126, .color = Money, .outline = 8, .align = Align::Left});

  // The view has to sit on the group's own object, because Deactivate switches off the object that
  // holds it, and the texts and the time bar must go with it.
  auto& view = trick.object.Add<TrickView>();
  view.streak = streak;
  view.money = money;

  auto& motion = trick.Animate();
  // From gives the start of a motion, which ends at the layout above. The trick begins 500 to the
  // right and unseen, and stands in its place after 0.18 s.
  motion.State("Show")
      .Call(view, &TrickView::CreateToken)
      .From(trick, {.x = 500, .alpha = 0}, 0.18f);
  // Only the streak swells. It starts at 1.25 times its size and shrinks back within 0.16 s, while
  // the rest of the trick stands still.
  motion.State("Add").Call(view, &TrickView::CreateToken).From(streak, {.scale = 1.25f}, 0.16f);
  motion.State("Signal").To(left, {.color = Danger}, 0.4f, Ease::Blink3);
  // The trick rises by 132, its own height, while it fades. At(0.2f) holds the call back until
  // those 0.2 s are over; an earlier call would cut the motion short.
  motion.State("Hide")
      .To(trick, {.y = 132, .alpha = 0}, 0.2f)
      .At(0.2f)
      .Call(view, &TrickView::Deactivate);
  view.animator = motion;
  return view;
}

inline void RaceHud(SceneObject& object) {
  auto& hud = Screen(object);

  // Spans the board of 1440 with a margin of 72 on both sides. The fill ends at 72 + 0.62 * 1296,
  // about 875, and the plates below are placed to agree with that.
  auto& way = hud.Put<Dashes>("Way", {72, 2396, 1296, 12}, Hold::Top);
  way.count = 27;
  way.gap = 12;
  way.fill = 0.62f;
  way.color = ui::White;
  way.empty = ui::White.WithAlpha(0.25f);
  hud.Draw(Icon::Flag, {1316, 2386, 72, 72}, {}, Hold::Top);
  // The rivals' plates hang under the line. Their centres, 817 and 934, are shares of about 0.57
  // and 0.67, so third place is just behind the player's 0.62 and first place just ahead.
  ui::AddPlate(hud, "3", {788, 2318, 58, 68}, PlateKind::Rival, Hold::Top);
  ui::AddPlate(hud, "1", {905, 2318, 58, 68}, PlateKind::Rival, Hold::Top);
  // The centre is 842 + 33 = 875, where the fill of the way ends. Whoever changes that fill must
  // move this plate and its arrow too.
  auto& yours = ui::AddPlate(hud, "", {842, 2364, 66, 78}, PlateKind::You, Hold::Top);
  yours.Draw(Icon::Below, {861, 2390, 28, 28}, ui::Ink);

  ui::AddPlate(hud, "2", {72, 2029, 208, 242}, PlateKind::You, Hold::Top);

  // The part in use lies between these shares of the circle; turned, so that it is level.
  const auto ring = [&](const char* name, Color color, float fill) {
    // In degrees, the used part runs from 60 to 280, which is 220 of 360. With 36 pieces of 10
    // degrees each, 22 of them are in use. The middle is at 170, and the turn by 10 brings it
    // opposite the start.
    auto& speed = ui::AddRing(hud, name, {720, 2104}, 200, 176, color, Hold::Top);
    speed.pieces = 36;
    speed.gap = 9;
    speed.from = 0.1667f;
    speed.to = 0.7778f;
    speed.turn = -10;
    speed.fill = fill;
  };
  // The faint ring shows the full range and comes first, so that the bright one with the same
  // radii lies on top of it.
  ring("SpeedLeft", ui::White.WithAlpha(0.25f), 1);
  ring("Speed", ui::White, 0.62f);
  hud.Write("186", {540, 2019, 360, 170}, {.size = 212, .outline = 4}, Hold::Top);

  auto& pause = ui::DarkButton(hud, "", {1224, 2086, 144, 144}, Icon::Pause, 68, Hold::Top);
  // The button has an icon but no label, so its object is named by hand.
  pause.object.name = "Pause";
  pause.face->cut = 36;
  pause.face->fold = 0;
  pause.face->face = {ui::Night2, Color::Hex(0x182244)};

  hud.Draw(Icon::Skull, {72, 1922, 76, 76}, ui::White, Hold::Top);
  hud.Write("4", {150, 1915, 70, 90}, {.size = 100, .outline = 4}, Hold::Top);
  hud.Draw(Icon::Shield, {238, 1922, 76, 76}, ui::White, Hold::Top);
  auto purse = ui::Purse(hud, "1240", {1016, 1910, 352, 100}, Hold::Top, true);
  purse.amount.letters.outline = 4;
  auto& coins = purse.all.Animate();
  // Moving by 500 puts the left edge at 1016 + 500 = 1516, beyond the board's width of 1440, so
  // nothing of the purse stays in view.
  coins.State("Hidden").When("Show", false).To(purse.all, {.x = 500}, 0.25f);
  // Starts with the purse in view, since "Hidden" applies while "Show" is false.
  coins.Set("Show", 1);

  ui::Sign(hud, "8 M", {460, 1790, 200, 88}, PlateKind::Danger, Icon::Below, Hold::Top);

  Trick(hud, "OVERTAKE", 1614);

  auto& trough = hud.Put<Slab>("Nitro", {1296, 880, 72, 560}, Hold::Share);
  trough.cut = 22;
  trough.bevel = 9;
  trough.light = {Color::Hex(0x6274AC), Color::Hex(0x35457A), Color::Hex(0x0F1730)};
  trough.color = ui::Night;
  // Lies 13 inside the trough on each side: 1296 + 13 = 1309 and 72 - 26 = 46. It is a child of
  // the trough and so needs no Hold of its own.
  auto& nitro = trough.Put<Dashes>("Charge", {1309, 893, 46, 534});
  nitro.count = 10;
  nitro.isUpright = true;
  nitro.fill = 0.72f;
  nitro.color = Accent;
  // Fully transparent, so the used part of the charge shows the trough behind it.
  nitro.empty = {0, 0, 0, 0};
  hud.Draw(Icon::Flame, {1282, 1454, 100, 100}, Accent, Hold::Share);
  hud.Draw(Icon::Mark, {1256, 1040, 34, 34}, ui::White, Hold::Share);
  auto& token = ui::AddPlate(hud, "+3", {1198, 1540, 76, 84}, PlateKind::You, Hold::Share);
  token.figure->letters.size = 56;
}

inline void MoneyWindow(SceneObject& object) {
  auto& window = Screen(object, 100);
  auto& dusk = ui::Dusk(window);
  auto [sun, line] = ui::Sunrise(window, {720, 1990}, 390);
  sun.Draw(Icon::GoldCup, {570, 2002, 300, 300});

  // The row sets its children side by side. The places given below already fit it: 190 for the
  // coin, 50 between and 600 for the amount make up the group's 840.
  auto& money = window.Group("Money", {300, 1680, 840, 240});
  money.arrangement = {.way = Arrangement::Way::Row, .spacing = 50};
  money.Draw(Icon::Coin, {300, 1705, 190, 190});
  money.Write("1240", {540, 1680, 600, 240}, {.size = 340}).hugs = true;

  auto& club = ui::Glass(window, "Club", {72, 1380, 1296, 230});
  club.Draw(Icon::Cup, {112, 1430, 130, 130}, ui::White);
  club.Write("AMATEUR CLUB", {272, 1490, 700, 100}, {.size = 100, .align = Align::Left});
  club.Write("14/20", {1000, 1490, 334, 100}, {.size = 100, .align = Align::Right});
  // The fill repeats the text above it: 14 / 20 = 0.7.
  ui::Bar(club, "Points", {272, 1424, 1062, 56}).fill = 0.7f;

  auto& take = ui::MainButton(window, "", {72, 400, 1296, 236});
  take.object.name = "Take";
  take.Draw(Icon::Film, {132, 460, 116, 116}, ui::Ink);
  take.Write("GET", {280, 420, 300, 200}, {.size = 150, .color = ui::Ink, .align = Align::Left});
  take.Draw(Icon::Coin, {850, 460, 116, 116});
  // Twice the 1240 that the window shows above.
  take.Write("2480", {980, 420, 330, 200}, {.size = 190, .color = ui::Ink, .align = Align::Left});
  auto& next = ui::QuietButton(window, "CONTINUE", {420, 170, 600, 160});

  auto& motion = window.Animate();
  motion.realTime = true;
  // Each At counts from the start of the state, not from the step before, so the steps overlap:
  // the sun moves from 0.20 to 0.55 s, while the money already starts at 0.35 s. The last button
  // arrives at 0.79 s. The cup is a child of the sun and rises with it.
  motion.State("Open")
      .From(dusk, {.alpha = 0}, 0.2f)
      .From(line, {.scale = 0}, 0.2f)
      .At(0.20f)
      .From(sun, {.y = -390}, 0.35f)
      .At(0.35f)
      .From(money, ui::Below, 0.24f)
      .At(0.40f)
      .From(club, ui::Below, 0.24f)
      .At(0.50f)
      .From(take, ui::Below, 0.24f)
      .At(0.55f)
      .From(next, ui::Below, 0.24f);
}

/// The duel's dial: twelve cells over a half sun, zones in them, revs inside, a needle. A fill of 1
/// is the half circle, from the left; a zone is turned to where it begins.
inline void Dial(SceneObject& object) {
  auto& dial = Screen(object);
  const Vector2 middle{720, 1752};
  // The return type must be written out as a reference. Without it the lambda would return a copy,
  // and changes such as `gap = 0` or `fill = 0.56f` would never reach the ring on the dial.
  const auto half = [&](const char* name, float outer, float inner, Color color) -> Ring& {
    auto& ring = ui::AddRing(dial, name, middle, outer, inner, color, Hold::Top);
    ring.start = 90;
    ring.whole = 0.5f;
    ring.gap = 8;
    return ring;
  };
  half("Ground", 648, 498, ui::Night).gap = 0;
  ui::Sunrise(dial, middle, 504, Hold::Top);
  // `from` and `length` are shares of the half circle, and a negative turn goes clockwise. "Good"
  // starts at 4/12, so it turns by -60 degrees, and covers 5/12, or 75 degrees.
  const auto cells = [&](const char* name, Color color, float from, float length) {
    auto& ring = half(name, 640, 520, color);
    ring.edge = 10;
    ring.edgeColor = Lerp(color, {1, 1, 1}, 0.3f);
    ring.fill = length;
    ring.turn = -180 * from;
  };
  cells("Cells", ui::Night4, 0, 1);
  cells("Good", ui::GoodStart, 4 / 12.f, 5 / 12.f);
  // Runs from 6/12 to 8/12, inside "Good", which runs from 4/12 to 9/12. It has to come later to
  // lie on top.
  cells("Excellent", Accent, 6 / 12.f, 2 / 12.f);
  half("RevsLeft", 496, 468, ui::White.WithAlpha(0.15f));
  half("Revs", 496, 468, Accent).fill = 0.56f;

  // A square of twice 674 around the dial's middle, so that turning the group swings the needle
  // around that point. The needle itself is drawn upright at the top edge of the square.
  auto& needle = dial.Group("Needle", {middle.x - 674, middle.y - 674, 1348, 1348}, Hold::Top);
  needle.Draw(Icon::Needle, {middle.x - 75, middle.y + 436, 150, 238});
  // A turn of 90 points left, 0 up and -90 right. The share 0.58 gives 90 - 104.4 = -14.4, a
  // little right of the top and within "Excellent".
  needle.turn = 90 - 180 * 0.58f;
  dial.Write("2", {420, 1792, 600, 336}, {.size = 470, .color = {1, 1, 1}, .outline = 8},
             Hold::Top);
  auto& revs = ui::Well(dial, "Revs", {588, 1634, 264, 104}, Hold::Top);
  revs.Write("5500", {588, 1634, 264, 104}, {.size = 100, .color = Accent});
}

/// Every building block once.
inline void Kit(SceneObject& object) {
  auto& screen = Screen(object);
  ui::Dusk(screen, 0.6f);
  screen.Write("SOUND & SPEED", {72, 2380, 900, 140}, {.size = 140, .align = Align::Left});
  auto& purse = ui::Well(screen, "PurseWell", {1016, 2390, 352, 116});
  ui::Purse(purse, "8460", {1040, 2400, 304, 96});

  int number = 1;
  for (const PlateKind kind :
       {PlateKind::You, PlateKind::Rival, PlateKind::Night, PlateKind::Bonus, PlateKind::Danger}) {
    // Must be worked out before `number++` below. The plates start at 72, 252, 432, 612 and 792.
    const float x = 72 + 180 * static_cast<float>(number - 1);
    ui::AddPlate(screen, std::to_string(number++), {x, 2170, 140, 164}, kind);
  }
  ui::Sign(screen, "120 M", {1000, 2200, 260, 96}, PlateKind::Night, Icon::Below);

  for (int side = 0; side < 2; ++side) {
    const float x = side ? 732 : 72;
    auto& panel = ui::Glass(screen, side ? "Vibration" : "Sound", {x, 1660, 636, 470});
    const Color tint = side ? ui::Inactive : ui::White;
    panel.Draw(side ? Icon::Shake : Icon::Speaker, {x + 258, 1950, 120, 120}, tint);
    panel.Write(side ? "VIBRATION" : "SOUND", {x, 1840, 636, 90}, {.size = 84, .color = tint});
    // Takes the middle of the panel, x + 636 / 2. The left switch is on and the right one off, to
    // match the tints.
    ui::Switch(panel, "Switch", {x + 318, 1755}).Set(side == 0);
  }

  const char* names[]{"SPEED", "POWER", "NITRO"};
  const Sprite icons[]{Icon::Gauge, Icon::Bolt, Icon::Flame};
  for (int i = 0; i < 3; ++i) {
    // A step of 440 is the card's 416 and a gap of 24, so the third card ends at 952 + 416 = 1368,
    // the right margin.
    const float x = 72 + 440 * static_cast<float>(i);
    auto& card = ui::Card(screen, names[i], {x, 1290, 416, 326});
    card.Draw(icons[i], {x + 34, 1508, 80, 80}, ui::White);
    card.Write(names[i], {x + 130, 1500, 170, 100}, {.size = 86, .align = Align::Left});
    card.Write(std::to_string(4 - i), {x + 300, 1500, 80, 100}, {.size = 112});
    auto& level = card.Put<Dashes>("Level", {x + 32, 1440, 352, 26});
    // Gives 8, 7 and 6 dashes in the same width, to show how Dashes divides it.
    level.count = 8 - i;
    level.fill = 0.5f;
    level.color = ui::White;
    auto& price = ui::Well(card, "Price", {x + 24, 1312, 368, 104});
    price.Draw(Icon::Coin, {x + 90, 1332, 66, 66});
    price.Write("320", {x + 176, 1312, 160, 104}, {.size = 90, .align = Align::Left});
  }

  ui::DarkButton(screen, "", {72, 1010, 236, 236}, Icon::Garage, 120);
  ui::MainButton(screen, "START", {332, 1010, 1036, 236});
  ui::DarkButton(screen, "RESTART", {72, 780, 636, 190}, Icon::Restart);
  // Shows how a button looks that cannot be pressed.
  ui::MainButton(screen, "TAKE IT NOW", {732, 780, 636, 190}, Icon::Film).interactable = false;
  ui::QuietButton(screen, "MISSIONS", {300, 640, 400, 120}, Icon::List);
  ui::QuietButton(screen, "SETTINGS", {760, 640, 400, 120}, Icon::Gear);

  auto& ring = ui::AddRing(screen, "Ring", {240, 440}, 170, 120, Accent);
  ring.edge = 10;
  ring.edgeColor = Color::Hex(0xE4FF9C);
  ring.fill = 0.7f;
  ui::Bar(screen, "Bar", {460, 520, 900, 60}).fill = 0.62f;
  auto& name = ui::Well(screen, "Name", {460, 380, 452, 116});
  // The name has letters outside ASCII, so the field's font must have them too.
  name.Put<InputField>("Field", {500, 380, 300, 116}).text = "Mira Ñandú";
  screen.Write(
      "Watch a video and ride on from here. It will not take longer than <color=#FFC247>half a "
      "minute</color>.",
      {460, 240, 900, 130},
      {.size = 60, .align = Align::Left, .font = Font::Sentence, .wraps = true});

  auto& row = screen.Group("Icons", {40, 80, 1360, 110});
  row.arrangement = {.way = Arrangement::Way::Row, .spacing = 22};
  // The x of 0 does not matter, because the row places the icons. Thirteen of 80 with twelve gaps
  // of 22 take 1304 of the 1360.
  for (const Sprite& icon :
       {Icon::Cup, Icon::Star, Icon::Pencil, Icon::Lock, Icon::Cards, Icon::Clock, Icon::Gift,
        Icon::Crown, Icon::People, Icon::Helmet, Icon::Wrench, Icon::Offline, Icon::Warning})
    row.Draw(icon, {0, 95, 80, 80}, ui::Second);
}

}  // namespace trial
