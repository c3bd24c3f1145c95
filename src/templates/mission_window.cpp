/*
 * Builds the window of missions: a title and purse at the top, a reward track with a sun, a row
 * for each mission slot and a button back to the lobby. MissionWindow creates the view and the
 * Opening, then passes the Opening to DrawTrack and DrawRow, which register their parts for the
 * entrance. Each helper also stores the buttons, texts and animations it makes in a view
 * component. Most texts start blank or as "0", since the layout holds no mission data.
 */
#include "templates/mission_window.h"

#include <fmt/format.h>

#include "missions/mission_window.h"
#include "templates/opening.h"
#include "ui/button_actions.h"
#include "ui/currency_count_bar.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

// Works on a row that already exists and puts the edge over the same `box`. The Animator is added
// to the row itself, so call this once for a row. The result holds references to parts of that row
// and owns nothing.
MissionParts AddMissionParts(Slab& row, const Box& box, const Box& button, Sprite reward) {
  auto& edge = row.Put<Slab>("Edge", box);
  edge.cut = 36;
  edge.bevel = 6;
  edge.color = {0, 0, 0, 0};
  edge.light = {game::Accent, game::Accent, game::Accent.WithAlpha(0.5f)};
  auto& collect = game::MainButton(row, "0", button, reward, 110);
  collect.icon->color = {};
  // The label is only a number, so the object gets a fixed name of its own.
  collect.object.name = "Collect";
  collect.object.Add<game::PlaySoundButton>();
  auto& motion = row.Animate(engine::InRealTime);
  // Moves the row itself, starting 700 units aside and clear.
  motion.State("New").From(row, {.x = 700, .alpha = 0}, 0.25f);
  return {edge, collect, motion};
}

