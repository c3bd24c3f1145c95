// Draws the windows after a run: the result, the reward, and the gifts for a first win.
#include "classic/scenes/results.h"

#include "classic/missions/mission_displays.h"
#include "classic/rescue/patients.h"
#include "classic/results/result_window.h"
#include "classic/results/reward_window.h"
#include "classic/results/run_results.h"
#include "classic/results/share_button.h"
#include "classic/results/short_runs_win_window.h"
#include "classic/scenes/missions.h"
#include "classic/scenes/reveal.h"
#include "classic/tourney/score_counter.h"
#include "classic/widgets/currency_renderer.h"
#include "classic/widgets/gem_particle.h"
#include "ui/button_actions.h"
#include "ui/element_motions.h"
#include "ui/kit/kit.h"

namespace classic {

using game::Icon, game::White;

namespace {

// Two buttons of SmallPlace's width fill the row of 1296 with 24 units between them.
constexpr Box MainPlace{72, 400, 1296, 236}, SmallPlace{72, 140, 636, 190};
// For the reward and the first win. The result window has a lower moon of its own, because more
// rows follow below it.
constexpr Vector2 MoonPlace{720, 1990};

/// Draws the large button. Returns a row below it for two small ones. If only one of them is
/// visible, it stands in the middle.
Rectangle& DrawWays(Rectangle& page, FinalWindow& view) {
  // Takes the base class FinalWindow, so that the result and the reward window can share this
  // function.
  view.nextButton = AddClickSound(game::MainButton(page, "NEXT", MainPlace, Icon::Right));
  auto& row = page.Group("Ways", {72, 140, 1296, 190});
  row.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = game::Gap};
  return row;
}
void DrawAgain(Rectangle& row, FinalWindow& view) {
  // Both small buttons are made at SmallPlace, and the row's arrangement moves them apart. Callers
  // add their own button first, so that RESTART comes second.
  view.againButton = AddClickSound(game::DarkButton(row, "RESTART", SmallPlace, Icon::Restart));
}

/// Draws a row with an icon and a text.
engine::Slab& DrawLine(Rectangle& rows, const char* name, Sprite icon, const char* words) {
  // All lines are made at this one place, and the column they are added to moves them. What is
  // drawn inside uses page units that match this place, so changing it means changing those
  // positions too.
  constexpr Box Place{72, 1300, 1296, 164};
  auto& line = NightGlass(rows, name, Place);
  line.Draw(icon, {112, 1332, 100, 100}, White);
  line.Write(words, {244, 1300, 460, 164}, {.size = 92, .align = engine::Align::Left}).color =
      game::Second;
  return line;
}

ConsistentPatientListRenderer& DrawPatientLine(engine::Slab& line) {
  auto& view = line.object.Add<ConsistentPatientListRenderer>();
  // Two places, as many as DrawPatients makes for the run itself.
  for (const float x : {690.f, 1044.f}) {
    auto& one = line.Group("Patient", {x, 1300, 284, 164});
    auto& patient = one.object.Add<PatientRenderer>();
    patient.icon = one.Draw(Icon::Patient, {x + 16, 1338, 88, 88});
    patient.health =
        one.Write("", {x + 100, 1300, 184, 164}, {.size = 100, .align = engine::Align::Right});
    view.patientsRenderers.push_back(patient);
  }
  return view;
}

/// Adds the rows with what happened in the run.
void DrawLines(Rectangle& page, ResultWindow& view, Reveal& reveal) {
  auto& rows = page.Group("Rows", {72, 660, 1296, 890});
  rows.arrangement = {
      .way = engine::Arrangement::Way::Column, .spacing = 16, .align = engine::Align::Left};
  // Draws a line with one value. `value` is a field of the view that is set to the new text, so
  // that the view can fill it in later. The line also joins the reveal here, so the order of the
  // calls below is the order on the page and the order of appearance.
  const auto draw = [&](const char* name, Sprite icon, const char* words,
                        engine::Ref<engine::Text>& value) -> engine::Slab& {
    auto& line = DrawLine(rows, name, icon, words);
    value = line.Write("", {660, 1300, 668, 164}, {.size = 108, .align = engine::Align::Right});
    value->object.name = "Value";
    reveal.Row(line);
    return line;
  };
  draw("Time", Icon::Clock, "TIME", view.time);
  draw("Distance", Icon::Gate, "DISTANCE", view.distance);
  view.earnedRow = draw("Earned", Icon::Gem, "EARNED", view.earned);
  // Does not use `draw`, because this line has a view for each patient in place of one value. It
  // therefore has to join the reveal itself, and the patient list begins after its row has
  // appeared.
  auto& patients = DrawLine(rows, "Patients", Icon::Patient, "PATIENTS");
  view.patientsRow = patients;
  view.patients = DrawPatientLine(patients);
  reveal.Row(patients);
  reveal.Then(*view.patients, &ConsistentPatientListRenderer::Begin);
  view.additionalRow = draw("Damage", Icon::Warning, "DAMAGE DONE", view.additionalInfo);
  // Joins no reveal here; DrawResultWindow queues its Show after the hint.
  view.conditions = DrawRunConditions(rows, 700);
}

void DrawKnockedOut(engine::SceneObject& run, RunResults& results) {
  auto& screen = engine::Screen(run.Child("KnockedOut"));
  auto& words = screen.Write("knocked_out", {72, 1900, 1296, 220},
                             {.size = 220, .outline = 8, .outlineColor = game::Outline}, Hold::Top);
  // Does not ask for real time, unlike the other animations made here.
  auto& motion = words.Animate();
  motion.State("Away").When("Shown", false).To(words, {.scale = 1.3f, .alpha = 0}, 0.2f);
  results.knockedOut = motion;
}

}  // namespace

