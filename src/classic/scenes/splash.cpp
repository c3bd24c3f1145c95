// Draws the splash screen with the game's name.
#include "classic/scenes/scenes.h"

#include "classic/journal/session_keeper.h"
#include "classic/menu/fade_screen.h"
#include "classic/menu/main_menu_loader.h"
#include "classic/menu/zelq_initializer.h"
#include "classic/scenes/night.h"
#include "classic/video/ad_serving.h"
#include "sound/sound_silencer.h"

namespace classic {

namespace {

/// Adds the components that stay until the program ends.
void DrawSession(engine::SceneObject& session) {
  session.Add<CrashlyticsAutoKeySetter>();
  // The right side of an assignment is evaluated first, so the silencer is added before the
  // component that refers to it.
  session.Add<AdsStateSetter>().silencer = session.Add<game::legacy::SoundSilencer>();
}

/// Adds three progress bars, which look like the lanes of a road.
void DrawLanes(Rectangle& screen, MainMenuLoader& loader, engine::Animator& motion) {
  constexpr int Lanes = 3;
  for (int i = 0; i < Lanes; ++i) {
    const float inset = 60 * static_cast<float>(i);
    // The lanes share their centre at x 720: x 272 with width 896, then 332 with 776, then 392
    // with 656. The dashes drop with the width, from 30 to 26 and 22.
    auto& lane = screen.Put<engine::Dashes>(
        "Progress", {272 + inset, 470 - 34 * static_cast<float>(i), 896 - 2 * inset, 16});
    lane.count = 30 - 4 * i;
    lane.fill = 0;
    // The second and third lanes are white with an alpha of 0.45 and 0.2.
    lane.color =
        i == 0 ? game::Accent : game::White.WithAlpha(0.7f - 0.25f * static_cast<float>(i));
    loader.progresses.push_back(lane);
    motion.State("Close").To(lane, {.alpha = 0}, MainMenuLoader::CloseTime);
  }
}

}  // namespace

// Draws the picture, then wires it up: MainMenuLoader receives the lanes and the animator,
// UIFadeScreen the dark plate. The loader must exist before DrawLanes, which adds the bars to it.
void DrawSplash(engine::SceneObject& scene) {
  constexpr Vector2 MoonPlace{720, 1180};
  constexpr float Radius = 520;
  auto& screen = engine::Screen(scene);
  DrawNight(screen, MoonPlace.y);
  const MoonParts sky = Moonrise(screen, MoonPlace, Radius);
  auto& name = screen.Group("Name", {72, 620, 1296, 500});
  name.Write("CORVANTA", {72, 830, 1296, 290}, {.size = 380});
  name.Write("3D", {72, 660, 1296, 120}, {.size = 150}).color = game::Accent;

  scene.world.KeepAcrossScenes(scene.world.Create("Session", DrawSession));
  scene.Add<ZelqInitializer>();
  auto& loader = scene.Add<MainMenuLoader>();
  auto& motion = screen.Animate(engine::InRealTime);
  // Leaves only what the next loading screen shows, too: a smaller moon.
  sky.sun.ChangePivot({0.5f, 0});
  // Dividing by the radius of 520 makes the moon end at exactly LoadingMoonRadius. The lanes use
  // the same CloseTime.
  motion.State("Close")
      .To(name, {.alpha = 0}, MainMenuLoader::CloseTime)
      .To(sky.sun, {.scale = LoadingMoonRadius / Radius}, MainMenuLoader::CloseTime);
  DrawLanes(screen, loader, motion);
  auto& dark = game::Plain(screen, "Dark", game::WholeScreen, {game::Night}, Hold::Fill);
  scene.Add<UIFadeScreen>().plate = dark;

  // These are start values: the name and the sun end where they were placed above.
  motion.State("Open")
      .From(sky.line, {.scale = 0}, 0.3f)
      .From(name, {.y = -40, .alpha = 0}, 0.5f)
      .At(0.15f)
      .From(sky.sun, {.y = -Radius}, 0.7f);
  loader.motion = motion;
}

}  // namespace classic
