/*
 * Builds the HUD of a race and connects its parts to the components that keep them up to date.
 * `DrawGameHud` makes the screen, the main view and three shelves, then calls one helper for each
 * part; a helper draws shapes and texts, adds a component and usually stores it in the shared
 * `GameHUD` view. Some helpers read what others have stored: the rider behind needs the progress,
 * and the tricks and the nitro lesson need the nitro view, so the order of these calls matters.
 * Parts in a shelf shrink with it on tablets, while the pause button and the texts of the lessons
 * are shrunk one by one.
 */
#include "templates/game_hud.h"

#include "hud/covers_names.h"
#include "hud/game_hud.h"
#include "hud/game_rewards_viewer.h"
#include "hud/health_bar.h"
#include "hud/speedometer_view.h"
#include "ui/bar_slider.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Accent, game::Icon, game::PlateKind, game::White;

namespace {

/// Dark colour behind texts. It keeps them readable in front of lamps, windows and road signs.
constexpr Color Ground = game::Night.WithAlpha(0.3f);

// Must be called before the words are added, so that the dark glow lies behind them. `around` is
// usually larger than the words, so that their edges are covered too.
void DrawGround(game::Rectangle& words, const Box& around) {
  words.Put<game::Glow>("Ground", around).color = Ground;
}

/// Hides riders' names behind this part of the HUD, and dims the text on road signs there.
void CoverNames(game::Rectangle& sign) {
  sign.object.Add<game::CoversNames>().sign = sign;
}

// Keeps a part from filling too much of a screen that is lower than the board. It sets the scale
// when it is enabled, so that the first frame is right, and then every frame, so that it follows
// changes of the screen. Another scale written to the same rectangle is replaced.
class SmallerOnTablets : public Component {
 protected:
  void OnEnabled() override { OnLateUpdate(); }
  void OnLateUpdate() override {
    // A screen with 80% of the board's height gives 0.8. A higher screen would give more than 1
    // and is held at 1, so parts never grow.
    const float high = world.System<Interface>().screenHeight;
    Get<Rectangle>()->scale = std::min(high / Interface::BoardHeight, 1.f);
  }
};

}  // namespace

// Makes `toward` the point that stays in place when the element shrinks. The pivot is a fraction
// of the box and may lie outside it. For the pause button it is (144 / 144, 234 / 144) = (1,
// 1.625), above the box, so the button also moves up. `box` must be the one with which the element
// was drawn.
void ShrinkOnTablets(game::Rectangle& element, const Box& box, Vector2 toward) {
  element.ChangePivot((toward - box.Low()) / box.Size());
  element.object.Add<SmallerOnTablets>();
}

