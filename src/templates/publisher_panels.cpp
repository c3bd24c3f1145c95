#include "templates/publisher_panels.h"

#include "ads_analytics/ad_panel.h"
#include "ads_analytics/rating_question.h"
#include "ads_analytics/support_page.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Icon;

namespace {
constexpr int AboveWindows = 150;
constexpr int AboveCurtains = 250;
}  // namespace

void AdPanel(SceneObject& object) {
  auto& root = Screen(object, AboveCurtains);
  auto& panel = object.Add<game::AdPanel>();
  panel.posters = {{Icon::Gift, "PENNY PIER", "Every plank pays. Bring a fast bike."},
                   {Icon::House, "LANTERNMOUTH", "The lights are on, and you are late."},
                   {Icon::Wrench, "SALTSTAIR GARAGE", "We bend it back, whatever it was."},
                   {Icon::Helmet, "NINEGATE HELMETS", "Your head. Our hobby."}};

  auto& poster = root.Group("Advertisement", game::WholeScreen, Hold::Fill);
  poster.touch = true;
  panel.screen = poster.object;
  auto& sky = poster.Put<Slab>("Sky", game::WholeScreen, Hold::Fill);
  sky.cut = 0;
  sky.face = {game::Night, game::Night4};

  auto& sign = game::Well(poster, "Sign", {72, 2280, 260, 104}, Hold::Top);
  sign.Write("ADVERT", {72, 2280, 260, 104}, {.size = 76}).color = game::Second;
  panel.secondsLeft =
      poster.Write("5", {1190, 2270, 178, 124}, {.size = 140, .align = Align::Right}, Hold::Top);

  auto& view = poster.Group("View", {0, 1000, 1440, 1240}, Hold::Share);
  auto [sun, line] = game::Sunrise(view, {720, 1300}, 470);
  auto& picture = sun.Draw(Icon::Gift, {520, 1330, 400, 400}, game::White);
  panel.picture = picture;
  const auto ring = [&](const char* name, Color color) -> Ring& {
    auto& time = game::AddRing(view, name, {720, 1300}, 590, 510, color);
    time.start = 90;
    time.whole = 0.5f;
    return time;
  };
  ring("TimeGone", game::White.WithAlpha(0.2f)).fill = 1;
  panel.timeLeft = ring("TimeLeft", game::White);

  auto& title = poster.Write("", {72, 980, 1296, 240}, {.size = 230}, Hold::Share);
  panel.title = title;
  auto& words =
      poster.Write("", {72, 850, 1296, 110}, {.size = 60, .font = Font::Sentence}, Hold::Share);
  words.color = game::Second;
  panel.line = words;

  panel.reward = poster.Write("Your reward comes at the end", {72, 400, 1296, 90},
                              {.size = 60, .font = Font::Sentence});
  auto& close = game::QuietButton(poster, "CLOSE", {420, 170, 600, 160}, Icon::Cross);
  close.object.name = "GiveUp";
  close.answersBack = true;
  panel.giveUp = close;

  auto& motion = root.Animate();
  motion.realTime = true;
  motion.State("Open")
      .From(line, {.scale = 0}, 0.2f)
      .At(0.2f)
      .From(sun, {.y = -470}, 0.35f)
      .At(0.3f)
      .From(title, game::Below, 0.24f)
      .At(0.35f)
      .From(words, game::Below, 0.24f);
  panel.motion = motion;
}

void RatingQuestion(SceneObject& object) {
  auto& root = Screen(object, AboveWindows);
  auto& question = object.Add<game::RatingQuestion>();
  auto& window = root.Group("Rating", game::WholeScreen, Hold::Fill);
  question.screen = window.object;
  game::Dusk(window, 0.9f);

  auto [sun, line] = game::Sunrise(window, {720, 1330}, 330);
  sun.Draw(Icon::Crown, {590, 1360, 260, 260}, game::White);
  auto& title = window.Write("HOW IS THE RIDE?", {72, 1100, 1296, 200}, {.size = 190});
  auto& stars = window.Group("Stars", {72, 800, 1296, 240});
  question.lit = game::Accent;
  question.unlit = game::Night5;
  for (int i = 0; i < 5; ++i) {
    const float x = 112 + 248 * static_cast<float>(i);
    auto& star = stars.Put<Button>("Star" + std::to_string(i + 1), {x, 808, 224, 224});
    star.object.Add<game::PlaySoundButton>();
    question.stars.push_back(star);
    question.lights.push_back(star.Draw(Icon::Star, {x + 22, 830, 180, 180}, game::Night5));
  }
  question.notNow = game::QuietButton(window, "NOT NOW", {420, 480, 600, 160});
  question.notNow->answersBack = true;
  question.notNow->object.Add<game::PlaySoundButton>();

  auto& motion = root.Animate();
  motion.realTime = true;
  motion.State("Open")
      .From(line, {.scale = 0}, 0.2f)
      .At(0.2f)
      .From(sun, {.y = -330}, 0.35f)
      .At(0.25f)
      .From(title, game::Below, 0.24f)
      .At(0.3f)
      .From(stars, game::Below, 0.24f);
  motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  question.motion = motion;
}

void SupportPage(SceneObject& object) {
  auto& root = Screen(object, AboveWindows);
  auto& page = object.Add<game::SupportPage>();
  auto& window = root.Group("Support", game::WholeScreen, Hold::Fill);
  page.screen = window.object;
  game::Dusk(window, 0.9f);

  auto& board = game::AddPage(window, "Page", 2240);
  auto [sun, line] = game::Sunrise(board, {720, 1960}, 250);
  sun.Draw(Icon::Helmet, {635, 1985, 170, 170}, game::White);
  auto& title = board.Write("HOW TO RIDE", {72, 1740, 1296, 190}, {.size = 190});
  auto& rows = board.Group("Rows", {72, 820, 1296, 900});
  struct Lesson {
    Sprite icon;
    const char *title, *words;
  };
  float y = 1440;
  for (const auto& [icon, what, how] :
       {Lesson{Icon::Gauge, "HOLD: FULL THROTTLE", "a finger anywhere, or the space bar"},
        Lesson{Icon::Right, "DRAG: CHANGE LANE", "or press the left and right arrows"},
        Lesson{Icon::Bolt, "TAP TWICE: NITRO", "once the bar has reached its mark"}}) {
    auto& row = game::Glass(rows, what, {72, y, 1296, 260});
    row.Draw(icon, {122, y + 70, 120, 120}, game::White);
    row.Write(what, {300, y + 118, 1030, 100}, {.size = 100, .align = Align::Left});
    row.Write(how, {300, y + 42, 1030, 70},
              {.size = 54, .align = Align::Left, .font = Font::Sentence})
        .color = game::Second;
    y -= 284;
  }
  page.done = game::MainButton(board, "GOT IT", {72, 400, 1296, 236}, Icon::Check);
  page.done->answersBack = true;
  page.done->object.Add<game::PlaySoundButton>();
  auto& version = board.Write("", {72, 230, 1296, 70}, {.size = 52, .font = Font::Sentence});
  version.color = game::Inactive;
  page.version = version;

  auto& motion = root.Animate();
  motion.realTime = true;
  motion.State("Open")
      .From(line, {.scale = 0}, 0.2f)
      .At(0.2f)
      .From(sun, {.y = -250}, 0.35f)
      .At(0.25f)
      .From(title, game::Below, 0.24f)
      .At(0.3f)
      .From(rows, game::Below, 0.24f);
  motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  page.motion = motion;
}

}  // namespace templates