RunResults& DrawRunResults(engine::SceneObject& run) {
  auto& shade = run.Child("Shade");
  // One order below the windows, so that they lie on top of the darkness.
  auto& screen = engine::Screen(shade, game::WindowOrder - 1);
  auto& dusk = game::Dusk(screen, 0.7f);
  auto& motion = screen.Animate(engine::InRealTime);
  motion.State("Dark").From(dusk, {.alpha = 0}, 0.25f);
  // Starts switched off, and RunResults gets both the object and its animation. The shade is a
  // child of its own, so switching it off leaves the run active.
  shade.SetActive(false);
  auto& results = run.Add<RunResults>();
  results.shade = shade;
  results.shadeMotion = motion;
  DrawKnockedOut(run, results);
  return results;
}

void DrawResultWindow(engine::SceneObject& object) {
  constexpr Vector2 Middle{720, 1860};
  auto& window = engine::Screen(object, game::WindowOrder);
  auto& view = object.Add<ResultWindow>();
  // The calls on `reveal` set the order in which things appear, which differs from the order of
  // drawing. The share button is drawn before NEXT but appears last, and the hint is drawn after
  // the buttons but appears before them.
  Reveal reveal(window, view);
  auto& page = game::AddPage(window, "Page", 2440);
  auto& moon = reveal.MoonAt(page, Middle);
  // Cup and flag share the middle of the moon, one for each outcome, and as children of the moon
  // they rise with it.
  view.whenFinished = moon.Draw(Icon::GoldCup, {570, Middle.y + 12, 300, 300}).object;
  view.whenNot = moon.Draw(Icon::Flag, {600, Middle.y + 30, 240, 240}, game::Night3);

  view.status = page.Write("", {72, 1580, 1296, 240}, {.size = 220});
  reveal.Row(*view.status);
  DrawLines(page, view, reveal);
  auto& share = AddClickSound(game::DarkButton(page, "", {1208, 2250, 160, 160}, ShareSign, 96));
  share.object.name = "Share";
  auto& sharing = share.object.Add<WinShareButton>();
  view.shareButton = sharing;

  auto& ways = DrawWays(page, view);
  view.othersButton = AddClickSound(game::DarkButton(ways, "", SmallPlace, Icon::Versus));
  DrawAgain(ways, view);
  // Has the same box as the row of small buttons and is drawn after it, so its text lies over
  // them.
  sharing.notice = page.Write("", {72, 140, 1296, 190},
                              {.size = 68, .font = engine::Font::Sentence, .wraps = true});
  view.hint = page.Write("", {72, 2262, 1296, 178},
                         {.size = 76, .font = engine::Font::Sentence, .wraps = true});
  reveal.Row(*view.hint);
  // Needs `view.conditions`, which DrawLines sets, so DrawLines has to run first.
  reveal.Then(*view.conditions, &ConditionListRenderer::Show);
  // The template argument is needed because ShowNextButton belongs to the base class; the types of
  // `view` and of the method pointer would otherwise not agree.
  reveal.Then<FinalWindow>(view, &FinalWindow::ShowNextButton);
  reveal.Then(view, &ResultWindow::ShowShareButton);
}