namespace {

// Upper edge of the HUD's parts, just below the progress bar, units.
constexpr float ShelfTop = 2320;

/// Adds a group for parts of the HUD. On tablets, the group shrinks toward `side`: the left edge of
/// the screen (72), its middle (720) or its right edge (1368).
Rectangle& AddShelf(Rectangle& hud, const char* name, float side) {
  // The three shelves share this box and differ in their pivot. With `side` 72, 720 and 1368, its
  // x is 0.05, 0.5 and 0.95, and its y is 1, the upper edge.
  constexpr Box Place{0, 1160, 1440, 1160};
  auto& shelf = hud.Group(name, Place, Hold::Top);
  ShrinkOnTablets(shelf, Place, {side, ShelfTop});
  return shelf;
}

// Draws the way to the finish, the marks on it and the plate with the player's place. The way goes
// on `hud` across the full width, the plate and the text beside it on the left shelf. It stores
// the progress in `view`, where `DrawRiderBehind` reads it.
void DrawProgress(game::Rectangle& hud, game::Rectangle& left, game::GameHUD& view) {
  auto& way = hud.Put<Dashes>("Way", {72, 2396, 1296, 12}, Hold::Top);
  way.count = 27;
  way.gap = 12;
  way.fill = 0;
  way.color = White;
  way.empty = White.WithAlpha(0.25f);
  hud.Draw(Icon::Flag, {1316, 2386, 72, 72}, {}, Hold::Top);
  auto& rivals = hud.Group("Rivals", {72, 2318, 1296, 68}, Hold::Top);
  // The plate is 66 wide, so its middle is at 39 + 33 = 72, exactly where the way begins. Keep
  // this when the size changes.
  auto& yours = game::AddPlate(hud, "", {39, 2364, 66, 78}, PlateKind::You, Hold::Top);
  yours.Draw(Icon::Below, {58, 2390, 28, 28}, game::Ink);
  auto& place = game::AddPlate(left, "1", {72, 2029, 208, 242}, PlateKind::You, Hold::Top);

  auto& lead = left.Write(
      "", {296, 2040, 200, 76},
      {.size = 80, .outline = 8, .outlineColor = game::Outline, .align = Align::Left}, Hold::Top);

  auto& progress = hud.object.Add<game::LevelProgressPresenter>();
  progress.way = way;
  progress.playerMark = yours;
  progress.placePlate = place;
  progress.placeText = place.figure;
  progress.rivalsInProgressBar = rivals;
  auto& motion = place.Animate();
  // The plate starts too large after a gain and too small after a loss, then returns to its normal
  // size, so the two can be told apart without reading the number.
  motion.State("Gained").From(place, {.scale = 1.25f}, 0.25f);
  motion.State("Lost").From(place, {.scale = 0.8f}, 0.16f);
  progress.placeMotion = motion;
  view.progress = progress;
  auto& leader = hud.object.Add<game::RaceLeaderView>();
  leader.progress = progress;
  leader.text = lead;
}

// Draws the sign for a rider behind the player. There are two versions in the same spot, a red one
// for a near rider and a dark one for a far rider, and the presenter gets both. Both are centred
// on 720, so the sign does not jump sideways when they change. It needs `view.progress`.
void DrawRiderBehind(game::Rectangle& hud, game::Rectangle& middle, const game::GameHUD& view) {
  constexpr Box Board{608, 1772, 224, 88};
  auto& sign = middle.Group("Behind", Board, Hold::Top);
  // The sign starts invisible, so nothing flashes up before the presenter has a distance to show.
  sign.alpha = 0;
  DrawGround(sign, {Board.x - 90, Board.y - 70, Board.width + 180, Board.height + 140});
  auto& behind = hud.object.Add<game::RivalDistancePresentor>();
  behind.progress = view.progress;
  behind.sign = sign;
  behind.nearSign = game::Sign(sign, "", Board, PlateKind::Danger, Icon::Below);
  constexpr Box WiderBoard{596, 1772, 248, 88};  // place for a sign with three digits
  behind.farSign = game::Sign(sign, "", WiderBoard, PlateKind::Night, Icon::Below);
  auto& motion = sign.Animate();
  motion.State("Glow").When("Glow", true).To(sign, {.scale = 1.12f}, 0.5f, Ease::Pulse).Loop();
  behind.animator = motion;
}

// Draws two equal arcs with the number in their centre. The pale one is always full and serves as
// the track; the white one lies on it and starts empty for the speedometer to fill. One lambda
// draws both, so they cannot drift apart.
void DrawSpeed(game::Rectangle& hud, game::Rectangle& middle) {
  middle.Put<game::Glow>("SpeedGround", {400, 1860, 640, 500}, Hold::Top).color =
      game::Night.WithAlpha(0.25f);
  // Adds an arc. It is turned so that both its ends are at the same height.
  const auto ring = [&](const char* name, Color color, float fill) -> Ring& {
    auto& speed = game::AddRing(middle, name, {720, 2104}, 200, 176, color, Hold::Top);
    speed.pieces = 36;
    speed.gap = 9;
    // The ends are at 60 and 280 degrees of the circle, an arc of 220. The turn of 10 degrees
    // brings them to 70 and 290, which are equally far from 0 and 360. Change the three numbers
    // together.
    speed.from = 0.1667f;
    speed.to = 0.7778f;
    speed.turn = -10;
    speed.fill = fill;
    return speed;
  };
  CoverNames(ring("SpeedLeft", White.WithAlpha(0.25f), 1));
  auto& view = hud.object.Add<game::SpeedometerView>();
  view.filler = ring("Speed", White, 0);
  view.speedText =
      middle.Write("0", {540, 2019, 360, 170},
                   {.size = 212, .outline = 8, .outlineColor = game::Outline}, Hold::Top);
}

void DrawDebugCamera(game::Rectangle& hud, game::GameHUD& view) {
  // The component is on `hud` and not on the button, so it keeps working while the button's object
  // is switched off.
  auto& button = hud.object.Add<game::DebugCameraButton>();
  button.button = game::DarkButton(hud, "", {72, 130, 144, 144}, Icon::Film, 68);
  button.button->object.name = "DebugCamera";
  view.debugCameraButton = button;
}

/// Adds the shield and the counter of knocked out riders below the player's place, and the money
/// below the pause button.
void DrawGains(game::Rectangle& hud, game::Rectangle& left, game::Rectangle& right,
               game::GameHUD& view) {
  // The icon, the number and the words KNOCKED OUT belong to one group. Its counter can thus swell
  // as a whole, while the words stay hidden until the counter view switches them on.
  auto& skulls = left.Group("Skulls", {72, 1915, 150, 90}, Hold::Top);
  auto& counter = skulls.object.Add<game::SkullCounterView>();
  counter.icon = skulls.Draw(Icon::Skull, {72, 1922, 76, 76}, White);
  counter.sky = hud;
  counter.text =
      skulls.Write("0", {158, 1915, 80, 90}, {.size = 100, .outline = 4, .align = Align::Left});
  counter.meaning = skulls.Write("KNOCKED OUT", {76, 1860, 260, 52},
                                 {.size = 50, .outline = 4, .align = Align::Left}, Hold::Top);
  counter.meaning->object.SetActive(false);
  auto& won = skulls.Animate();
  won.State("Add").From(skulls, {.scale = 1.4f}, 0.25f);
  counter.animator = won;
  view.skullCounterViewer = counter;

  // Stands to the right of the skulls, whose group ends at 72 + 150 = 222, so 16 units stay free.
  DrawShield(left, view, {238, 1922, 76, 76});

  auto& money = right.Group("Coins", {1016, 1910, 352, 100}, Hold::Top);
  CoverNames(money);
  DrawGround(money, {960, 1830, 520, 260});
  auto purse = game::Purse(money, "0", {1016, 1910, 352, 100}, Hold::Bottom, true);
  purse.amount.letters.outline = 4;
  auto& count = purse.amount.object.Add<game::TextCountRenderer>();
  count.text = purse.amount;
  count.hasSound = false;  // silent, because the coins on the road have a sound
  auto& coins = money.object.Add<game::GameCoinsViewer>();
  coins.coinsText = count;
  auto& motion = money.Animate();
  // Moves the money by 500 while "Show" is false. Its left edge goes from 1016 to 1516, beyond the
  // board's width of 1440.
  motion.State("Hidden").When("Show", false).To(money, {.x = 500}, 0.25f);
  motion.State("Add").From(purse.coin, {.scale = 1.25f}, 0.16f);
  coins.animator = motion;
  view.gameCoinsViewer = coins;
}

}  // namespace

