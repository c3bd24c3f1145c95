// What is seen over a run, after its board.
#include "classic/scenes/run_hud.h"

#include "classic/hud/gem_counter.h"
#include "classic/hud/level_progress_bar.h"
#include "classic/hud/run_hud.h"
#include "classic/scenes/night.h"
#include "hud/game_hud.h"
#include "templates/game_hud.h"

namespace classic {

using game::Icon, game::White;

namespace {

/// The player's bar with his plate, three thin ones for rivals, and the gate at their end.
LevelProgressBar& DrawWay(Rectangle& hud) {
  constexpr float Left = 72, Width = 1160;
  auto& way = hud.Group("Way", {Left, 2300, Width, 140}, Hold::Top);
  auto& view = way.object.Add<LevelProgressBar>();
  const auto bar = [&](const char* name, float y, float height) -> engine::Dashes& {
    auto& dashes = way.Put<engine::Dashes>(name, {Left, y, Width, height});
    dashes.count = 40;
    dashes.fill = 0;
    dashes.empty = game::Night.WithAlpha(0.45f);
    return dashes;
  };
  for (const float y : {2374.f, 2344.f, 2314.f}) {
    auto& rival = bar("Rival", y, 12);
    constexpr float Side = 32;
    auto& diamond =
        rival.Put<engine::Slab>("End", {Left - Side / 2, y + 6 - Side / 2, Side, Side});
    diamond.cut = Side / 2;
    view.bars.push_back({rival, diamond});
  }
  auto& yours = bar("Yours", 2404, 26);
  yours.color = game::Accent;
  yours.empty = game::Night4.WithAlpha(0.75f);
  auto& plate = game::AddPlate(yours, "", {Left - 33, 2378, 66, 78}, game::PlateKind::You);
  plate.Draw(Icon::Below, {Left - 14, 2404, 28, 28}, game::Ink);
  view.bars.insert(view.bars.begin(), {yours, plate});
  view.gate = hud.Draw(Icon::Gate, {1254, 2322, 116, 116}, White, Hold::Top);
  return view;
}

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
  amount.hugs = true;
  auto& more = gems.Write("", {1016, 1800, 352, 90},
                          {.size = 90, .color = Gems, .outline = 6, .align = engine::Align::Right});
  more.object.name = "Multiplied";
  auto& view = gems.object.Add<GemCnt_Renderer>();
  view.text = amount;
  view.multiplier = more;
  auto& motion = gems.Animate();
  motion.State("Rest").When("Multiplies", 0).To(more, {.alpha = 0}, 0);
  motion.State("GemUI_Add").From(icon, {.scale = 1.35f}, 0.16f).To(more, {.alpha = 0}, 0);
  motion.State("GemUI_Multipler")
      .From(more, {.y = -40, .alpha = 0}, 0.24f)
      .At(1.6f)
      .To(more, {.y = 40, .alpha = 0}, 0.25f);
  view.animator = motion;
}

}  // namespace

void DrawRunHud(engine::SceneObject& run) {
  auto& part = run.Add<RunHud>();
  auto& object = run.Child("RunHud");
  auto& hud = engine::Screen(object);
  auto& view = object.Add<game::GameHUD>();
  part.screen = object;
  part.view = view;
  part.progress = DrawWay(hud);
  templates::DrawHealth(hud);
  templates::DrawPause(hud, view);
  templates::DrawNitro(hud, view);
  templates::DrawHints(hud, view);
  DrawGems(hud);
  auto& motion = hud.Animate();
  motion.State("Open").From(hud, {.y = 120, .alpha = 0}, 0.3f);
  motion.State("Away").When("Away", true).To(hud, {.y = 120, .alpha = 0}, 0.3f);
  view.animator = motion;
  object.SetActive(false);
}

}  // namespace classic
