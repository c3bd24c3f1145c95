#include "templates/drag_race_hud.h"

#include "duel/drag_race_hint.h"
#include "duel/tachometer_view.h"
#include "hud/race_signs.h"
#include "templates/game_hud.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Accent, game::Icon, game::White;

namespace {
constexpr Vector2 DialMiddle{720, 1752};
constexpr const char* GoClip = "sounds/Go.ogg";

Ring& DrawHalfRing(game::Rectangle& dial, const char* name, float outer, float inner, Color color) {
  auto& ring = game::AddHalfRing(dial, name, DialMiddle, outer, inner, color);
  ring.gap = 8;
  return ring;
}

Ring& DrawCells(game::Rectangle& dial, const char* name, Color color) {
  auto& ring = DrawHalfRing(dial, name, 640, 520, color);
  ring.edge = 10;
  ring.edgeColor = Lerp(color, {1, 1, 1}, 0.3f);
  return ring;
}

/// Adds the hand and the text that teach the player the first duel.
void DrawHint(game::Rectangle& hud, game::DragRace& duel) {
  auto& place = hud.Group("DragRaceHint", game::WholeScreen, Hold::Fill);
  // The text is below the hand, because there are bikes above the hand.
  auto [all, hand, touch, text] = game::Teacher(place, 330, Hold::Bottom);
  auto& hint = place.object.Add<game::DragRaceHint>();
  hint.duel = duel;
  hint.text = text;
  auto& motion = all.Animate();
  motion.State("Hidden").When("Shown", false).To(all, {.alpha = 0}, 0);
  motion.State("Hold")
      .When("Shown", true)
      .From(hand, {.scale = 1.25f}, 0.3f)
      .At(0.25f)
      .From(touch, {.scale = 0.3f, .alpha = 0}, 0.4f)
      .Loop(1.6f);
  motion.State("Done").When("Done", true).To(all, {.alpha = 0}, 0.25f);
  hint.animator = motion;
}

/// Adds half a sun and the rings around it. The outer ring shows the zones for a good start, the
/// inner ring shows the revs.
void DrawCircles(game::Rectangle& dial, game::TachometerView& view) {
  DrawHalfRing(dial, "Ground", 648, 498, game::Night).gap = -1;
  dial.Put<game::Sun>("Sun", {DialMiddle.x - 504, DialMiddle.y, 1008, 504});
  DrawCells(dial, "Cells", game::Night4);
  view.goodZone = DrawCells(dial, "Good", game::GoodStart);
  view.excellentZone = DrawCells(dial, "Excellent", Accent);
  view.goodZone->fill = view.excellentZone->fill = 0;
  auto& zones = view.excellentZone->Animate();
  zones.State("Get").From(*view.excellentZone, {.scale = 1.07f}, 0.2f);
  view.zones = zones;
  DrawHalfRing(dial, "RevsLeft", 496, 468, White.WithAlpha(0.15f));
  view.revs = DrawHalfRing(dial, "Revs", 496, 468, game::Danger);
}

void DrawNeedle(game::Rectangle& dial, game::TachometerView& view) {
  auto& needle = dial.Group("Needle", {DialMiddle.x - 674, DialMiddle.y - 674, 1348, 1348});
  view.arrowGlow =
      needle.Draw(Icon::Needle, {DialMiddle.x - 105, DialMiddle.y + 420, 210, 270}, Accent);
  view.arrowGlow->glow = 1;
  view.arrowGlow->alpha = 0;
  needle.Draw(Icon::Needle, {DialMiddle.x - 75, DialMiddle.y + 436, 150, 238});
  view.needle = needle;
}

void DrawCountdown(game::Rectangle& dial, game::TachometerView& view) {
  auto& countdown = dial.Write("3", {420, 1792, 600, 336}, {.size = 470, .outline = 8});
  countdown.object.name = "Countdown";
  view.countdown = countdown;
  auto& figures = countdown.Animate(engine::InRealTime);
  figures.State("Fall").From(countdown, {.scale = 1.6f, .alpha = 0}, 0.15f);
  view.figures = figures;
}

/// Adds the tachometer's dial and a line across the screen, the horizon. When the duel is over, the
/// dial sinks behind this line.
void DrawDial(game::Rectangle& hud, game::TachometerView& view) {
  auto& all = hud.Group("Tachometer", {0, 1100, 1440, 1460}, Hold::Top);
  // The visible part of the dial. It starts a little below the horizon, because the needle lies on
  // the horizon while the engine idles.
  constexpr Box AboveHorizon{0, DialMiddle.y - 36, 1440, 2560 - DialMiddle.y + 36};
  auto& sky = all.Group("Sky", AboveHorizon);
  sky.horizon = true;
  auto& dial = sky.Group("Dial", AboveHorizon);
  auto& line = all.Put<game::Horizon>("Horizon", {0, DialMiddle.y - 50, 1440, 100});
  auto& revs = game::Well(all, "RevsFigure", {588, 1634, 264, 104});
  view.rpmText = revs.Write("1000", {588, 1634, 264, 104}, {.size = 100});
  DrawCircles(dial, view);
  DrawNeedle(dial, view);
  DrawCountdown(dial, view);

  auto& set = all.Animate();
  // Moves the dial in real time, like the result that follows. Otherwise slow motion would make the
  // dial and the result overlap.
  set.realTime = true;
  set.State("Show")
      .From(line, {.scale = 0}, 0.2f)
      .From(revs, {.alpha = 0}, 0.4f)
      .At(0.1f)
      .From(dial, {.y = -690}, 0.35f);
  set.State("Hide")
      .To(revs, {.alpha = 0}, 0.1f)  // makes room for the result
      .At(0.1f)                      // early, so that the dial is gone when the camera comes close
      .To(dial, {.y = -690}, 0.2f, Ease::In)
      .At(0.25f)
      .To(line, {.scale = 0}, 0.2f);
  view.dial = set;
}

/// Adds the result of the start, between two dashed lines. The text below says how much power the
/// player has won, or why the start was slow.
void DrawResult(game::Rectangle& hud, game::TachometerView& view) {
  // The HUD appears only after the result. So the result can stand in its place, above the riders.
  constexpr Box Board{290, 2060, 860, 142};
  auto& banner = hud.Group("Result", Board, Hold::Top);
  ShrinkOnTablets(banner, Board, {720, 2320});
  for (const float y : {Board.y, Board.y + 128}) {
    auto& dashes = banner.Put<Dashes>("Dashes", {Board.x, y, Board.width, 14});
    dashes.count = 20;
    view.coloringImages.push_back(dashes);
  }
  view.result = banner.Write("", {Board.x, Board.y + 5, Board.width, 132},
                             {.size = 132, .outline = 8, .outlineColor = game::Outline});
  constexpr float LineHeight = 70;
  auto& ground = banner.Put<Slab>("Ground", {310, Board.y - LineHeight - 24, 820, LineHeight + 12});
  ground.cut = 26;
  ground.color = game::Night.WithAlpha(0.6f);
  view.reason = banner.Write("", {310, Board.y - LineHeight - 18, 820, LineHeight},
                             {.size = 56, .font = Font::Sentence});
  view.resultBanner = banner;
  auto& show = banner.Animate();
  show.State("Show")
      .At(0.3f)  // after the dial, so that players can read GO
      .From(banner, {.scale = 1.25f, .alpha = 0}, 0.16f)
      .At(1.7f)  // gives players time to read the result
      .To(banner, {.alpha = 0}, 0.2f)
      .At(1.9f)
      .Call(view, &game::TachometerView::End);
  view.banner = show;
}

}  // namespace