// The icon is switched off and not the group, because the group carries the view that must switch
// the icon on. The group and the icon share one box, so the shield shrinks from 1.6 around its own
// middle when it is taken.
void DrawShield(game::Rectangle& hud, game::GameHUD& view, Box place) {
  auto& shield = hud.Group("Shield", place, Hold::Top);
  auto& shieldView = shield.object.Add<game::ShieldViewer>();
  shieldView.icon = shield.Draw(Icon::Shield, place, White);
  shieldView.icon->object.SetActive(false);
  auto& taken = shield.Animate();
  taken.State("Show").From(shield, {.scale = 1.6f}, 0.25f);
  shieldView.animator = taken;
  view.shieldViewer = shieldView;
}

/// Adds the health bar below the speed, where players often look.
void DrawHealth(game::Rectangle& hud) {
  // Two bars lie in one box. The red one is below and the white one in front, so red shows where
  // the lower bar is filled further. With 13 dashes, if 10 are left in front and the lower bar is
  // still full, three are red. The caller passes the middle shelf, so the bar shrinks together
  // with the speed.
  constexpr Box Place{600, 1930, 240, 20};
  auto& all = hud.Group("Health", Place, Hold::Top);
  const auto dashes = [&](const char* name) -> Dashes& {
    auto& bar = all.Put<Dashes>(name, Place);
    bar.count = 13;
    bar.gap = 5;
    return bar;
  };
  auto& lost = dashes("Lost");
  lost.color = game::Danger;
  lost.fill = 0;
  lost.empty = White.WithAlpha(0.25f);
  auto& bar = dashes("Left");
  // The empty part of the front bar is transparent, otherwise it would hide the red dashes and the
  // pale track below it.
  bar.empty = White.WithAlpha(0);
  auto& slider = all.object.Add<game::BarSlider>();
  slider.colors = {White, game::GoodStart, game::Danger};
  slider.HP_fill = bar;
  slider.dmgHP_fill = lost;
  auto& view = all.object.Add<game::HealthBar>();
  view.bar = bar;
  view.lost = lost;
  view.slider = slider;
  auto& motion = all.Animate();
  motion.State("Hidden").When("Hidden", true).To(all, {.alpha = 0}, 0.4f);
  motion.State("Hurt").From(all, {.scale = 1.25f}, 0.16f);
  view.animator = motion;
}

