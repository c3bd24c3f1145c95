// Draws the menu's garage page.
#include "classic/scenes/scenes.h"

#include "classic/menu/garage_page.h"
#include "classic/menu/menu_bike.h"
#include "classic/menu/menu_pages.h"
#include "classic/menu/mode_button.h"
#include "classic/menu/spects_bar.h"
#include "classic/scenes/night.h"
#include "ui/button_actions.h"

namespace classic {

using engine::Align, engine::Arrangement;
using game::Icon, game::White;

namespace {

void DrawBike(Rectangle& page, GaragePage& view) {
  auto& picture = page.Draw(engine::Photo{}, {0, 1170, 1440, 1080});
  picture.object.name = "Bike";
  picture.touch = true;
  auto& bike = picture.object.Add<MenuBike>();
  bike.picture = picture;
  bike.glidesIn = true;
  view.bike = bike;
  // The return type must be written out: without it the lambda would return a copy of the button,
  // not the one on the page.
  const auto arrow = [&](const char* name, Sprite icon, float x) -> engine::Button& {
    auto& button = game::DarkButton(page, "", {x, 1000, 180, 170}, icon, 84);
    button.object.name = name;
    button.object.Add<game::PlaySoundButton>();
    return button;
  };
  view.previous = arrow("PREVIOUS", Icon::Left, 72);
  view.next = arrow("NEXT", Icon::Right, 1188);
  // The plates belong to the arrows, so the arrows must be stored first. Each plate covers its
  // arrow's upper right corner: PREVIOUS ends at x = 252 and y = 1170, and its plate spans 198 to
  // 264 and 1112 to 1190.
  view.newsBefore = game::AddPlate(*view.previous, "+", {198, 1112, 66, 78}, game::PlateKind::You);
  view.newsBehind = game::AddPlate(*view.next, "+", {1314, 1112, 66, 78}, game::PlateKind::You);
}

// Draws the card of one part. The price, the offer for a video and MAX all fill the same lower
// box, so they are alternatives, and the returned part has a handle to each.
GaragePage::Part DrawPart(Rectangle& page, const char* name, Sprite icon, float x) {
  const Box box{x, 668, 416, 326}, lower{x + 20, 688, 376, 116};
  auto& button = page.Put<engine::Button>(name, box);
  auto& card = game::Card(button, "Card", box);
  card.Draw(icon, {x + 26, 902, 68, 68}, White);
  card.Write(name, {x + 106, 890, 210, 92}, {.size = 70, .align = Align::Left});
  GaragePage::Part part{.button = button};
  part.level = card.Write("0", {x + 316, 886, 76, 100}, {.size = 112, .align = Align::Right});
  auto& next = card.Put<engine::Dashes>("Next", {x + 28, 836, 360, 28});
  next.color = game::Accent;
  next.empty = game::Night5;
  // Lies exactly over Next and has clear empty dashes, so that the preview shows through beyond
  // the filled ones. With 3 dashes filled here and 4 in the preview, the fourth appears in the
  // accent colour.
  auto& steps = card.Put<engine::Dashes>("Steps", {x + 28, 836, 360, 28});
  steps.color = White;
  steps.fill = 0;
  steps.empty = game::Night5.WithAlpha(0);
  auto& bar = steps.object.Add<SpectsBar>();
  bar.mainBar = steps;
  bar.preview = next;
  part.steps = bar;
  auto& well = game::Well(card, "Lower", lower);
  part.well = well;
  auto& line = well.Group("Price", lower);
  line.arrangement = {.way = Arrangement::Way::Row, .spacing = 16};
  line.Draw(Icon::Gem, {x + 60, 710, 72, 72});
  part.price = line.Write("0", {x + 150, 688, 200, 116}, {.size = 96});
  part.price->hugs = true;
  part.priceLine = line;
  auto& free = well.Group("ForVideo", lower);
  free.arrangement = {.way = Arrangement::Way::Row, .spacing = 16};
  free.Draw(Icon::Film, {x + 60, 710, 72, 72}, game::Accent);
  free.Write("FREE", {x + 150, 688, 200, 116}, {.size = 96, .color = game::Accent}).hugs = true;
  part.forVideo = free;
  auto& top = well.Write("MAX", lower, {.size = 96});
  top.color = game::Inactive;
  part.top = top;
  return part;
}

GaragePage::PaintView DrawPaint(Rectangle& page, float x) {
  const Box box{x, 1030, 180, 110};
  auto& button = page.Put<engine::Button>("Colour", box);
  button.object.Add<game::PlaySoundButton>();
  GaragePage::PaintView paint{.button = button};
  // The mark is drawn before the paint and is 10 units larger on each side, so it stays visible as
  // a rim. The paint's own colour isn't set here.
  auto& mark = button.Put<engine::Slab>("Mark", {x + 10, 1030, 160, 110});
  mark.cut = 30;
  mark.color = White;
  paint.mark = mark;
  auto& color = button.Put<engine::Slab>("Paint", {x + 20, 1040, 140, 90});
  color.cut = 24;
  paint.color = color;
  paint.lock = button.Draw(Icon::Lock, {x + 60, 1055, 60, 60}, White);
  return paint;
}

void DrawWaysOn(Rectangle& page, GaragePage& view) {
  constexpr Box PlayPlace{332, 400, 1036, 236};
  auto& home = game::DarkButton(page, "", {72, 400, 236, 236}, Icon::House, 120);
  home.object.name = "HOME";
  home.answersBack = true;
  home.object.Add<game::PlaySoundButton>();
  home.object.Add<PageButton>().page = MenuPage::Main;
  auto& play = game::MainButton(page, "PLAY", PlayPlace, {}, 190);
  play.object.Add<game::PlaySoundButton>();
  play.object.Add<ModeButton>().open = play;
  view.play = play;
  // Shares its place with PLAY, so the two are alternatives. The label is the price, so the object
  // is named by hand.
  auto& buy = game::MainButton(page, "0", PlayPlace, Icon::Gem, 170);
  buy.object.name = "BUY";
  buy.icon->color = {};
  view.buy = buy;
  view.cost = buy.label;
}

}  // namespace

// The sky comes first, so that it stays behind the bike. The GaragePage component must exist
// before DrawBike and DrawWaysOn, which store their handles in it.
void DrawGaragePage(Rectangle& page) {
  constexpr float Horizon = 1400;
  DrawNight(page, Horizon);
  Moonrise(page, {720, Horizon}, 600);
  auto& view = page.object.Add<GaragePage>();
  DrawBike(page, view);
  view.name = page.Write("", {72, 2300, 600, 140}, {.size = 160, .align = Align::Left}, Hold::Top);
  view.ridden =
      page.Write("", {72, 2216, 800, 80},
                 {.size = 56, .align = Align::Left, .font = engine::Font::Sentence}, Hold::Top);
  DrawPurse(page);
  // Makes the same number of paint buttons whatever the bike. Four fit between the arrows: the
  // fourth spans 950 to 1130, and NEXT starts at 1188. A fifth would overlap it.
  for (size_t i = 0; i < CarProps::MostPatterns; ++i)
    view.paints.push_back(DrawPaint(page, 290 + 220 * static_cast<float>(i)));
  // Cards are 416 wide and start 440 apart, which leaves gaps of 24. The last ends at 952 + 416 =
  // 1368, as far from the right edge as the first is from the left.
  view.parts = {DrawPart(page, "SPEED", Icon::Gauge, 72),
                DrawPart(page, "HANDLING", Icon::Tire, 512),
                DrawPart(page, "ARMOUR", Icon::Armor, 952)};
  DrawWaysOn(page, view);
}

}  // namespace classic