// --- the reward

namespace {

RewardWindowCell& DrawCell(Rectangle& page, Sprite icon, float y) {
  constexpr float Height = 116;
  const Box box{72, y, 1296, Height};
  // The outer group is what the column arranges, and the slab inside it is what moves when the
  // cell appears. Moving the group itself would work against the column.
  auto& place = page.Group("Cell", box);
  auto& row = place.Put<engine::Slab>("Row", box);
  row.cut = 24;
  row.face = {game::Night2.WithAlpha(0.85f), game::Night3.WithAlpha(0.85f)};
  auto& appearance = place.object.Add<game::ElementAppearance>();
  appearance.element = row.object.Add<game::UIPositionLerp>();
  appearance.offset = 100;
  auto& cell = place.object.Add<RewardWindowCell>();
  cell.appearance = appearance;
  cell.description =
      row.Write("", {112, y, 700, Height}, {.size = 88, .align = engine::Align::Left});
  cell.description->color = game::Second;
  cell.icon = row.Draw(icon, {1240, y + 16, 84, 84});
  cell.valueForIcon =
      row.Write("", {800, y, 412, Height}, {.size = 104, .align = engine::Align::Right});
  // Cells start hidden, so a line without a reward takes no part in the page until it is switched
  // on.
  place.object.SetActive(false);
  return cell;
}

/// Adds a sign with the number of patients who are alive.
void DrawAlive(Rectangle& page, RewardWindow& view) {
  auto& alive = game::Card(page, "Alive", {372, 1510, 696, 150});
  alive.object.Add<game::ElementShaker>();
  alive.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 28};
  alive.Draw(Icon::Patient, {412, 1535, 100, 100}, game::Accent);
  // The number and the word are separate texts that hug their content, so the row keeps them
  // together and centred when the number gets wider.
  view.alive = alive.Write("", {528, 1510, 150, 150}, {.size = 120, .color = game::Accent});
  view.alive->hugs = true;
  alive.Write("ALIVE", {690, 1510, 338, 150}, {.size = 120}).hugs = true;
  view.aliveSign = alive;
}

/// Adds the button that doubles the reward for a video.
void DrawDouble(Rectangle& ways, RewardWindow& view) {
  // The button has no label of its own, as it holds two lines: DOUBLE, and below it a gem with the
  // amount. Their positions are page units inside SmallPlace (72 to 708 across, 140 to 330 up) and
  // have to change with it.
  auto& twice = AddClickSound(game::DarkButton(ways, "", SmallPlace));
  twice.object.name = "Double";
  twice.Draw(Icon::Film, {116, 184, 104, 104}, White);
  twice.Write("DOUBLE", {256, 226, 430, 90}, {.size = 92, .align = engine::Align::Left});
  twice.Draw(Icon::Gem, {256, 164, 60, 60});
  view.more = twice.Write("", {332, 154, 350, 80},
                          {.size = 78, .color = Gems, .align = engine::Align::Left});
  view.doubleButton = twice;
}

}  // namespace

void DrawRewardWindow(engine::SceneObject& object) {
  auto& window = engine::Screen(object, game::WindowOrder);
  auto& view = object.Add<RewardWindow>();
  Reveal reveal(window, view);
  auto& page = game::AddPage(window, "Page", 2440);
  reveal.MoonAt(page, MoonPlace).Draw(Icon::Gem, {560, 2010, 320, 320});

  auto& total = page.Write("0", {72, 1670, 1296, 280}, {.size = 320});
  // The counter sits on the text that it writes to, and the view talks to the counter instead of
  // the text.
  auto& counter = total.object.Add<CurrencyRenderer>();
  counter.currencyText = total;
  view.total = counter;
  reveal.Row(total);

  constexpr int Lines = 6;
  auto& list = page.Group("Lines", {72, 660, 1296, 980});
  list.arrangement = {
      .way = engine::Arrangement::Way::Column, .spacing = 8, .align = engine::Align::Left};
  // Every cell starts at the same height, and the column puts them one below the other: six
  // general lines, then tickets, then the trophy.
  for (int i = 0; i < Lines; ++i) view.cells.push_back(DrawCell(list, Icon::Gem, 1500));
  view.tickets = DrawCell(list, Icon::Ticket, 1500);
  view.rep = DrawCell(list, Icon::Trophy, 1500);
  // The trophy cell has a second view on its value, which also gets the icon. It needs `view.rep`,
  // so the cell has to be drawn first.
  auto& score = view.rep->valueForIcon->object.Add<TourneyAddScoreRenderer>();
  score.currencyText = view.rep->valueForIcon;
  score.cup = view.rep->icon;
  view.tourneyScore = score;
  // The cells are not rows of the reveal, because they bring their own motion. The reveal hands
  // over to ShowRewards once the total is there.
  reveal.Then(view, &RewardWindow::ShowRewards);
  DrawAlive(page, view);
  // Lies over the middle of the large gem on the moon, so the flying gems seem to come out of it.
  view.gems = page.Put<GemParticle>("Gems", {670, 2125, 100, 100});

  auto& ways = DrawWays(page, view);
  DrawDouble(ways, view);
  DrawAgain(ways, view);
}

