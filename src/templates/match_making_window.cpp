/*
 * Builds the screen for the search for an opponent: two racer cards, a darkened half on the
 * rival's side, a line for other rivals and a button back to the lobby. DrawCard makes either card
 * and hands back the parts that the window animates or passes on. MatchMakingWindow adds its view
 * component first, then stores the card viewers, the text and the Animator in it. One value from
 * RHDFlipper decides the sides of the cards, the dark half and the line together.
 */
#include "templates/match_making_window.h"

#include "lobby/rival_stand.h"
#include "menu/state_buttons.h"
#include "road/rhd_flipper.h"
#include "social/match_making_window.h"
#include "social/racer_card.h"
#include "templates/opening.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

namespace {

/// Darkens the half of the screen where the rival stands.
class SideNight : public Rectangle {
 protected:
  void Paint(Brush& brush) const override {
    const Box box = LocalBox();
    // Fractions of the rectangle's local height, which the turn lays across the screen. At a width
    // of 1440 they are about 0.31 and 0.72, so the shade grows over the 600 units in the middle.
    constexpr float From = 440.f / Interface::ScreenWidth, To = 1040.f / Interface::ScreenWidth;
    const Color dark = game::Night.WithAlpha(0.8f);
    // Night with zero alpha rather than another clear colour, so that only the opacity changes
    // along the blend, not the hue.
    const Color none = game::Night.WithAlpha(0);
    // This rectangle is turned by 90 degrees. So its tones, which run from bottom to top, get
    // darker from the player toward the rival.
    brush.Rect(box, Tones{{0, none}, {From, none}, {To, dark}, {1, dark}});
  }
};

struct CardParts {
  Rectangle& all;
  Slab& edge;
  Rectangle& cups;
  game::RacerInfoViewer& view;
};

// Only `x` and the colour of the lit edge differ between the cards. All positions are in window
// units and not relative to the card, so each one adds `x` or `Y` itself.
CardParts DrawCard(Rectangle& page, const char* name, float x, Color light) {
  constexpr float Y = 250, Width = 636, Height = 760, Cut = 40;
  const Box box{x, Y, Width, Height};
  auto& all = page.Group(name, box);
  auto& card = game::Card(all, "Card", box);
  card.cut = Cut;
  const auto edge = [&](const char* part, Color color) -> Slab& {
    auto& line = all.Put<Slab>(part, box);
    line.cut = Cut;
    line.bevel = 8;
    line.color = {0, 0, 0, 0};
    line.light = {color, color, color};
    return line;
  };
  // Both edges share one box. When an animation hides the lit one, the dark one still outlines the
  // card.
  edge("DarkEdge", game::Night5);
  auto& lit = edge("Edge", light);

  auto& view = all.object.Add<game::RacerInfoViewer>();
  const Box place{x + 40, Y + 346, 556, 374};
  auto& flag = all.Put<game::FlagImage>("Flag", place);
  view.flagImage = flag;
  auto& fold = flag.Put<Slab>("Fold", place);
  fold.cut = game::FlagImage::Cut;
  fold.color = {0, 0, 0, 0};
  fold.fold = 0.1f;
  auto& words = all.Group("Words", {x, Y + 35, Width, 277});
  view.words = words;
  auto& title = words.Put<game::BlurredText>("Name", {x + 30, Y + 252 - 60, Width - 60, 120});
  // Tags are off because a racer's name is free text and must appear as written.
  title.letters = {.size = 84, .font = Font::Sentence, .hasTags = false};
  title.color = White;
  view.racerName = title;
  // The crown and the count share the middle line Y + 110: 58 + 104 / 2 and 35 + 150 / 2 both give
  // 110.
  auto& cups = words.Group("Trophies", {x, Y + 110 - 75, Width, 150});
  cups.arrangement = {.way = Arrangement::Way::Row, .spacing = 26};
  cups.Draw(Icon::Crown, {x + 200, Y + 58, 104, 104}, White);
  auto& count = cups.Write("", {x + 330, Y + 35, 200, 150}, {.size = 150});
  count.hugs = true;
  view.cupsCount = count;
  return {all, lit, cups, view};
}

}  // namespace

void MatchMakingWindow(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::MatchMakingWindow>();
  object.Add<game::RivalStand>();
  Opening opening(window, view);
  auto& scene = window.Group("Scene", game::WholeScreen, Hold::Fill);
  scene.touch = true;
  auto& below = game::Plain(window, "Below", {0, 0, 1440, 1060},
                            {game::Night.WithAlpha(0.9f), game::Night.WithAlpha(0)});
  opening.FadeIn(below);

  constexpr float HighestScreen = 3600;  // more than the height of any screen, units
  // The box is laid out before its turn. Its centre is (720, 1800), so after a quarter turn it
  // covers x from 0 to 1440 and y from 0 to 3600.
  auto& night = window.Put<SideNight>(
      "Night", {720 - HighestScreen / 2, HighestScreen / 2 - 720, HighestScreen, 1440});

  // Puts each card below its rider. If the road is mirrored, the player stands on the right.
  const float hand = object.world.Services()->Get<game::RHDFlipper>().Hand();
  // The sign of `hand` picks the direction of the turn, so the dark end falls on the rival's side.
  // It must agree with the choice of `place` and `other` below.
  night.turn = -90 * hand;
  constexpr float Left = 72, Right = 732;
  const float place = hand > 0 ? Left : Right, other = hand > 0 ? Right : Left;
  auto& page = window.Group("Cards", game::WholeScreen);
  const CardParts own = DrawCard(page, "You", place, game::Accent);
  const CardParts rival = DrawCard(page, "Rival", other, White);
  view.playerInfo = own.view;
  view.rivalInfo = rival.view;
  auto& others = page.Write("", {other, 140, 636, 90},
                            {.size = 72, .outline = 4, .font = Font::Sentence, .hasTags = false});
  others.object.name = "Others";
  view.otherRivals = others;

  // This button cancels the search. It works until there is an opponent.
  auto& back = game::QuietButton(page, "LOBBY", {402, 90, 636, 140});
  back.answersBack = true;
  back.object.Add<game::PlaySoundButton>();
  back.object.Add<game::ChangeGameStateButton>().stateType =
      game::ChangeGameStateButton::StateType::CleanUpLevelAndOpenGarage;

  auto& motion = page.Animate(engine::InRealTime);
  // The rival's lit edge and trophies change in zero seconds, so they are already dimmed while the
  // cards rise.
  motion.State("Show")
      .From(own.all, game::Below, 0.24f)
      .From(rival.all, game::Below, 0.24f)
      .From(night, {.alpha = 0}, 0.25f)
      .To(rival.edge, {.alpha = 0}, 0)
      .To(rival.cups, {.alpha = 0.5f}, 0);
  // Switching the button off here ends the chance to cancel. The shade lifts from the rival, whose
  // card shrinks from 1.06 to its usual size.
  motion.State("Done")
      .SwitchOff(back)
      .To(night, {.alpha = 0}, 0.25f)
      .From(rival.all, {.scale = 1.06f}, 0.25f);
  // Repeats the switched-off button and the clear shade of "Done", so that this state holds them
  // by itself while the cards and the line move up by 60 and fade.
  motion.State("End")
      .SwitchOff(back)
      .To(night, {.alpha = 0}, 0)
      .To(own.all, {.y = -60, .alpha = 0}, 0.25f)
      .To(rival.all, {.y = -60, .alpha = 0}, 0.25f)
      .To(others, {.y = -60, .alpha = 0}, 0.25f);
  view.animator = motion;
}

}  // namespace templates