// `DrawGameHud` repeats this box when it makes the button shrink on tablets, because the button is
// not in a shelf. Change both places together.
void DrawPause(game::Rectangle& hud, game::GameHUD& view) {
  auto& pause = game::DarkButton(hud, "", {1224, 2086, 144, 144}, Icon::Pause, 68, Hold::Top);
  pause.object.name = "Pause";
  pause.face->cut = 36;
  pause.face->fold = 0;
  pause.face->face = {game::Night2, Color::Hex(0x182244)};
  pause.reach = 24;
  pause.answersBack = true;
  auto& button = hud.object.Add<game::PauseButton>();
  button.button = pause;
  view.pauseButton = button;
}

// Draws the nitro tank at the right edge: a trough, two fills, a flame and the label FULL. It must
// run before `DrawTricks` and `DrawHints`, which read `view.nitroView`.
void DrawNitro(game::Rectangle& hud, game::GameHUD& view) {
  auto& all = hud.Group("Nitro", {1240, 870, 160, 700}, Hold::Share);
  CoverNames(all);
  auto& trough = all.Put<Slab>("Trough", {1296, 880, 72, 560});
  trough.cut = 22;
  trough.bevel = 9;
  trough.light = {Color::Hex(0x6274AC), Color::Hex(0x35457A), Color::Hex(0x0F1730)};
  trough.color = game::Night;
  const auto fill = [&](const char* name, Color color) -> Dashes& {
    // The fills are 13 units inside the trough on every side: 72 - 26 = 46 wide and 560 - 26 = 534
    // high. A new size of the trough needs a new size here.
    auto& dashes = trough.Put<Dashes>(name, {1309, 893, 46, 534});
    dashes.count = 10;
    dashes.isUpright = true;
    dashes.fill = 0;
    dashes.color = color;
    dashes.empty = {0, 0, 0, 0};
    return dashes;
  };
  auto& icon = all.Draw(Icon::Flame, {1282, 1454, 100, 100}, White);

  auto& nitro = hud.object.Add<game::NitroView>();
  nitro.all = all;
  // Added before the charge and so drawn below it. The empty dashes of the charge are transparent,
  // so this fill shows above the tip of the charge when it reaches further.
  nitro.coming = fill("Coming", game::Inactive);
  nitro.charge = fill("Charge", Accent);
  nitro.startMark = nitro.charge->Draw(Icon::Mark, {1256, 876, 34, 34}, White);
  nitro.fillTipMarker = game::Plain(*nitro.charge, "Tip", {1303, 889, 58, 8}, {White});
  nitro.fullLabel =
      all.Write("FULL", {1242, 800, 180, 70}, {.size = 72, .color = Accent, .outline = 6});
  nitro.icon = icon;
  // A tiny group in the middle of the flame, around {1332, 1504}. It marks the point at which
  // things that fly into the tank arrive.
  nitro.target = all.Group("Target", {1331, 1503, 2, 2});
  nitro.sky = hud;
  auto& motion = all.Animate();
  motion.State("Hidden").When("Hidden", true).To(all, {.x = 240}, 0.25f);
  motion.State("Add").From(trough, {.scale = 1.08f}, 0.16f);
  nitro.animator = motion;
  // The flame has its own animator, so it can pulse in a loop while the tank around it slides away
  // or swells.
  auto& flame = icon.Animate();
  flame.State("Used").When("Used", true).To(icon, {.scale = 1.2f}, 0.12f, Ease::Pulse).Loop();
  flame.State("Full").When("Full", true).To(icon, {.scale = 1.15f}, 0.6f, Ease::Pulse).Loop();
  nitro.iconAnimator = flame;
  view.nitroView = nitro;
}