void DrawDragRaceHud(SceneObject& object) {
  auto& hud = Screen(object);
  auto& duel = object.Add<game::DragRace>();
  duel.playerEngine = object.Add<game::DragRacePlayerEngine>();
  duel.rivalEngine = object.Add<game::DragRaceRivalEngine>();
  auto& view = object.Add<game::TachometerView>();
  view.duel = duel;
  DrawDial(hud, view);
  DrawResult(hud, view);
  DrawHint(hud, duel);

  view.sound = object.Add<AudioSource>();
  view.countdownClip = "sounds/Countdown.ogg";
  view.goClip = GoClip;
}

void DrawStartSignal(SceneObject& object) {
  auto& hud = Screen(object);
  auto& view = object.Add<game::StartSignal>();
  constexpr Box Place{270, 1792, 900, 336};
  auto& go = hud.Write("go_caps", Place, {.size = 470, .color = Accent, .outline = 8}, Hold::Top);
  ShrinkOnTablets(go, Place, {720, 2320});
  view.sound = object.Add<AudioSource>();
  view.clip = GoClip;
  auto& motion = go.Animate();
  motion.State("Show")
      .From(go, {.scale = 1.6f, .alpha = 0}, 0.15f)
      .At(1)
      .To(go, {.y = 132, .alpha = 0}, 0.2f)
      .At(1.2f)
      .Call(view, &game::StartSignal::End);
  view.animator = motion;
}

}  // namespace templates