// --- the first win

namespace {

RewardRenderer& DrawRewardCard(Rectangle& page, float x) {
  const Box box{x, 940, 416, 430};
  auto& card = game::Card(page, "Reward", box);
  auto& view = card.object.Add<RewardRenderer>();
  view.icon = card.Draw(Icon::Gem, {x + 118, 1140, 180, 180});
  view.description = card.Write("", {x + 16, 970, 384, 140}, {.size = 120});
  return view;
}

/// Adds the reward for a run without damage.
void DrawPerfect(Rectangle& page, UIShortRunsWinWindow& view) {
  auto& perfect = page.Group("Perfect", {72, 1400, 1296, 90});
  perfect.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 24};
  perfect.Draw(Icon::Star, {300, 1405, 80, 80}, game::Accent);
  // The x positions just put the parts in order; the row sets the final ones by the width of the
  // texts.
  const auto write = [&perfect](const char* words, float x) -> engine::Text& {
    auto& text = perfect.Write(words, {x, 1400, 400, 90}, {.size = 92, .color = game::Accent});
    text.hugs = true;
    return text;
  };
  write("NOT A SCRATCH", 400);
  view.perfectReward = write("", 820);
  view.perfectRow = perfect;
}

}  // namespace

void DrawWinWindow(engine::SceneObject& object) {
  auto& window = engine::Screen(object, game::WindowOrder);
  auto& view = object.Add<UIShortRunsWinWindow>();
  Reveal reveal(window, view);
  auto& page = game::AddPage(window, "Page", 2440);
  reveal.MoonAt(page, MoonPlace).Draw(Icon::GoldCup, {570, 2002, 300, 300});
  view.title = page.Write("", {72, 1700, 1296, 240}, {.size = 220});
  reveal.Row(*view.title);

  auto& earned = page.Group("Earned", {72, 1500, 1296, 190});
  earned.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 30};
  earned.Draw(Icon::Gem, {400, 1525, 140, 140});
  auto& amount = earned.Write("0", {560, 1500, 400, 190}, {.size = 200});
  amount.hugs = true;
  auto& counter = amount.object.Add<CurrencyRenderer>();
  counter.currencyText = amount;
  view.earnings = counter;
  reveal.Row(earned);

  // Sets `view.perfectRow`, which the next line reads.
  DrawPerfect(page, view);
  reveal.Row(*view.perfectRow);

  auto& cards = page.Group("Rewards", {72, 940, 1296, 430});
  cards.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 24};
  // The step of 440 is a card's width of 416 and a gap of 24, so the third card ends at 1368.
  for (const float x : {72.f, 512.f, 952.f}) view.cards.push_back(DrawRewardCard(cards, x));
  // Queued before the cards' row, so ShowReward has its turn before the cards come into view.
  reveal.Then(view, &UIShortRunsWinWindow::ShowReward);
  reveal.Row(cards);

  auto& twice =
      AddClickSound(game::DarkButton(page, "DOUBLE", {402, 690, 636, 200}, Icon::Film, 120));
  view.doubleButton = twice;
  reveal.Row(twice);
  // This window has no RESTART, so it does without DrawWays. COLLECT takes the part of NEXT and is
  // the last thing to appear.
  view.nextButton = AddClickSound(game::MainButton(page, "COLLECT", MainPlace));
  reveal.Then<FinalWindow>(view, &FinalWindow::ShowNextButton);
}

}  // namespace classic