namespace {

// --- tricks

/// Adds the token that shows how much nitro the player gets for a trick. It flies into the tank.
void DrawNitroReward(SceneObject& object) {
  // The token gets a sheet of its own, 76 by 84, the same size as the group "Tokens" in
  // `DrawTrick`. The function itself is handed to the trick's view, which can build a new token
  // each time it needs one.
  auto& token = Sheet(object, 76, 84);
  auto& plate = game::AddPlate(token, "", {0, 0, 76, 84});
  plate.figure->letters.size = 56;
  auto& flight = object.Add<game::NitroRewardFlyObject>();
  flight.token = token;
  flight.text = plate.figure;
  auto& motion = token.Animate();
  motion.State("Show").When("Show").From(plate, {.scale = 1.25f}, 0.16f);
  // Shrinking takes as long as the flight, so the token reaches half its size when it arrives.
  motion.State("End").To(plate, {.scale = 0.5f}, game::NitroRewardFlyObject::FlightTime);
  flight.animator = motion;
}

// `y` is the lower edge of the trick's line. The coin is 58 high in a line of 84, so 13 units
// above `y` puts it in the middle.
void DrawTrickMoney(Rectangle& trick, game::GameRewardViewer& view, float y) {
  auto& money = trick.Group("Money", {402, y, 194, 84});
  auto& coin = money.Draw(Icon::Coin, {402, y + 13, 58, 58});
  auto& amount = money.Write("", {466, y, 140, 84},
                             {.size = 78,
                              .color = game::Money,
                              .outline = 6,
                              .outlineColor = game::Outline,
                              .align = Align::Left});
  view.rewardCount = amount;
  auto& coins = money.Animate();
  coins.State("Show").From(money, {.scale = 1.25f}, 0.16f).From(coin, {.turn = 90}, 0.3f);
  coins.State("Hide").To(money, {.alpha = 0.6f}, 0.1f);
  view.coinsReward = coins;
}

/// Adds the line for one kind of trick, such as overtakes. It comes and goes at the left edge,
/// where it does not hide the road, and grows for a moment with each trick.
game::GameRewardViewer& DrawTrick(game::Rectangle& lines, const char* name, float y) {
  auto& trick = lines.Group(name, {56, y, 540, 84});
  CoverNames(trick);
  DrawGround(trick, {-60, y - 60, 780, 204});
  auto& streak =
      trick.Write("", {56, y, 92, 84},
                  {.size = 84, .color = Accent, .outline = 6, .outlineColor = game::Outline});
  trick.Write(name, {156, y + 12, 230, 72},
              {.size = 72, .outline = 6, .outlineColor = game::Outline, .align = Align::Left});
  auto& left = trick.Put<Dashes>("TimeLeft", {156, y + 4, 224, 9});
  left.count = 8;
  left.gap = 7;
  left.color = White;
  left.empty = White.WithAlpha(0.25f);
  auto& view = trick.object.Add<game::GameRewardViewer>();
  view.filler = left;
  view.streakCount = streak;
  DrawTrickMoney(trick, view, y);
  // Lies far to the right of the line's own box. It ends at 1216 + 76 = 1292, just before the tank
  // at 1296, so the tokens appear beside the tank and not beside the words.
  view.nitroRewardField = trick.Group("Tokens", {1216, y, 76, 84});
  view.nitroReward = DrawNitroReward;

  auto& motion = trick.Animate();
  // Both "Show" and "Add" create a token. The first trick brings the line in and later ones add to
  // its streak, so either way the trick gets its reward.
  motion.State("Show")
      .Call(view, &game::GameRewardViewer::CreateNitroReward)
      .From(trick, {.x = -400, .alpha = 0}, 0.18f);
  motion.State("Add")
      .Call(view, &game::GameRewardViewer::CreateNitroReward)
      .From(streak, {.scale = 1.25f}, 0.16f);
  motion.State("Signal").To(left, {.color = game::Danger}, 0.4f, Ease::Blink3);
  // Moved by 400, the line would still reach to 596 - 400 = 196, so it fades as well. It is
  // deactivated at 0.2 s, after both have ended.
  motion.State("Hide")
      .To(trick, {.x = -400, .alpha = 0}, 0.2f)
      .At(0.2f)
      .Call(view, &game::GameRewardViewer::Deactivate);
  view.animator = motion;
  return view;
}

void DrawTricks(game::Rectangle& hud, game::Rectangle& left, const game::GameHUD& view) {
  auto& tricks = hud.object.Add<game::GameRewardsViewer>();
  tricks.nitroView = view.nitroView;
  auto& lines = left.Group("Tricks", {56, 1428, 540, 288}, Hold::Top);
  tricks.lines = lines;
  tricks.overtakeViewer = DrawTrick(lines, "OVERTAKE", 1632);
  tricks.nearMissViewer = DrawTrick(lines, "NEAR MISS", 1530);
  tricks.touchDownViewer = DrawTrick(lines, "ROOF HOP", 1428);
}

// --- texts

void DrawLevelLabel(game::Rectangle& hud, game::RoadWords& signs) {
  auto& label = hud.Write("", {72, 1614, 1296, 150},
                          {.size = 150, .outline = 8, .outlineColor = game::Outline}, Hold::Top);
  label.object.name = "LevelLabel";
  CoverNames(label);
  auto& view = label.object.Add<game::StartGameLevelLabel>();
  view.text = label;
  view.signs = signs;
  auto& motion = label.Animate();
  // The label is invisible until it is shown. It then comes in from the right and leaves to the
  // left, so it passes the screen in one direction, and is deactivated when it is gone.
  motion.State("Waits").When("LevelLabel_Show", false).To(label, {.alpha = 0}, 0);
  motion.State("LevelLabel_Show").From(label, {.x = 900, .alpha = 0}, 0.25f);
  motion.State("LevelLabel_Hide")
      .To(label, {.x = -900, .alpha = 0}, 0.25f)
      .At(0.25f)
      .Call(view, &game::StartGameLevelLabel::Deactivate);
  view.animation = motion;
}

void DrawWatermark(game::Rectangle& hud, game::GameHUD& view) {
  auto& text = hud.Write("", {72, 40, 1296, 50}, {.size = 44, .color = White.WithAlpha(0.5f)});
  text.object.name = "Watermark";
  text.object.SetActive(false);
  // The component is on `hud`, because the text starts switched off and could not switch itself
  // on.
  auto& mark = hud.object.Add<game::Watermark>();
  mark.text = text;
  view.watermark = mark;
}

}  // namespace

