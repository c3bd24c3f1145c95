// The race's glass and a window over it, as the graphics card and a machine without one see them.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "app/game.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/log.h"
#include "engine/ui/interface_painter.h"
#include "hud/game_rewards_viewer.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace {

using namespace engine;

/// What a race has on its glass, without the race.
struct Screens {
  log::Capture log;
  Input input;
  app::Game game{{.assets = "assets"}};
  Interface& interface = game.world.System<Interface>();

  Screens() {
    game.services.AddInstance(input);
    game.services.Get<game::PersistenceProgressService>().SetPlayer(
        std::make_unique<game::PlayerData>());
  }
  SceneObject& Open(const char* name) {
    return game.catalogue.Load(name).Result<Template>()->Create(game.world);
  }
};

TEST(Templates, a_whole_hud_is_a_few_drawings) {
  constexpr int Width = 360;
  Window window({.mode = WindowMode::Offscreen, .width = Width, .height = 640});
  InterfacePainter painter;
  Screens screens;
  screens.Open("GameHud");
  for (int frame = 0; frame < 90; ++frame) screens.game.world.Frame();  // it opens late
  painter.Draw(screens.interface.Paint(Width), window.Area());
  // Plain colour is drawn apart from letters and pictures: it costs a third.
  EXPECT_LE(painter.DrawCalls(), 16);
}

/// What can be touched, and where, in each frame while the HUD opens and a trick leaves.
std::string Play(bool isDrawn) {
  Screens screens;
  const SceneObject& hud = screens.Open("GameHud");
  screens.Open("Window/Pause");
  const auto trick = hud.Find("Left/Tricks/OVERTAKE")->Get<game::GameRewardViewer>();
  trick->object.SetActive(true);
  std::string diary;
  for (int frame = 0; frame < 90; ++frame) {
    if (frame == 60) trick->animator.Play("Hide");
    screens.game.world.Frame();
    if (isDrawn) EXPECT_FALSE(screens.interface.Paint(720).indices.empty());
    for (const auto& touchable : screens.interface.Touchables())
      diary += fmt::format("{} {} {}\n", touchable.path, touchable.at.x, touchable.at.y);
  }
  EXPECT_EQ(screens.log.Errors(), "");
  EXPECT_FALSE(trick->object.IsActive());
  return diary;
}

TEST(Templates, behave_the_same_whether_they_are_drawn_or_not) {
  const std::string headless = Play(false);
  EXPECT_FALSE(headless.empty());
  EXPECT_EQ(headless, Play(true));
}

}  // namespace
