/*
 * Draws four displays of missions and conditions: on the loading screen, on a run's page, during
 * the run and in the menu. Each function builds plates with empty texts and puts references to
 * them into a component, which fills them later. Three of them return that component to the
 * caller. DrawMissionToast instead adds it to the scene object it is given, and picks its place
 * from PlayedLevel.
 */
#include "classic/missions/mission_displays.h"
#include "classic/levels/played_level.h"

#include "classic/scenes/missions.h"
#include "classic/scenes/night.h"
#include "templates/game_hud.h"

namespace classic {

using engine::Align, engine::Font;
using game::Icon, game::White;

namespace {

constexpr int OrderAboveRun = 20;

}  // namespace

// y is the lower edge of the stack, which is 312 high. With y at 1000, the lines start at 1000,
// 1104 and 1208.
LoadingScreenMissions& DrawLoadingMissions(Rectangle& screen, float y) {
  constexpr int Lines = 3;
  constexpr float Height = 104;
  auto& all = screen.Group("Missions", {72, y, 1296, Lines * Height});
  auto& view = all.object.Add<LoadingScreenMissions>();
  for (int i = 0; i < Lines; ++i) {
    // Stacks the lines upwards. The first line is right above the title.
    const float below = y + Height * static_cast<float>(i);
    auto& line = all.Group("Line", {72, below, 1296, Height});
    // Reaches 20 further than the line on both sides, and is 5 shorter at the top and bottom,
    // which leaves a gap of 10 between neighbours.
    auto& ground = line.Put<engine::Slab>("Ground", {52, below + 5, 1336, Height - 10});
    ground.cut = 24;
    ground.color = game::Night.WithAlpha(0.68f);
    line.Draw(Icon::Star, {72, below + 24, 56, 56}, game::Second);
    MissionInfoCompact info;
    info.line = line;
    info.name = line.Write(
        "", {152, below, 1000, Height},
        {.size = 60, .outline = 4, .align = Align::Left, .font = Font::Sentence, .hasTags = false});
    info.progress = line.Write("", {1152, below, 216, Height},
                               {.size = 84, .outline = 4, .align = Align::Right});
    view.lines.push_back(info);
  }
  return view;
}

ConditionListRenderer& DrawRunConditions(Rectangle& page, float y) {
  constexpr float Width = 636, Height = 150;
  auto& all = page.Group("Conditions", {72, y, 1296, Height});
  auto& view = all.object.Add<ConditionListRenderer>();
  // Two plates of 636 with a gap of 24 fill the width from 72 to 1368, so there is room for two
  // conditions.
  for (const float x : {72.f, 732.f}) {
    ConditionRenderer condition;
    auto& line = NightGlass(all, "Condition", {x, y, Width, Height});
    condition.line = line;
    condition.tick = line.Draw(Icon::Check, {x + 36, y + 32, 86, 86}, game::Accent);
    condition.text = line.Write("", {x + 148, y + 10, Width - 170, Height - 20},
                                {.size = 54, .align = Align::Left, .font = Font::Sentence});
    // Starts hidden, so a place without a condition need not show an empty plate.
    line.object.SetActive(false);
    view.lines.push_back(condition);
  }
  return view;
}

void DrawMissionToast(engine::SceneObject& object) {
  // Is read once, while drawing, so the level to play must be set before this runs. A later change
  // does not move the toast.
  const auto& played = object.world.Services()->Get<PlayedLevel>();
  // Shows the mission as high as possible, so that it does not cover the rider's head. In a
  // knockout the list of rivals is above it, and in a chase the arrest bar.
  const bool isKnockout = played.GameType == GameType::RaceKnockout;
  const bool canBeArrested = played.CurrentJob.HasPolice() || played.IsEndless();
  const float y = isKnockout || canBeArrested ? 1500 : 1650;
  const Box box{296, y, 872, 140};
  auto& screen = engine::Screen(object, OrderAboveRun);
  auto& line = NightGlass(screen, "Mission", box, Hold::Top);
  // In a knockout the point passed is at 1900, well above the plate's own top at 1640. Otherwise
  // it is the top edge itself, at 1640 or 1790.
  templates::ShrinkOnTablets(line, box, {box.Center().x, isKnockout ? 1900 : box.High().y});
  auto& view = object.Add<UIConditionProgressShower>();
  view.description = line.Write(
      "", {330, y + 52, 600, 82},
      {.size = 50, .align = Align::Left, .font = Font::Sentence, .wraps = true, .hasTags = false});
  view.progress = line.Write("", {944, y + 52, 190, 82}, {.size = 80, .align = Align::Right});
  // Ends at x 1134 like the count and the bar, and lies over the right end of the count.
  view.tick = line.Draw(Icon::Check, {1056, y + 54, 78, 78}, game::Accent);
  view.bar = game::Bar(line, "Counted", {330, y + 18, 804, 26}, 10);
  auto& motion =
      screen.Animate(engine::InRealTime);  // real time, because crashes play in slow motion
  // Moves down, because the names of rivals are above.
  motion.State("Away").When("Shown", false).To(line, {.y = -40, .alpha = 0}, 0.25f);
  view.motion = motion;
}

// Uses the same place as DrawNotice in the menu, so the order in which DrawMenu calls the two
// decides which one covers the other.
MissionProgressShower& DrawMissionProgress(Rectangle& screen) {
  auto& all = screen.Group("MissionProgress", NoticePlace, Hold::Top);
  auto& view = all.object.Add<MissionProgressShower>();
  auto& line = NightGlass(all, "Mission", NoticePlace);
  line.touch = true;  // takes touches, so that the buttons behind it do not react
  view.infoObject = line.object.Add<game::TimedMover>();
  view.name = line.Write(
      "", {112, NoticePlace.y, 920, NoticePlace.height},
      {.size = 64, .align = Align::Left, .font = Font::Sentence, .wraps = true, .hasTags = false});
  view.progress = line.Write("", {1040, NoticePlace.y, 288, NoticePlace.height},
                             {.size = 130, .align = Align::Right});
  // Hides the line but not its group, so the component on the group stays active.
  line.object.SetActive(false);
  return view;
}

}  // namespace classic
