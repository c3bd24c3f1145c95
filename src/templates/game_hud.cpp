#include "templates/game_hud.h"

#include "ui/game_hud.h"
#include "ui/kit/kit.h"
#include "ui/speedometer_view.h"

namespace templates {

using namespace engine;
using ui::Accent, ui::Icon, ui::PlateKind, ui::White;

namespace {

void DrawProgress(ui::Rectangle& hud, ui::GameHUD& view) {
  auto& way = hud.Put<Dashes>("Way", {72, 2396, 1296, 12}, Hold::Top);
  way.count = 27;
  way.gap = 12;
  way.fill = 0;
  way.color = White;
  way.empty = White.WithAlpha(0.25f);
  hud.Draw(Icon::Flag, {1316, 2386, 72, 72}, {}, Hold::Top);
  auto& rivals = hud.Group("Rivals", {72, 2318, 1296, 68}, Hold::Top);
  auto& yours = ui::AddPlate(hud, "", {39, 2364, 66, 78}, PlateKind::You, Hold::Top);
  yours.Draw(Icon::Below, {58, 2390, 28, 28}, ui::Ink);
  auto& place = ui::AddPlate(hud, "1", {72, 2029, 208, 242}, PlateKind::You, Hold::Top);

  auto& progress = hud.object.Add<ui::LevelProgressPresenter>();
  progress.way = way;
  progress.playerMark = yours;
  progress.placeText = place.figure;
  progress.rivalsInProgressBar = rivals;
  view.progress = progress;

  auto& behind = hud.object.Add<ui::RivalDistancePresentor>();
  behind.progress = progress;
  behind.sign = ui::Sign(hud, "", {620, 1790, 200, 88}, PlateKind::Danger, Icon::Below, Hold::Top);
}

void DrawSpeed(ui::Rectangle& hud) {
  // Only a part of the circle is used; turned, so that it lies level.
  const auto ring = [&](const char* name, Color color, float fill) -> Ring& {
    auto& speed = ui::AddRing(hud, name, {720, 2104}, 200, 176, color, Hold::Top);
    speed.pieces = 36;
    speed.gap = 9;
    speed.from = 0.1667f;
    speed.to = 0.7778f;
    speed.turn = -10;
    speed.fill = fill;
    return speed;
  };
  ring("SpeedLeft", White.WithAlpha(0.25f), 1);
  auto& view = hud.object.Add<ui::SpeedometerView>();
  view.filler = ring("Speed", White, 0);
  view.speedText = hud.Write("0", {540, 2019, 360, 170}, {.size = 212, .outline = 4}, Hold::Top);
}

void DrawPause(ui::Rectangle& hud, ui::GameHUD& view) {
  auto& pause = ui::DarkButton(hud, "", {1224, 2086, 144, 144}, Icon::Pause, 68, Hold::Top);
  pause.object.name = "Pause";
  pause.face->cut = 36;
  pause.face->fold = 0;
  pause.face->face = {ui::Night2, Color::Hex(0x182244)};
  pause.reach = 24;
  auto& button = hud.object.Add<ui::PauseButton>();
  button.button = pause;
  view.pauseButton = button;
}

void DrawNitro(ui::Rectangle& hud, ui::GameHUD& view) {
  auto& all = hud.Group("Nitro", {1240, 870, 160, 700}, Hold::Share);
  auto& trough = all.Put<Slab>("Trough", {1296, 880, 72, 560});
  trough.cut = 22;
  trough.bevel = 9;
  trough.light = {Color::Hex(0x6274AC), Color::Hex(0x35457A), Color::Hex(0x0F1730)};
  trough.color = ui::Night;
  auto& charge = trough.Put<Dashes>("Charge", {1309, 893, 46, 534});
  charge.count = 10;
  charge.isUpright = true;
  charge.color = Accent;
  charge.empty = {0, 0, 0, 0};
  auto& icon = all.Draw(Icon::Flame, {1282, 1454, 100, 100}, White);
  auto& target = all.Group("Target", {1331, 1160, 2, 2});

  auto& nitro = hud.object.Add<ui::NitroView>();
  nitro.all = all;
  nitro.charge = charge;
  nitro.startMark = charge.Draw(Icon::Mark, {1256, 876, 34, 34}, White);
  nitro.icon = icon;
  nitro.target = target;
  auto& motion = all.Animate();
  motion.State("Hidden").When("Hidden", true).To(all, {.x = 240}, 0.25f);
  motion.State("Add").From(trough, {.scale = 1.08f}, 0.16f);
  motion.State("Full").When("Full", true).To(icon, {.scale = 1.15f}, 0.3f).Loop();
  nitro.animator = motion;
  view.nitroView = nitro;
}

}  // namespace

void DrawGameHud(SceneObject& object) {
  auto& hud = Screen(object);
  auto& view = object.Add<ui::GameHUD>();
  DrawProgress(hud, view);
  DrawSpeed(hud);
  DrawPause(hud, view);
  DrawNitro(hud, view);

  auto& label = hud.Write("", {72, 1614, 1296, 150}, {.size = 150, .outline = 8}, Hold::Top);
  label.object.name = "LevelLabel";
  auto& motion = label.Animate();
  motion.State("Label")
      .From(label, {.x = 900, .alpha = 0}, 0.25f)
      .At(3)
      .To(label, {.x = -900, .alpha = 0}, 0.25f);
  view.levelLabel = label;
  view.motion = motion;
}

}  // namespace templates