namespace {

/// The hand and the text of a lesson. The text is in the sky, where it hides no cars.
struct Lesson {
  // The members are built in the order in which they are declared: `parts` needs `place`, and
  // `motion` needs `parts`. Do not reorder the fields below.
  Lesson(game::Rectangle& hud, std::string_view name)
      : place(hud.Group(name, game::WholeScreen, Hold::Fill)),
        parts(game::Teacher(place, 1770, Hold::Top)),
        motion(parts.all.Animate()) {
    CoverNames(parts.text);
    motion.State("Hidden").When("Shown", false).To(parts.all, {.alpha = 0}, 0);
  }
  // Adds the component that runs the lesson and gives it the text and the hand's animator. `Hint`
  // must have the fields `text` and `hand`. The lesson can go out of scope afterwards, since it
  // holds references to parts of the scene.
  template <class Hint>
  Hint& Teaches() {
    auto& hint = place.object.Add<Hint>();
    hint.text = parts.text;
    hint.hand = motion;
    return hint;
  }

  /// Shows a finger that presses the screen and stays there.
  void Press(const char* state) {
    // The hand shrinks to its normal size as if it came down, and the touch appears at 0.25 s,
    // just before it lands. The motion ends at 0.65 s, so the finger rests for almost a second in
    // each loop.
    motion.State(state)
        .From(parts.hand, {.scale = 1.25f}, 0.3f)
        .At(0.25f)
        .From(parts.touch, {.scale = 0.3f, .alpha = 0}, 0.4f)
        .Loop(1.6f);
  }
  // The hand goes to the right, waits, and then crosses to the left. The second way is twice as
  // long, 520 units, in the same 0.45 s. It ends at 1.35 s and rests until the loop restarts at
  // 1.8 s.
  void SwipeToBothSides(const char* state) {
    motion.State(state)
        .To(parts.hand, {.x = SwipeLength}, 0.45f, Ease::InOut)
        .At(0.9f)
        .To(parts.hand, {.x = -SwipeLength}, 0.45f, Ease::InOut)
        .Loop(1.8f);
  }
  /// Shows a finger that swipes in one direction, again and again.
  void Swipe(const char* state, float way) {
    // The sign of `way` gives the direction. For 260 the hand starts at -130 and ends at 260. It
    // fades before the loop ends, which hides its jump back to the start.
    motion.State(state)
        .To(parts.hand, {.x = -way / 2}, 0)
        .At(0.2f)
        .To(parts.hand, {.x = way}, 0.4f, Ease::InOut)
        .At(0.9f)
        .To(parts.hand, {.alpha = 0}, 0.15f)
        .Loop(1.2f);
  }
  // The second tap starts at 0.24 s, 0.1 s after the first has ended, so the two look like one
  // double tap. The rest of the 1.1 s is a pause that separates the pairs.
  void TapTwice(const char* state) {
    auto& taps = motion.State(state);
    for (const float at : {0.f, 0.24f})
      taps.At(at)
          .From(parts.hand, {.scale = 1.25f}, 0.14f)
          .From(parts.touch, {.scale = 0.3f, .alpha = 0}, 0.14f);
    taps.Loop(1.1f);
  }
  void Ends(const char* state) { motion.State(state).To(parts.all, {.alpha = 0}, 0.25f); }

