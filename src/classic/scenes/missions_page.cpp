/*
 * Builds the missions page and the button that leads to it. DrawMissionsPage works from back to
 * front: night sky, title, moon, reward with its stars, three mission rows, purse, buttons and at
 * last the falling gems. The Draw functions create the shapes and store references to them in view
 * components such as BigMissionRenderer and MissionRow, so texts that are empty here wait for
 * those views. One gem particle with its counter is shared by the three rows and is connected once
 * they exist.
 */
#include "classic/menu/menu_pages.h"
#include "classic/menu/mode_button.h"
#include "classic/missions/mission_page.h"
#include "classic/purse/player_stats.h"
#include "classic/scenes/missions.h"
#include "classic/scenes/night.h"
#include "classic/widgets/gem_particle.h"
#include "classic/widgets/gems_generator.h"
#include "templates/mission_window.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace classic {

using engine::Align, engine::Arrangement, engine::Font, engine::Letters, engine::Ref, engine::Text;
using game::Icon, game::White;

namespace {

/// Draws the next reward in the moon. Below it is a dash for each star that the reward needs.
BigMissionRenderer& DrawStars(Rectangle& page) {
  // The star track (y 1640 to 1780) lies inside the height of the COLLECT button (1610 to 1800),
  // and they overlap in width too. The view gets references to both, because showing both at once
  // would put one over the other.
  auto& all = page.Group("Stars", game::WholeScreen);
  auto& view = all.object.Add<BigMissionRenderer>();
  auto& reward = game::DrawSum(all, {360, 1918, 720, 232}, Icon::Gem, 172,
                               {.size = 220, .color = game::Night3}, view.rewardText);

  auto& track = all.Group("Track", {72, 1640, 1296, 140});
  auto& star = track.Draw(Icon::Star, {72, 1650, 120, 120}, White);
  auto& bar = game::Bar(track, "Collected", {224, 1690, 940, 40}, 3);
  bar.gap = 12;
  view.stars = bar;
  view.progressText =
      track.Write("0/3", {1188, 1650, 180, 120}, {.size = 110, .align = Align::Right});
  view.track = track;
  auto& collect = game::MainButton(all, "COLLECT", {372, 1610, 696, 190}, Icon::Star, 130);
  collect.object.name = "CollectStars";
  collect.object.Add<game::PlaySoundButton>();
  view.collectButton = collect;

  auto& motion = all.Animate(engine::InRealTime);
  motion.State("Glow").When("Waits", true).To(reward, {.scale = 1.12f}, 0.3f);
  motion.State("AddProgress")
      .From(star, {.scale = 1.8f}, 0.4f)
      .From(reward, {.scale = 1.15f}, 0.2f);
  view.motion = motion;
  return view;
}

/// Draws a mission's row. A finished mission has a bright edge and a button with its gems.
MissionRow& DrawRow(Rectangle& page, float y) {
  // Positions inside the row are page units, not offsets from the row, so each of them has to
  // include `y`.
  constexpr float Height = 248;
  const Box box{72, y, 1296, Height};
  auto& row = NightGlass(page, "Mission", box);
  auto& view = row.object.Add<MissionRow>();
  const auto parts = templates::AddMissionParts(row, box, {940, y + 44, 404, 160}, Icon::Gem);
  view.edge = parts.edge;
  view.collectButton = parts.collect;
  view.motion = parts.motion;
  view.description = row.Write(
      "", {112, y + 112, 620, 116},
      {.size = 56, .align = Align::Left, .font = Font::Sentence, .wraps = true, .hasTags = false});
  view.progress = row.Write("", {740, y + 122, 160, 96}, {.size = 80, .align = Align::Right});

  // Two bars lie on top of each other. "Before" is drawn second and 6 units further in, with the
  // same gap so that the dashes line up. Its empty dashes are transparent, which lets the accent
  // colour of "Reached" show through.
  const Box blocks{112, y + 48, 788, 40};
  auto& bar = row.Group("Counted", blocks);
  auto& stages = bar.object.Add<StageBarProgressRenderer>();
  auto& reached = game::Bar(bar, "Reached", blocks, 10);
  reached.color = game::Accent;
  stages.reached = reached;
  auto& before = bar.Put<engine::Dashes>("Before", blocks.Inside(6));
  before.gap = reached.gap;
  before.color = White;
  before.empty = {0, 0, 0, 0};
  stages.before = before;
  view.bar = stages;

  // Uses the same columns, 940 to 1344, as the collect button from AddMissionParts, so the two
  // share the right end of the row.
  auto& waiting = row.Group("Waiting", {940, y, 404, Height});
  auto& sum = game::DrawSum(waiting, {940, y + 110, 404, 110}, Icon::Gem, 66,
                            {.size = 92, .color = game::Second}, view.waitingReward);
  sum.alpha = 0.85f;
  waiting.Draw(Icon::Star, {1104, y + 30, 76, 76}, game::Inactive);
  view.waiting = waiting;
  return view;
}

}  // namespace

void DrawMissionsPage(Rectangle& page) {
  // The sky and the moon get the same height, so that the painted ground ends at the neon line.
  // With radius 360 the moon reaches 2258, just below the title at 2266.
  constexpr Vector2 MoonPlace{720, 1898};
  DrawNight(page, MoonPlace.y);
  page.Write("MISSIONS", {72, 2266, 600, 190}, {.size = 190, .align = Align::Left}, Hold::Top);
  auto& view = page.object.Add<MissionMenuWindow>();
  Moonrise(page, MoonPlace, 360);
  auto& stars = DrawStars(page);
  // From top to bottom, so `rows[0]` is the highest. The step of 272 is the row's height of 248
  // and a gap of 24.
  for (const float y : {1320.f, 1048.f, 776.f}) view.rows.push_back(DrawRow(page, y));
  DrawPurse(page);
  auto& gems = page.Put<GemParticle>("Collected", {990, 2322, 88, 88}, Hold::Top);
  gems.counter = page.Write("", {940, 1400, 404, 160}, {.size = 120, .outline = 5});
  gems.counter->alpha = 0;
  for (const auto& row : view.rows) row->gems = gems;
  auto& play = game::MainButton(page, "PLAY", {332, 400, 1036, 236}, {}, 190);
  play.object.Add<game::PlaySoundButton>();
  play.object.Add<ModeButton>().open = play;
  auto& back = game::DarkButton(page, "", {72, 400, 236, 236}, Icon::House, 130);
  back.answersBack = true;
  back.object.Add<game::PlaySoundButton>();
  back.object.Add<PageButton>().page = MenuPage::Main;
  // Drawn last, so that the falling gems cover everything.
  auto& rain = page.Put<UIGemsGenerator>("Gems", {320, 2560, 800, 100}, Hold::Top);
  // The generator starts at y 2560, the upper edge of a page, so the gems come from outside the
  // picture.
  rain.type = GeneratorType::Rain;
  stars.gems = rain;
}

void DrawMissionButton(Rectangle& page) {
  auto& button = game::DarkButton(page, "", {72, 2238, 186, 186}, Icon::List, 104, Hold::Top);
  button.object.name = "Missions";
  button.object.Add<game::PlaySoundButton>();
  button.object.Add<PageButton>().page = MenuPage::Missions;
  // The badge sticks out of the button's upper right corner, by 28 units to the right and 25
  // upwards.
  button.object.Add<MissionButton>().badge =
      game::AddPlate(button, "0", {214, 2364, 72, 85}, game::PlateKind::You);
}

}  // namespace classic
