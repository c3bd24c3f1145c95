/*
 * Builds an ad window, a question about the rating, a help page and a banner strip. Each function
 * puts a screen on the object it is given and draws into it. The three windows also add a view
 * class and store in its fields the texts and buttons that change or react. They share one
 * sequence: the Opening is made from the screen and the view, because it sets the view's `motion`,
 * then the background fades in, the sun rises and rows follow. Rows appear in the order of the Row
 * calls, 0.05 s apart.
 */
#include "templates/publisher_panels.h"

#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "menu/ad_panel.h"
#include "menu/rating_question.h"
#include "menu/support_page.h"
#include "templates/opening.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Icon;

namespace {
constexpr int AboveWindows = 150;
// Only the ad uses this order, which puts it above the other panels here as well.
constexpr int AboveCurtains = 250;

/// Adds the picture of the ad, in a sun with the time that is left around it.
void DrawPicture(Rectangle& poster, Opening& opening, game::AdPanel& panel) {
  // Boxes use the coordinates of the whole screen, 1440 wide, even inside a group. They are not
  // relative to the parent.
  auto& view = poster.Group("View", {0, 1000, 1440, 1240}, Hold::Share);
  auto sunrise = game::Sunrise(view, {720, 1300}, 470);
  // Needs the radius given to Sunrise, because the sun starts that far below its final place. The
  // icon is drawn in the sun and rises with it.
  opening.Sun(sunrise, 470);
  panel.picture = sunrise.sun.Draw(Icon::Gift, {520, 1330, 400, 400}, game::White);
  const auto ring = [&](const char* name, Color color) -> Ring& {
    return game::AddHalfRing(view, name, {720, 1300}, 590, 510, color);
  };
  // The faint ring is always full and shows the whole time span. It is drawn before the bright
  // one, which has the same size and lies over it. Both start at 510, 40 outside the sun's radius
  // of 470.
  ring("TimeGone", game::White.WithAlpha(0.2f)).fill = 1;
  panel.timeLeft = ring("TimeLeft", game::White);
}

}  // namespace

void AdPanel(SceneObject& object) {
  auto& root = Screen(object, AboveCurtains);
  auto& panel = object.Add<game::AdPanel>();
  Opening opening(root, panel);
  panel.posters = {{Icon::Gift, "PENNY PIER", "Every plank pays. Bring a fast bike."},
                   {Icon::House, "LANTERNMOUTH", "The lights are on. You're late."},
                   {Icon::Wrench, "SALTSTAIR GARAGE", "You bend it. We bend it back."},
                   {Icon::Helmet, "NINEGATE HELMETS", "Your head. Our hobby."}};

  auto& sky = root.Put<Slab>("Sky", game::WholeScreen, Hold::Fill);
  sky.touch = true;
  sky.cut = 0;
  sky.face = {game::Night, game::Night4};
  opening.FadeIn(sky);

  // Holds all parts except the sky. On closing, this group vanishes at once while the sky still
  // fades out with the root for 0.15 s.
  auto& poster = root.Group("Advertisement", game::WholeScreen, Hold::Fill);
  // When the ad closes, hides its texts at once, so that they never cover the game.
  root.Animate().State("Close").SwitchOff(poster);
  root.Animate().State("Open").From(poster, {.alpha = 0}, 0.2f, engine::Ease::In);

  auto& sign = game::Well(poster, "Sign", {72, 2280, 260, 104}, Hold::Top);
  sign.Write("ADVERT", {72, 2280, 260, 104}, {.size = 76}).color = game::Second;
  panel.secondsLeft =
      poster.Write("5", {1190, 2270, 178, 124}, {.size = 140, .align = Align::Right}, Hold::Top);

  DrawPicture(poster, opening, panel);
  panel.title = poster.Write("", {72, 980, 1296, 240}, {.size = 230}, Hold::Share);
  // The title starts at 0.35 s and the line below it at 0.40 s. Reward text and close button are
  // not rows and just fade in with the poster.
  opening.Row(*panel.title);
  panel.line =
      poster.Write("", {72, 850, 1296, 110}, {.size = 60, .font = Font::Sentence}, Hold::Share);
  panel.line->color = game::Second;
  opening.Row(*panel.line);

  panel.reward = poster.Write("Your reward comes at the end", {72, 400, 1296, 90},
                              {.size = 60, .font = Font::Sentence});
  auto& close = game::QuietButton(poster, "CLOSE", {420, 170, 600, 160}, Icon::Cross);
  // Differs from the label, so a search by name has to use "GiveUp".
  close.object.name = "GiveUp";
  close.answersBack = true;
  panel.giveUp = close;
}