  static constexpr float SwipeLength = 260;  // units
  game::Rectangle& place;
  game::TeacherParts parts;
  Animator& motion;
};

}  // namespace

// Builds four lessons on layers of their own, each with its own hand and text. `pass` and `blow`
// show the same swipes but are run by different components. The views stored here are read again
// in `DrawGameHud`, which shrinks their texts.
void DrawHints(game::Rectangle& hud, game::GameHUD& view) {
  Lesson ride(hud, "SwipeHint");
  ride.Press("Hold");
  ride.SwipeToBothSides("Swipe");
  ride.Ends("End");
  view.swipeHint = ride.Teaches<game::SwipeHint>();

  Lesson pass(hud, "TapHint");
  pass.Swipe("Left", -Lesson::SwipeLength);
  pass.Swipe("Right", Lesson::SwipeLength);
  pass.Ends("Hide");
  view.tapHint = pass.Teaches<game::TapHint>();

  Lesson nitro(hud, "NitroHint");
  nitro.TapTwice("Tap");
  nitro.Ends("Hide");
  auto& nitroHint = nitro.Teaches<game::NitroHint>();
  nitroHint.nitroView = view.nitroView;
  view.nitroHint = nitroHint;

  Lesson blow(hud, "BlowHint");
  blow.Swipe("Left", -Lesson::SwipeLength);
  blow.Swipe("Right", Lesson::SwipeLength);
  blow.Ends("Hide");
  view.blowHint = blow.Teaches<game::BlowHint>();
}

