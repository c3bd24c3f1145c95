// Draws the menu's map pages for the campaign and the Cyber mode.
#include "classic/scenes/scenes.h"

#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/level_book.h"
#include "classic/map/cyber_page.h"
#include "classic/map/map_page.h"
#include "classic/menu/menu_pages.h"
#include "classic/purse/game_money.h"
#include "classic/scenes/night.h"
#include "ui/button_actions.h"

namespace classic {

using game::Icon, game::White;

namespace {

// Refers to the parts of one plate, which belong to the button and not to this struct. DrawZone
// and DrawMaps copy them into different views, and so both kinds of map share one look.
struct ZoneParts {
  Rectangle& edge;
  engine::Text& name;
  engine::Dashes& progress;
  Rectangle& lock;
};
/// Draws the button of a zone. Its light edge is only visible while the map shows this zone.
ZoneParts DrawZonePlate(Rectangle& button, const Box& box) {
  auto& panel = button.Put<engine::Slab>("Panel", box, Hold::Fill);
  panel.cut = 30;
  panel.bevel = 5;
  panel.light = {game::Night5, game::Night4, game::Night3};
  panel.face = {game::Night.WithAlpha(0.9f), game::Night2.WithAlpha(0.85f)};
  // Has the same box as the panel and is drawn after it, so it covers the panel when visible. The
  // name, the levels and the lock come later still and stay readable on both.
  auto& edge = button.Put<engine::Slab>("Edge", box, Hold::Fill);
  edge.cut = 30;
  edge.bevel = 9;
  edge.light = {White, game::Rival, Color::Hex(0xBDB9AE)};
  edge.face = {Color::Hex(0x2A2560), Color::Hex(0x3A3280)};
  // Only x and width follow the box. The heights of the name, the levels and the lock are fixed
  // numbers that fit a box at y 2090 with a height of 176, so both callers have to pass these.
  auto& name = button.Write("", {box.x + 28, 2164, box.width - 56, 80}, {.size = 56});
  auto& progress = button.Put<engine::Dashes>("Levels", {box.x + 28, 2120, box.width - 56, 28});
  progress.color = Color::Hex(0xBFD0F8);
  auto& lock = button.Draw(Icon::Lock, {box.Center().x - 40, 2138, 80, 80}, game::Night5);
  return {edge, name, progress, lock};
}

// Takes the left edge of the plate. DrawMapPage passes steps of 330, which leaves a gap of 24
// between plates 306 wide. Four of them fill the page from 72 to 1368.
UIShortRunsBlockButton& DrawZone(Rectangle& page, float x) {
  const Box box{x, 2090, 306, 176};
  auto& button = page.Put<engine::Button>("Zone", box, Hold::Top);
  button.object.Add<game::PlaySoundButton>();
  auto& view = button.object.Add<UIShortRunsBlockButton>();
  view.button = button;
  const ZoneParts parts = DrawZonePlate(button, box);
  view.edge = parts.edge;
  view.name = parts.name;
  view.progress = parts.progress;
  view.lock = parts.lock;
  return view;
}

/// Draws a level's plate. Its lower end touches the road.
UIShortRunsButton& DrawLevel(Rectangle& road) {
  // Each level starts at the same place, centred on x 720 and standing on y 1290. The caller gets
  // only the view and passes no position.
  constexpr float Width = 220, Height = 257, X = 720, Y = 1290;
  const Box box{X - Width / 2, Y, Width, Height};
  auto& button = road.Put<engine::Button>("Level", box);
  // Puts the pivot in the middle of the lower edge, so that scaling the plate keeps that edge
  // where it is.
  button.ChangePivot({0.5f, 0});
  button.object.Add<game::PlaySoundButton>();
  auto& view = button.object.Add<UIShortRunsButton>();
  view.button = button;
  // Is centred on the middle of the plate's lower edge, and drawn before the plate so that the
  // plate covers its middle.
  auto& light = button.Put<Glow>("Light", {X - 330, Y - 105, 660, 210});
  light.color = game::Accent.WithAlpha(0.45f);
  view.light = light;
  view.plate = game::AddPlate(button, "", box, game::PlateKind::Night);
  // Spans 570 to 680 across and 1480 to 1590 upwards, so it sticks out of the plate's upper left
  // corner, which is at 610 and 1547.
  view.star = button.Draw(Icon::Star, {X - 150, Y + 190, 110, 110}, White);
  return view;
}

// Serves both map pages, and comes last in them because it needs the finished sky and road. The
// sun starts 250 lower, which is the radius that both pages give to Moonrise, so change these
// numbers together.
void AnimateMap(Rectangle& page, const MoonParts& sky, Rectangle& road) {
  auto& motion = page.Animate(engine::InRealTime);
  motion.State("Open")
      .From(sky.line, {.scale = 0}, 0.25f)
      .From(road, {.y = -60, .alpha = 0}, 0.35f)
      .At(0.1f)
      .From(sky.sun, {.y = -250}, 0.35f);
}

void DrawWayHome(Rectangle& page) {
  auto& home = game::DarkButton(page, "", {72, 400, 236, 236}, Icon::House, 120);
  // The label is empty, so the object gets its name here.
  home.object.name = "HOME";
  home.answersBack = true;
  home.object.Add<game::PlaySoundButton>();
  home.object.Add<PageButton>().page = MenuPage::Main;
}

// Draws the lower part of the page: the line about the level, the way home and RIDE. The two
// buttons hang on the page itself, not in the line's group.
UIShortRunInfo& DrawInfo(Rectangle& page) {
  constexpr Box RidePlace{332, 400, 1036, 236};
  auto& line = page.Group("Info", {72, 656, 1296, 130});
  auto& view = line.object.Add<UIShortRunInfo>();
  auto& names = line.Group("Names", {72, 656, 980, 130});
  // The row places its parts one after another in the order in which they are made, so the boxes
  // below matter for their size and not for their x. That is why the signs can share one box.
  names.arrangement = {
      .way = engine::Arrangement::Way::Row, .spacing = 24, .align = engine::Align::Left};
  view.name = names.Write("", {72, 656, 360, 130}, {.size = 112});
  view.length = names.Write("", {480, 650, 360, 120}, {.size = 84});
  view.length->color = game::Second;
  // Makes the texts as wide as their words, so that the next part of the row follows directly
  // after them.
  view.name->hugs = view.length->hugs = true;
  const auto sign = [&names](Sprite icon) -> engine::Image& {
    return names.Draw(icon, {700, 676, 84, 84}, White);
  };
  view.kind = sign(Icon::Gate);
  for (int i = 0; i < 2; ++i) view.patients.push_back(sign(Icon::Patient));
  auto& perfect = sign(Icon::Star);
  perfect.color = game::Accent;
  view.perfectMark = perfect;
  // Starts at x 940, although Names reaches to 1052. One row is aligned left and the other right,
  // so they only meet when both are long.
  auto& reward = line.Group("Reward", {940, 656, 428, 130});
  reward.arrangement = {
      .way = engine::Arrangement::Way::Row, .spacing = 24, .align = engine::Align::Right};
  auto& most =
      reward.Write("PRIZE\nUP TO", {1000, 656, 120, 120}, {.size = 52, .color = game::Second});
  most.hugs = true;
  reward.Draw(Icon::Gem, {1100, 676, 90, 90});
  view.reward = reward.Write("", {1200, 656, 168, 130}, {.size = 112});
  view.reward->hugs = true;

  DrawWayHome(page);
  auto& run = game::MainButton(page, "RIDE", RidePlace, {}, 190);
  run.object.Add<game::PlaySoundButton>();
  view.run = run;
  return view;
}

}  // namespace

void DrawMapPage(Rectangle& page) {
  // One set of plates serves the zones in turn, so the longest zone decides how many are drawn.
  // Zones with 8, 10 and 12 levels need 12 plates, not 30.
  int levels = 0;  // number of levels in the longest zone
  for (const Zone& zone : page.object.world.Services()->Get<JobManager>().Zones())
    levels = std::max(levels, zone.LevelCount());
  DrawNight(page, MapRoad::Horizon);
  auto& title = page.Group("Title", {72, 2300, 620, 140}, Hold::Top);
  title.arrangement = {
      .way = engine::Arrangement::Way::Row, .spacing = 32, .align = engine::Align::Left};
  title.Write("MAP", {72, 2300, 280, 140}, {.size = 180}).hugs = true;
  auto& earned = title.Group("Earned", {384, 2300, 230, 140});
  earned.Write("PRIZES", {384, 2372, 230, 56},
               {.size = 52, .color = game::Second, .align = engine::Align::Left});
  auto& money = earned.Write("", {384, 2312, 230, 56},
                             {.size = 64, .color = game::Second, .align = engine::Align::Left});
  money.object.Add<GameMoneyView>().currencyText = money;
  DrawPurse(page);
  auto& view = page.object.Add<ZoneRenderer>();
  const MoonParts sky = Moonrise(page, {720, MapRoad::Horizon}, 250);
  auto& road = page.Put<MapRoad>("Road", game::WholeScreen);
  road.touch = true;
  view.road = road;
  // Inserts at the front, so the list runs against the order of drawing: plates drawn as A, B, C
  // are listed as C, B, A. What is drawn later lies above, so the first in the list covers the
  // ones after it.
  for (int i = 0; i < levels; ++i) view.buttons.insert(view.buttons.begin(), DrawLevel(road));
  // Adds the zones' buttons after the road. Otherwise the road would get their touches.
  for (int i = 0; i < LevelRows::MostZones; ++i)
    view.zones.push_back(DrawZone(page, 72 + 330 * static_cast<float>(i)));
  view.info = DrawInfo(page);
  AnimateMap(page, sky, road);
}

// --- the Cyber mode

namespace {

// Matches DrawLevel in size and place, but is a plain group and not a button, so a level cannot be
// pressed here. A tick at the upper right corner takes the place of the star.
CyberMode_MissionVisual& DrawCyberLevel(Rectangle& road) {
  constexpr float Width = 220, Height = 257, X = 720, Y = 1290;
  const Box box{X - Width / 2, Y, Width, Height};
  auto& all = road.Group("Level", box);
  all.ChangePivot({0.5f, 0});
  auto& view = all.object.Add<CyberMode_MissionVisual>();
  auto& light = all.Put<Glow>("Light", {X - 330, Y - 105, 660, 210});
  light.color = game::Accent.WithAlpha(0.45f);
  view.light = light;
  view.plate = game::AddPlate(all, "", box, game::PlateKind::Night);
  view.tick = all.Draw(Icon::Check, {X + 40, Y + 190, 100, 100}, game::Accent);
  return view;
}

void DrawMaps(Rectangle& page, CyberPage& view, int maps) {
  // 1320 is the page's width of 1296 plus one gap of 24, because the last plate needs no gap after
  // it. Three maps get plates of 416, and four get 306 like the zones of the campaign. With fewer
  // than three the plates stay at 416, and zero maps cause no division by zero.
  const float step = 1320 / static_cast<float>(std::max(maps, 3));
  for (int i = 0; i < maps; ++i) {
    const Box box{72 + step * static_cast<float>(i), 2090, step - 24, 176};
    auto& plate = page.Group("Map", box, Hold::Top);
    const ZoneParts parts = DrawZonePlate(plate, box);
    view.maps.push_back({plate, parts.edge, parts.lock, parts.name, parts.progress});
  }
}

}  // namespace

void DrawCyberPage(Rectangle& page) {
  const auto& all = page.object.world.Services()->Get<CyberManager>().Maps();
  // Is a size_t, because std::max needs both arguments to have the same type.
  size_t levels = 0;  // number of levels on the longest map
  for (const auto& map : all) levels = std::max(levels, map.levels.size());
  DrawNight(page, MapRoad::Horizon);
  page.Write("CYBER", {72, 2300, 560, 140}, {.size = 180, .align = engine::Align::Left}, Hold::Top);
  DrawPurse(page);
  auto& view = page.object.Add<CyberPage>();
  DrawMaps(page, view, static_cast<int>(all.size()));
  const MoonParts sky = Moonrise(page, {720, MapRoad::Horizon}, 250);
  // Hangs on the sun and not on the page, so that the bonus rises with it when the page opens.
  auto& bonus = sky.sun.Group("Bonus", {520, 1800, 400, 220});
  auto& item = bonus.object.Add<CyberMode_RewardItem>();
  item.image = bonus.Draw(Icon::Gem, {650, 1890, 140, 140});
  item.name = bonus.Write("", {520, 1796, 400, 100}, {.size = 100, .color = game::Night3});
  view.bonus = item;
  auto& road = page.Put<MapRoad>("Road", game::WholeScreen);
  road.touch = true;
  view.road = road;
  for (size_t i = 0; i < levels; ++i) view.levels.insert(view.levels.begin(), DrawCyberLevel(road));

  auto& names = page.Group("Names", {72, 656, 1296, 130});
  names.arrangement = {
      .way = engine::Arrangement::Way::Row, .spacing = 48, .align = engine::Align::Left};
  view.name = names.Write("", {72, 656, 360, 130}, {.size = 112});
  view.length = names.Write("", {480, 650, 360, 120}, {.size = 84});
  view.length->color = game::Second;
  view.name->hugs = view.length->hugs = true;
  // Stands outside the row of names, so its right edge stays at 1368 however long the name is.
  view.missionTimer =
      page.Write("", {968, 656, 400, 130},
                 {.size = 112, .color = game::Accent, .align = engine::Align::Right});
  DrawWayHome(page);
  auto& run = game::MainButton(page, "RIDE", {332, 400, 1036, 236}, {}, 190);
  run.object.Add<game::PlaySoundButton>();
  view.run = run;
  AnimateMap(page, sky, road);
}

}  // namespace classic