void RatingQuestion(SceneObject& object) {
  auto& window = Screen(object, AboveWindows);
  auto& question = object.Add<game::RatingQuestion>();
  Opening opening(window, question);
  opening.FadeIn(game::Dusk(window, 0.9f));

  auto sunrise = game::Sunrise(window, {720, 1330}, 330);
  sunrise.sun.Draw(Icon::Crown, {590, 1360, 260, 260}, game::White);
  opening.Sun(sunrise, 330);
  opening.Row(window.Write("HOW'S THE RIDE?", {72, 1100, 1296, 200}, {.size = 190}));
  auto& stars = window.Group("Stars", {72, 800, 1296, 240});
  question.lit = game::Accent;
  for (int i = 0; i < 5; ++i) {
    // Stars are 224 wide with gaps of 24. The last starts at 112 + 248 * 4 = 1104 and ends at
    // 1328, which leaves 112 free on both sides of the screen.
    const float x = 112 + 248 * static_cast<float>(i);
    auto& star = stars.Put<Button>("Star" + std::to_string(i + 1), {x, 808, 224, 224});
    star.object.Add<game::PlaySoundButton>();
    question.stars.push_back(star);
    // `lights` and `stars` grow together, so the same index means the same star. Each light starts
    // dark; `lit` holds the other colour.
    question.lights.push_back(star.Draw(Icon::Star, {x + 22, 830, 180, 180}, game::Night5));
  }
  // Moves the whole group, so the five stars appear together as a single row.
  opening.Row(stars);
  auto& notNow = game::QuietButton(window, "NOT NOW", {420, 480, 600, 160});
  notNow.answersBack = true;
  notNow.object.Add<game::PlaySoundButton>();
  question.closeButton = notNow;
  opening.Row(notNow);
}

void SupportPage(SceneObject& object) {
  auto& window = Screen(object, AboveWindows);
  auto& page = object.Add<game::SupportPage>();
  Opening opening(window, page);
  opening.FadeIn(game::Dusk(window, 0.9f));

  auto& board = game::AddPage(window, "Page", 2240);
  auto sunrise = game::Sunrise(board, {720, 1960}, 250);
  sunrise.sun.Draw(Icon::Helmet, {635, 1985, 170, 170}, game::White);
  opening.Sun(sunrise, 250);
  opening.Row(board.Write("HOW TO RIDE", {72, 1740, 1296, 190}, {.size = 190}));
  struct Lesson {
    Sprite icon;
    const char *title, *words;
  };
  // Bottom edge of the first lesson. Each row is 190 high and the next is 206 lower, so the fifth
  // is at 1500 - 206 * 4 = 676, just above the button, which ends at 636. A sixth would overlap
  // the button.
  float y = 1500;
  for (const auto& [icon, what, how] :
       {Lesson{Icon::Hand, "HOLD TO ACCELERATE", "a finger anywhere, or the space bar"},
        Lesson{Icon::Right, "SWIPE TO CHANGE LANE", "or press the left and right arrows"},
        Lesson{Icon::Bolt, "DOUBLE TAP: NITRO", "or space twice, once the bar passes the mark"},
        Lesson{Icon::Skull, "SWIPE TO HIT A RIVAL", "when you ride side by side"},
        Lesson{Icon::Gauge, "GREEN AT GO: FAST START", "hold to rev up, let go to rev down"}}) {
    auto& row = game::Glass(board, what, {72, y, 1296, 190});
    row.Draw(icon, {122, y + 45, 100, 100}, game::White);
    row.Write(what, {280, y + 84, 1050, 90}, {.size = 88, .align = Align::Left});
    row.Write(how, {280, y + 22, 1050, 60},
              {.size = 50, .align = Align::Left, .font = Font::Sentence})
        .color = game::Second;
    opening.Row(row);
    y -= 206;
  }
  auto& done = game::MainButton(board, "GOT IT", {72, 400, 1296, 236}, Icon::Check);
  done.answersBack = true;
  done.object.Add<game::PlaySoundButton>();
  page.closeButton = done;
  // Seventh row, after the headline and five lessons, so it starts at 0.35 + 6 * 0.05 = 0.65 s and
  // is in place at 0.89 s.
  opening.Row(done);
  // Starts empty; the page gets the text to fill in.
  page.version = board.Write("", {72, 230, 1296, 70}, {.size = 52, .font = Font::Sentence});
  page.version->color = game::Inactive;
}

/// Adds the ad at the bottom edge of the screen. Also adds a dark background across the whole width
/// if DrawBannerBack is true in the balance data.
void Banner(SceneObject& object) {
  // Centred: 360 is left free on both sides of 720, and 4 above and below within the 120 of the
  // background.
  constexpr Box Strip{360, 4, 720, 112};
  auto& root = Screen(object, AboveWindows);
  const auto& rules = object.world.Services()->Get<game::StaticDataService>().Balance().Ads;
  // Read once, while the banner is built. The background comes first so that the strip lies over
  // it.
  if (rules.DrawBannerBack) game::Plain(root, "BannerBack", {0, 0, 1440, 120}, {game::Night});
  auto& banner = game::Plain(root, "Banner", Strip, {game::Night4, game::Night5});
  banner.Draw(Icon::Gift, {380, 20, 80, 80}, game::White);
  banner.Write("PENNY PIER", {480, 4, 580, 112}, {.size = 92, .align = Align::Left});
}

}  // namespace templates
