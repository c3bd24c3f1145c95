// Whoever has won can tell others.
#include <gtest/gtest.h>

#include "app/game.h"
#include "classic/levels/played_level.h"
#include "classic/results/result_window.h"
#include "classic/results/share_button.h"
#include "classic/scenes/results.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/log.h"
#include "engine/ui/interface.h"
#include "support/folder.h"

namespace classic {
namespace {

TEST(ShareButton, keeps_a_picture_of_the_result_and_says_that_the_text_is_copied) {
  engine::log::Capture log;
  const test::Folder place;
  setenv("XDG_CACHE_HOME", place.path.c_str(), 1);
  engine::Window window({.mode = engine::WindowMode::Offscreen, .width = 180, .height = 320});
  engine::Input input;
  app::Game game({.assets = "assets", .scene = "ClassicSplash"});
  game.services.AddInstance(window);
  game.services.AddInstance(input);
  auto& result = game.world.Create("Result", DrawResultWindow);
  result.Get<ResultWindow>()->Initialize({.status = "WELL DONE", .isFinish = true});
  game.world.Frame(false);
  result.Get<ResultWindow>()->shareButton->Act();
  window.Swap();
  EXPECT_TRUE(std::filesystem::exists(place.path / "corvanta3d" / "shared img.png"));
  const std::string& notice = result.Get<ResultWindow>()->shareButton->notice->text;
  EXPECT_TRUE(notice.starts_with("Copied!")) << notice;
  unsetenv("XDG_CACHE_HOME");
}

TEST(ShareButton, has_words_for_every_mode) {
  PlayedLevel played;
  played.GameType = GameType::Normal;
  EXPECT_EQ(WinShareButton::MessageFor(played, 12), "Just passed level 12 in Corvanta 3D");
  played.GameType = GameType::RaceKnockout;
  EXPECT_EQ(WinShareButton::MessageFor(played, 12), "Knockout in Corvanta is so hard");
  EXPECT_EQ(EndlessWindowShareButton::MessageFor(71), "My place in Endless mode: 71");
}

}  // namespace
}  // namespace classic
