// Tests that the HUD of a race needs few draw calls, and that HUD and windows behave the same when
// the game runs without a picture.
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

/// Opens the race HUD and windows without a race.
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

TEST(Templates, a_whole_hud_needs_few_draw_calls) {
  constexpr int Width = 360;
  Window window({.mode = WindowMode::Offscreen, .width = Width, .height = 640});
  InterfacePainter painter;
  Screens screens;
  screens.Open("GameHud");
  // Waits until the whole HUD is visible.
  for (int frame = 0; frame < 90; ++frame) screens.game.world.Frame();
  painter.Draw(screens.interface.Paint(Width), window.Area());
  // Elements that are drawn together share a draw call. The limit leaves room for some separate
  // ones.
  EXPECT_LE(painter.DrawCalls(), 16);
}

/// Opens the HUD and lets the text of a trick disappear. Returns a list of the elements that react
/// to touches in each frame.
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

TEST(Templates, behave_the_same_with_and_without_drawing) {
  const std::string headless = Play(false);
  EXPECT_FALSE(headless.empty());
  EXPECT_EQ(headless, Play(true));
}

}  // namespace
