// Draws the display during a run.
#include "classic/scenes/scenes.h"

#include "classic/gates/game_score_mileage.h"
#include "classic/hud/bomb_lamp.h"
#include "classic/hud/endless_progress_bar.h"
#include "classic/hud/game_play_radar.h"
#include "classic/hud/game_timer.h"
#include "classic/hud/gem_counter.h"
#include "classic/hud/knockout_info_panel.h"
#include "classic/hud/level_progress_bar.h"
#include "classic/hud/lives.h"
#include "classic/hud/race_opponent_slot.h"
#include "classic/hud/run_hud.h"
#include "classic/levels/played_level.h"
#include "classic/levels/race_manager.h"
#include "classic/pickups/crystals.h"
#include "classic/scenes/bike_signs.h"
#include "classic/scenes/night.h"
#include "hud/covers_names.h"
#include "hud/game_hud.h"
#include "road/rhd_flipper.h"
#include "templates/game_hud.h"
#include "ui/element_motions.h"

namespace classic {

using game::Icon, game::White;

namespace {

/// Draws bars that show how far everybody has ridden: a thick one for the player, and thin ones for
/// three rivals.
LevelProgressBar& DrawWay(Rectangle& hud) {
  // The group is as wide as the bars, and the marks at the left end stick out of it: they are
  // centred on x = 72, where each bar begins.
  constexpr float Left = 72, Width = 1160;
  auto& way = hud.Group("Way", {Left, 2300, Width, 140}, Hold::Top);
  auto& view = way.object.Add<LevelProgressBar>();
  // Makes an empty bar of 40 dashes. The fill starts at 0, so nothing counts as ridden until the
  // view changes it.
  const auto bar = [&](const char* name, float y, float height) -> engine::Dashes& {
    auto& dashes = way.Put<engine::Dashes>(name, {Left, y, Width, height});
    dashes.count = 40;
    dashes.fill = 0;
    dashes.empty = game::Night.WithAlpha(0.45f);
    return dashes;
  };
  // Index 0 is kept for the player, so the rivals start at 1. Their bars lie below the player's,
  // 30 apart: y is 2374 for the first, 2344 for the second and 2314 for the third. The player's
  // bar is added after them, so its plate is drawn over their diamonds.
  for (size_t i = 1; i < view.bars.size(); ++i) {
    const float y = 2404 - 30 * static_cast<float>(i);
    auto& rival = bar("Rival", y, 12);
    constexpr float Side = 32;
    // A cut of half the side turns the square into a diamond. It is centred on the start of its
    // bar: for the first rival, the square begins at (56, 2364), and its middle is (72, 2380),
    // halfway up the bar of height 12.
    auto& diamond = rival.Put<engine::Slab>("End", {Left - Side / 2, y + 6 - Side / 2, Side, Side});
    diamond.cut = Side / 2;
    view.bars[i] = {rival, diamond};
  }
  auto& yours = bar("Yours", 2404, 26);
  yours.color = game::Accent;
  yours.empty = game::Night4.WithAlpha(0.75f);
  auto& plate = game::AddPlate(yours, "", {Left - 33, 2378, 66, 78}, game::PlateKind::You);
  plate.Draw(Icon::Below, {Left - 14, 2404, 28, 28}, game::Ink);
  view.bars[0] = {yours, plate};
  // The star is centred on the player's thick bar: 2389 + 28 equals 2404 + 13. Its text is a child
  // of the star, so it moves along with it.
  auto& best = way.Draw(Icon::Star, {Left - 28, 2389, 56, 56}, White);
  view.best = best;
  view.bestText = best.Write("", {Left - 170, 2452, 340, 56}, {.size = 56, .outline = 4});
  // The gate hangs in the hud and not in the group, because it stands still behind the end of the
  // bars, which is at x = 1232.
  view.gate = hud.Draw(Icon::Gate, {1254, 2322, 116, 116}, White, Hold::Top);
  return view;
}

/// Draws the progress bar of an endless ride.
void DrawEndlessWay(Rectangle& hud) {
  constexpr float Left = 72, Width = 1296, Y = 2404;
  auto& way = hud.Group("Way", {Left, Y, Width, 26}, Hold::Top);
  auto& view = way.object.Add<EndlessProgressBar>();
  // The view gets the same width as the bar below. Both have to change together, or the marks
  // would no longer match the filled part.
  view.width = Width;
  auto& bar = way.Put<engine::Dashes>("Passed", {Left, Y, Width, 26});
  bar.count = 40;
  bar.color = game::Accent;
  bar.empty = game::Night4.WithAlpha(0.75f);
  view.passed = bar;
  // Puts a mark of 76 by 76 on the left end of the bar, centred on its height: Y - 25 + 38 is Y +
  // 13, the middle of a bar of height 26.
  const auto mark = [&](Sprite icon, Color color) -> engine::Image& {
    return way.Draw(icon, {Left - 38, Y - 25, 76, 76}, color);
  };
  view.timeColor = Neon;
  view.gemsColor = Gems;
  auto& gate = mark(Icon::Gate, Neon);
  view.gate = gate;
  auto& motion = gate.Animate();
  // A duration of 0 hides the gate at once, so it stays out of sight until the state that shows
  // it. That one lets it sink in from 70 above, and the hiding state enlarges it while it fades.
  motion.State("Waits").When("Waits", 0).To(gate, {.alpha = 0}, 0);
  motion.State("EndlessBar_showGate").From(gate, {.y = 70, .alpha = 0}, 0.3f);
  motion.State("EndlessBar_hideGate").To(gate, {.scale = 1.8f, .alpha = 0}, 0.3f);
  view.gateAnimator = motion;
  // Fills one record of the view through the reference: the mark on the bar, the score above it
  // and the bumper. The score is a child of the mark and so travels with it.
  const auto rider = [&](Sprite icon, Color color, EndlessProgressBar::Record& record) {
    auto& place = mark(icon, color);
    record.mark = place;
    record.score =
        place.Write("", {Left - 120, Y + 52, 240, 56}, {.size = 52, .color = color, .outline = 4});
    record.bumper = place.object.Add<game::ElementBumper>();
  };
  rider(Icon::Crown, Color::Hex(0xFFC247), view.leader);
  rider(Icon::Star, White, view.best);
  auto& plate = game::AddPlate(way, "", {Left - 33, Y - 26, 66, 78}, game::PlateKind::You);
  plate.Draw(Icon::Below, {Left - 14, Y, 28, 28}, game::Ink);
  view.user = plate;
  view.distance = hud.Write("", {72, 2230, 700, 130},
                            {.size = 124, .outline = 5, .align = engine::Align::Left}, Hold::Top);
}

// Builds the counter from a dark ground, a row with icon and number, and a text for the
// multiplier. The multiplier is outside the row, so showing it does not push the icon or the
// number aside.
void DrawGems(Rectangle& hud) {
  auto& gems = hud.Group("Gems", {1016, 1910, 352, 100}, Hold::Top);
  auto& ground = gems.Put<engine::Slab>("Ground", {1070, 1900, 318, 118});
  ground.cut = 26;
  ground.color = game::Night.WithAlpha(0.5f);
  auto& row = gems.Group("Row", {1016, 1910, 352, 100});
  row.arrangement = {
      .way = engine::Arrangement::Way::Row, .spacing = 16, .align = engine::Align::Right};
  auto& icon = row.Draw(Icon::Gem, {1180, 1918, 84, 84});
  auto& amount = row.Write("0", {1280, 1910, 88, 100}, {.size = 112, .outline = 4});
  // The text is only as wide as its digits. As the row is aligned to the right, a longer number
  // grows to the left and pushes the icon along, with the spacing of 16 kept.
  amount.hugs = true;
  auto& more = gems.Write("", {898, 1800, 352, 90},  // left of the nitro bar, also on tablets
                          {.size = 90, .color = Gems, .outline = 6, .align = engine::Align::Right});
  more.object.name = "Multiplied";
  auto& view = gems.object.Add<GemCnt_Renderer>();
  view.text = amount;
  view.multiplier = more;
  auto& motion = gems.Animate();
  // The multiplier is invisible at rest, and adding gems hides it too, in case its own state was
  // interrupted. When shown, it rises from 40 below, starts to leave upward at 1.6 s and is gone
  // at 1.85 s.
  motion.State("Rest").When("Multiplies", 0).To(more, {.alpha = 0}, 0);
  motion.State("GemUI_Add").From(icon, {.scale = 1.35f}, 0.16f).To(more, {.alpha = 0}, 0);
  motion.State("GemUI_Multipler")
      .From(more, {.y = -40, .alpha = 0}, 0.24f)
      .At(1.6f)
      .To(more, {.y = 40, .alpha = 0}, 0.25f);
  view.animator = motion;
}

/// Draws the tickets, left of the gems.
void DrawTickets(Rectangle& hud) {
  constexpr Box Place{856, 1900, 196, 118};
  auto& all = hud.Put<engine::Slab>("Tickets", Place, Hold::Top);
  all.cut = 26;
  all.color = game::Night.WithAlpha(0.5f);
  auto& icon = all.Draw(Icon::Ticket, {872, 1922, 76, 76});
  // The renderer sits on the hud's object and not on the panel, because the panel is switched off
  // at the end of this function. It reaches the panel through view.all.
  auto& view = hud.object.Add<TicketCnt_Renderer>();
  view.all = all;
  view.text = all.Write("", {952, 1910, 88, 100}, {.size = 100, .outline = 4});
  auto& motion = icon.Animate();
  motion.State("Add").From(icon, {.scale = 1.5f}, 0.25f);
  view.animator = motion;
  all.object.SetActive(false);
}

/// Draws the lives between the progress bar and the pause button. The text about lost lives appears
/// over the road.
void DrawLives(Rectangle& hud, LivesView& view) {
  constexpr int MostLives = 3;
  constexpr float Y = 2244, Side = 64, Step = 70;
  auto& all = hud.Group("Lives", {1384 - Step * MostLives, Y, Step * MostLives, Side}, Hold::Top);
  // Adds the helmets from right to left: index 0 is at x = 1314, index 1 at 1244 and index 2 at
  // 1174, which is also the left edge of the group. Code that hides helmets by index depends on
  // this order.
  for (int i = 0; i < MostLives; ++i)
    view.helmets.push_back(
        all.Draw(Icon::Helmet, {1384 - Step * static_cast<float>(i + 1), Y, Side, Side}, White));
  auto& words = hud.Write("", {220, 1330, 1000, 170}, {.size = 150, .outline = 8}, Hold::Top);
  view.words = words;
  auto& motion = all.Animate();
  // The words stay invisible at rest. After a lost life they stand over the road until 1.8 s and
  // have faded at 2.2 s.
  motion.State("Rest").To(words, {.alpha = 0}, 0);
  motion.State("Lost")
      .From(all, {.scale = 1.5f}, 0.4f)
      .From(words, {.scale = 1.3f, .alpha = 0}, 0.2f)
      .At(1.8f)
      .To(words, {.alpha = 0}, 0.4f);
  view.animator = motion;
}

/// Draws the names of the rivals below the gems.
void DrawRivals(engine::SceneObject& run, Rectangle& hud, int count) {
  constexpr float Left = 900, Right = 1388, Height = 64;
  // On tablets, the names get smaller and move toward this point, which is left of the nitro bar.
  constexpr Vector2 LeftOfNitro{780, 1900};
  for (int i = 0; i < count; ++i) {
    // The rows go downward in steps of 74: the first is at y = 1806, the second at 1732. The same
    // index goes into view.number, which ties a row to its rival.
    const float y = 1806 - (Height + 10) * static_cast<float>(i);
    auto& row = hud.Group("Rival", {Left, y, Right - Left, Height}, Hold::Top);
    auto& view = run.Add<RaceOpponentSlotUI>();
    view.number = static_cast<size_t>(i);
    view.all = row;
    templates::ShrinkOnTablets(row, {Left, y, Right - Left, Height}, LeftOfNitro);
    view.name = row.Write("", {Left, y, 330, Height},
                          {.size = 60,
                           .outline = 8,
                           .outlineColor = game::Outline,  // dark enough in front of the moon
                           .align = engine::Align::Right});
    view.flag = row.Draw(Icon::Flag, {Left + 346, y + 8, 72, 48});
    // The mark and the cross share one centre, 28 left of the right edge. The cross starts
    // switched off, so that at first only the mark is visible.
    auto& mark = row.Put<engine::Slab>("Mark", {Right - 48, y + 12, 40, 40});
    mark.cut = 20;
    view.mark = mark;
    view.cross = row.Draw(Icon::Cross, {Right - 54, y + 6, 52, 52}, game::Danger);
    view.cross->object.SetActive(false);
  }
}

/// Draws the three kinds of crystals side by side below the gems.
void DrawCrystals(Rectangle& hud, CrystalInfo& view) {
  constexpr Color Colors[]{Color::Hex(0xFF6E84), Color::Hex(0x4FA8F4), Color::Hex(0xFFA050)};
  constexpr float Y = 1796, Step = 112, Side = 44;
  // The loop runs over the view's entries but also indexes Colors, so Colors needs at least as
  // many entries. Counting back from the right edge, three kinds land at x = 1032, 1144 and 1256.
  for (size_t kind = 0; kind < view.infos.size(); ++kind) {
    const float x = 1256 - Step * static_cast<float>(view.infos.size() - 1 - kind);
    auto& sign = hud.Put<engine::Slab>("Crystal", {x, Y + 18, Side, Side}, Hold::Top);
    sign.cut = Side / 2;
    sign.color = Colors[kind];
    view.infos[kind] =
        hud.Write("0", {x + Side + 8, Y, 60, 80},
                  {.size = 72, .outline = 4, .align = engine::Align::Left}, Hold::Top);
  }
}

// Returns the view, because DrawRunHud stores it in the RunHud component and switches its object
// off until it is needed.
UIGameTimer& DrawClock(Rectangle& hud) {
  auto& text = hud.Write("0:00", {470, 2030, 500, 220}, {.size = 212, .outline = 6}, Hold::Top);
  text.object.name = "Clock";
  auto& view = text.object.Add<UIGameTimer>();
  view.timer = text;
  view.normal = White;
  view.medium = Color::Hex(0xFF8F50);
  view.low = game::Danger;
  view.added = game::Accent;
  return view;
}

/// Draws the bomb's lamp, left of the clock.
engine::SceneObject& DrawBombLamp(Rectangle& hud) {
  constexpr Vector2 Middle{490, 2140};
  constexpr float Radius = 32, GlowRadius = 110;
  auto& all = hud.Group(
      "Bomb", {Middle.x - GlowRadius, Middle.y - GlowRadius, 2 * GlowRadius, 2 * GlowRadius},
      Hold::Top);
  auto& view = all.object.Add<BombLamp>();
  // The order matters, as later elements cover earlier ones: first the glow, then the rim from
  // radius 32 to 40, and last the lamp. Its inner radius of 0 makes it a full disc that fills the
  // hole of the rim.
  view.glow = all.Put<Glow>(
      "Glow", {Middle.x - GlowRadius, Middle.y - GlowRadius, 2 * GlowRadius, 2 * GlowRadius});
  game::AddRing(all, "Rim", Middle, Radius + 8, Radius, game::Night.WithAlpha(0.8f));
  view.lamp = game::AddRing(all, "Lamp", Middle, Radius, 0, White);
  view.sound = all.object.Add<engine::AudioSource>();
  view.tick = "sounds/Countdown.ogg";
  view.colors = {.main = Gems, .alarm = Color::Hex(0xFFC700), .critical = Color::Hex(0xFF2400)};
  return all.object;
}

/// Draws the number of metres that the player has ridden. Only the player's first run shows this
/// number.
void DrawMileage(Rectangle& hud, GameScoreMileage& mileage) {
  auto& text = hud.Write("", {72, 2230, 700, 110},
                         {.size = 100, .outline = 5, .align = engine::Align::Left}, Hold::Top);
  text.object.name = "Mileage";
  auto& view = text.object.Add<GameScoreMileageUI>();
  view.text = text;
  view.mileage = mileage;
}

// Builds the radar from back to front: ground, road, gate line, then the marks. The view gets
// references to the parts, and the marks for rivals, police and stars go into its lists in the
// order of the loops.
void DrawRadar(Rectangle& hud) {
  constexpr Box Field{72, 1010, 176, 700};
  auto& all = hud.Group("Radar", Field, Hold::Top);  // below all other displays on this side
  // On tablets the radar shrinks toward its upper left corner, (72, 1710), so it keeps its
  // distance from the left edge.
  templates::ShrinkOnTablets(all, Field, {Field.x, Field.y + Field.height});
  auto& ground = all.Put<engine::Slab>("Ground", Field);
  ground.cut = 30;
  ground.bevel = 5;
  ground.light = {game::Night5, game::Night4, game::Night3};
  ground.color = game::Night.WithAlpha(0.55f);
  all.object.Add<game::CoversNames>().sign = ground;
  auto& view = all.object.Add<GamePlayRadar>();
  view.hand = hud.world.Services()->Get<game::RHDFlipper>().Hand();
  view.road = all.Put<RadarRoad>("Road", Field.Inside(10));
  auto& gate = all.Put<engine::Slab>("Gate", {84, 1690, 152, 10});
  gate.cut = 3;
  gate.color = Neon;
  view.gate = gate;
  // Draws the player's mark before the other marks, so that marks of nearby bikes cover it.
  view.player = all.Draw(Icon::Above, {128, 1112, 64, 64}, game::Accent);
  constexpr int Rivals = 3, Stars = 3;
  constexpr int Police = Stars + 1;  // three police bikes and the police van
  for (int i = 0; i < Rivals; ++i) {
    auto& rival = all.Put<engine::Slab>("Rival", {144, 1100, 32, 32});
    rival.cut = 16;
    // A rival's mark is a plain slab without an image, so the second value is null, and code that
    // reads this list has to expect that. For the police, both values refer to the same shield.
    view.rivals.push_back({rival, nullptr});
  }
  for (int i = 0; i < Police; ++i) {
    auto& shield = all.Draw(Icon::Police, {136, 1050, 50, 50}, game::Inactive);
    view.police.push_back({shield, shield});
  }
  // The stars stand in a row just above the field, which ends at y = 1710. They start in the
  // inactive colour, at x = 78, 136 and 194.
  for (int i = 0; i < Stars; ++i)
    view.stars.push_back(
        all.Draw(Icon::Star, {78 + 58 * static_cast<float>(i), 1724, 52, 52}, game::Inactive));
  auto& motion = all.Animate();
  // Starts from red and returns to the ground's own colour within 0.8 s, so it reads as a short
  // flash.
  motion.State("RadarEnemy_LoockAt").From(ground, {.color = game::Danger}, 0.8f);
  view.animator = motion;
}

// The title is fixed, while the place starts empty and is filled through the view. The component
// sits on the panel itself, which is also what both animations scale.
void DrawKnockout(Rectangle& hud) {
  constexpr Box Field{296, 2060, 872, 164};
  auto& panel = hud.Put<engine::Slab>("Knockout", Field, Hold::Top);
  panel.cut = 34;
  panel.bevel = 5;
  panel.light = {game::Night5, game::Night4, game::Night3};
  panel.color = game::Night.WithAlpha(0.62f);
  panel.Draw(Icon::Knock, {336, 2090, 104, 104}, White);
  panel.Write("KNOCKOUT", {464, 2062, 430, 160}, {.size = 112, .align = engine::Align::Left});
  auto& view = panel.object.Add<KnockoutInfoPanel>();
  view.place = panel.Write("", {900, 2062, 236, 160}, {.size = 132, .align = engine::Align::Right});
  view.panel = panel;
  auto& motion = panel.Animate();
  motion.State("Warn").To(panel, {.scale = 1.06f}, 0.4f, engine::Ease::Blink3);
  motion.State("GateRide").From(panel, {.scale = 1.12f, .color = game::Accent}, 0.5f);
  view.animator = motion;
}

}  // namespace

// Puts the visible elements on a child object with its own screen, and the RunHud component on the
// run. That component keeps references to the screen, the timer, the lamp and others, so it can
// reach them while the child is switched off.
void DrawRunHud(engine::SceneObject& run) {
  auto& part = run.Add<RunHud>();
  auto& object = run.Child("RunHud");
  auto& hud = engine::Screen(object);
  auto& view = object.Add<game::GameHUD>();
  object.Add<game::RoadWords>();
  part.screen = object;
  part.view = view;
  templates::DrawDarkness(hud, view);
  const auto& played = run.world.Services()->Get<PlayedLevel>();
  // An endless ride has no end to measure against, so it gets its own bar, and part.progress is
  // not set there. Code that uses it has to check the mode or the pointer first.
  if (played.IsEndless())
    DrawEndlessWay(hud);
  else
    part.progress = DrawWay(hud);
  templates::DrawHealth(hud);
  templates::DrawPause(hud, view);
  templates::DrawNitro(hud, view);
  templates::DrawHints(hud, view);
  templates::DrawShield(hud, view, {684, 1960, 72, 72});
  DrawGems(hud);
  DrawTickets(hud);
  DrawLives(hud, run.Add<LivesView>());
  if (played.CurrentJob.gems > 0) DrawCrystals(hud, run.Add<CrystalInfo>());
  DrawDamagePanel(hud, DrawCarDamage(run));
  DrawBoosterSign(hud);
  part.timer = DrawClock(hud);
  part.lamp = DrawBombLamp(hud);
  part.timer->object.SetActive(false);  // hidden until there is a time limit
  part.lamp->SetActive(false);
  // The mileage is added to each run and stored, but its text is drawn only without a manager.
  part.mileage = run.Add<GameScoreMileage>();
  if (!played.manager) DrawMileage(hud, *part.mileage);
  if (played.GameType == GameType::RaceKnockout) DrawKnockout(hud);
  // The count decides how many rows and slot components are made: KnockoutRivals in a knockout,
  // and a single one in any other race.
  if (played.IsRace())
    DrawRivals(run, hud,
               played.GameType == GameType::RaceKnockout ? RaceManager::KnockoutRivals : 1);
  if (played.IsRace() || played.CurrentJob.HasPolice() || played.IsEndless()) DrawRadar(hud);
  templates::AnimateHud(hud, view);
  // The whole display starts hidden. It can be switched on later through part.screen, which refers
  // to this object.
  object.SetActive(false);
}

}  // namespace classic