namespace {

/// Adds the row of a mission. If the mission is completed, the row has a bright edge and a button
/// for the reward. Otherwise it has a button to skip the mission.
game::MissionView& DrawRow(Rectangle& page, Opening& opening, float y) {
  // The row ends at 72 + 1296 = 1368. The reward button ends at 924 + 420 = 1344, which leaves 24
  // units there, as above and below it.
  const Box box{72, y, 1296, 208};
  auto& place = page.Group("Row", box);
  // The opening moves this outer group while "New" moves the row inside it, so the two animations
  // never set the same rectangle.
  opening.Row(place);
  auto& row = game::Glass(place, "Mission", box);
  auto& view = row.object.Add<game::MissionView>();
  const auto parts = AddMissionParts(row, box, {924, y + 24, 420, 160}, Icon::Coin);
  view.edge = parts.edge;
  view.collectButton = parts.collect;
  view.motion = parts.motion;
  view.description = row.Write("", {108, y + 105, 540, 90},
                               {.size = game::MissionView::LetterSize,
                                .align = Align::Left,
                                .font = Font::Sentence,
                                .hasTags = false});
  // Small letters, because a capital "S" for seconds would look like a 5.
  view.progress = row.Write("", {664, y + 105, 220, 90},
                            {.size = 46, .align = Align::Right, .font = Font::Sentence});
  // The bar spans both texts above: it ends at 108 + 776 = 884, as the progress text does at 664 +
  // 220.
  view.dashes = game::Bar(row, "Counted", {108, y + 48, 776, 40}, 5);

  // This group takes the same area as the reward button, from x = 924, so only one of the two
  // should be visible at a time.
  auto& waiting = row.Group("Waiting", {924, y, 444, 208});
  // DrawSum fills `view.waitingReward` through its last argument and returns the whole sum, so the
  // alpha below dims the sign and the amount together.
  auto& sum = game::DrawSum(waiting, {924, y + 50, 230, 110}, Icon::Coin, 62,
                            {.size = 84, .color = game::Inactive}, view.waitingReward);
  sum.alpha = 0.75f;
  auto& skip = game::DarkButton(waiting, "", {1172, y + 26, 172, 160}, Icon::Skip, 92);
  skip.object.name = "Skip";
  skip.object.Add<game::PlaySoundButton>();
  view.skipButton = skip;
  view.waiting = waiting;
  return view;
}

/// Draws a large sun with the amount of the next reward in it. Below the sun is a progress bar with
/// all rewards.
void DrawTrack(Rectangle& page, Opening& opening) {
  // The track ends at 72 + 1250 = 1322. Half of a plate of 92 brings that to 1368, the right edge
  // of the mission rows.
  constexpr Box Track{72, 1690, 1250, 40};  // leaves room for half of the last reward's plate

  auto sunrise = game::Sunrise(page, {720, 1898}, 360);
  opening.Sun(sunrise, 360);
  auto& all = page.Group("Track", game::WholeScreen);
  opening.Row(all);
  auto& view = all.object.Add<game::MissionProgressBar>();
  auto& sun = all.Put<Button>("Next", {360, 1810, 720, 450});
  sun.keepsMeaning = true;  // never ignores quick taps, because each tap collects a reward
  sun.object.Add<game::PlaySoundButton>();
  view.sun = sun;
  auto& next =
      game::DrawSum(sun, {360, 1910, 720, 232}, Icon::Coin, 172, {.size = 220}, view.nextReward);

  view.nextSign = next.object.GetInChildren<Image>();

  auto& bar = game::Bar(all, "Passed", Track, game::MissionProgressBar::TrackLength);
  bar.gap = 12;
  view.fullBarImage = bar;
  // Taken by reference, so the assignments below fill the view's own entries.
  for (auto& reward : view.rewards) {
    // Each reward is built around this same x, and nothing here spreads them along the track. The
    // offsets are half of each width, such as 90 of 180, so the parts share one centre.
    constexpr float x = 720;
    auto& button = all.Put<Button>("Reward", {x - 90, 1620, 180, 180});
    button.object.Add<game::PlaySoundButton>();
    reward.button = button;
    // The plate's middle, 1656 + 54 = 1710, is also that of the button and the bar.
    const Box plate{x - 46, 1656, 92, 108};
    reward.plate = game::AddPlate(button, "0", plate, game::PlateKind::Night);
    reward.tick = button.Draw(Icon::Check, {x - 32, 1684, 64, 64}, White);
    auto& below = game::DrawSum(all, {x - 130, 1534, 260, 100}, Icon::Coin, 58,
                                {.size = 84, .color = game::Inactive}, reward.amount);
    below.alpha = 0.75f;
    reward.sign = below.object.GetInChildren<Image>();
    reward.below = below;
  }

  auto& motion = all.Animate(engine::InRealTime);
  // Runs under the condition "Waits", which is not set here, so the name must match the one used
  // by the code that sets it.
  motion.State("Glow").When("Waits", true).To(next, {.scale = 1.12f}, 0.3f);
  motion.State("Taken").From(next, {.scale = 1.25f}, 0.16f);
  view.motion = motion;
}

}  // namespace

void MissionWindow(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::MissionWindow>();
  Opening opening(window, view);
  opening.FadeIn(game::Dusk(window, 0.9f));
  auto& page = game::AddPage(window, "Page", 2520);
  opening.Row(
      page.Write("MISSIONS", {72, 2266, 800, 190}, {.size = 190, .align = Align::Left}, Hold::Top));
  auto purse = game::Purse(page, "0", {1016, 2308, 352, 116}, Hold::Top, true);
  auto& money = purse.all.object.Add<game::CurrencyCountBar>();
  money.countText = purse.amount;
  opening.Row(purse.all);
  DrawTrack(page, opening);
  // Rows are added in slot order, from the top down. A step of 228 leaves 20 units between rows of
  // 208: slot 0 is at 1312, slot 1 at 1084.
  for (int slot = 0; slot < game::MissionService::SlotCount; ++slot)
    view.rows.push_back(DrawRow(page, opening, 1312 - 228.f * slot));
  auto& out = game::QuietButton(page, "LOBBY", {420, 170, 600, 160});
  out.answersBack = true;
  out.object.Add<game::PlaySoundButton>();
  view.closeButton = out;
  opening.Row(out);
}

}  // namespace templates