// Must be the first part on `hud`. The plate then lies behind the other parts, so it darkens the
// road but leaves the HUD readable.
void DrawDarkness(game::Rectangle& hud, game::GameHUD& view) {
  auto& plate = game::Plain(hud, "Darkness", game::WholeScreen, {game::Night}, Hold::Fill);
  auto& motion = plate.Animate();
  motion.State("Light").When("Dark", false).To(plate, {.alpha = 0}, 0);
  // Covers the road at once, holds for 0.08 s and clears within another 0.2 s, so a sudden change
  // of the picture is hidden for a moment.
  motion.State("Cut").To(plate, {.alpha = 1}, 0).At(0.08f).To(plate, {.alpha = 0}, 0.2f);
  view.darkness = motion;
}

void AnimateHud(game::Rectangle& hud, game::GameHUD& view) {
  // Runs in real time. Otherwise slow motion in a crash would slow this animation down.
  auto& motion = hud.Animate(engine::InRealTime);
  // Moves `hud` itself, so every part comes and goes with it. Leaving takes 0.12 s and is much
  // quicker than the 0.3 s of coming in.
  motion.State("Open").When("Shown", true).From(hud, {.y = 120, .alpha = 0}, 0.3f);
  motion.State("Away").When("Shown", false).To(hud, {.y = 120, .alpha = 0}, 0.12f);
  view.animator = motion;
}

void DrawGameHud(SceneObject& object) {
  auto& hud = Screen(object);
  auto& view = object.Add<game::GameHUD>();
  DrawDarkness(hud, view);
  auto& signs = object.Add<game::RoadWords>();
  auto& left = AddShelf(hud, "Left", 72);
  auto& middle = AddShelf(hud, "Middle", 720);
  auto& right = AddShelf(hud, "Right", 1368);
  DrawProgress(hud, left, view);
  DrawSpeed(hud, middle);
  DrawHealth(middle);
  DrawRiderBehind(hud, middle, view);
  DrawPause(hud, view);
  // The button has no shelf, so it gets the same point toward which the right shelf shrinks. On
  // tablets it thus stays in line with the money below it.
  ShrinkOnTablets(*view.pauseButton->button, {1224, 2086, 144, 144}, {1368, ShelfTop});
  DrawDebugCamera(hud, view);
  DrawGains(hud, left, right, view);
  DrawNitro(hud, view);
  DrawTricks(hud, left, view);
  DrawLevelLabel(middle, signs);
  DrawWatermark(hud, view);
  DrawHints(hud, view);
  // Runs after `DrawHints`, which creates these texts. They shrink toward the upper middle like
  // the middle shelf, while the hands of the lessons keep their size.
  for (const auto& words :
       {view.swipeHint->text, view.tapHint->text, view.nitroHint->text, view.blowHint->text})
    ShrinkOnTablets(*words, {72, 1770, 1296, 110}, {720, ShelfTop});
  AnimateHud(hud, view);
}

}  // namespace templates
