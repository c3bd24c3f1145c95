// Tests the button that lets a winner share the result.
#include <gtest/gtest.h>

#include <fstream>

#include "app/game.h"
#include "classic/levels/job_manager.h"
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

TEST(ShareButton, saves_a_picture_of_the_result_and_says_so) {
  engine::log::Capture log;
  const test::Folder place;
  // Sends the search for the user's folders to the temporary one, where the file written next
  // names a picture folder with a Cyrillic name. The variable belongs to the whole process, so it
  // is removed at the end.
  setenv("XDG_CONFIG_HOME", place.path.c_str(), 1);
  std::ofstream(place.path / "user-dirs.dirs")
      << "# folders\nXDG_PICTURES_DIR=\"" << place.path.string() << "/Снимки\"\n";
  engine::Window window({.mode = engine::WindowMode::Offscreen, .width = 180, .height = 320});
  engine::Input input;
  app::Game game({.assets = "assets", .scene = "ClassicSplash"});
  game.services.AddInstance(window);
  game.services.AddInstance(input);
  // No level was started here, so the test itself connects the played level to its job manager.
  game.services.Get<PlayedLevel>().manager = &game.services.Get<JobManager>();
  auto& result = game.world.Create("Result", DrawResultWindow);
  result.Get<ResultWindow>()->Initialize({.status = "WELL DONE", .isFinish = true});
  result.Get<ResultWindow>()->ShowShareButton();
  game.world.Frame(false);
  // A reference, so each check below sees the current text.
  const std::string& notice = result.Get<ResultWindow>()->shareButton->notice->text;
  // The notice must stay empty in the next frame, because that frame becomes the picture. The file
  // is expected after Swap and the notice in the frame after that, so the order of these calls
  // matters.
  result.Get<ResultWindow>()->shareButton->Act();
  game.world.Frame(false);
  EXPECT_EQ(notice, "") << "the notice would be in the picture";
  window.Swap();
  EXPECT_TRUE(std::filesystem::exists(place.path / "Снимки" / "Corvanta 3D.png"));
  game.world.Frame(false);
  EXPECT_EQ(notice, "Copied! The picture is in Снимки");
  unsetenv("XDG_CONFIG_HOME");
}

TEST(ShareButton, has_a_text_for_every_mode) {
  PlayedLevel played;
  played.GameType = GameType::Normal;
  // Levels count from zero inside, so number 11 is level 12 for the player.
  played.CurrentJob.number = 11;
  EXPECT_EQ(WinShareButton::MessageFor(played), "Just passed level 12 in Corvanta 3D");
  played.GameType = GameType::RaceKnockout;
  EXPECT_EQ(WinShareButton::MessageFor(played), "Knockout in Corvanta is so hard");
  EXPECT_EQ(EndlessWindowShareButton::MessageFor(71), "My place in Endless mode: 71");
}

}  // namespace
}  // namespace classic
