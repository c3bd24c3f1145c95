/*
 * Plays a race to its end and checks that the ridden line creates its missing folder, while a path
 * that can't be written or that holds other data leads to a logged error.
 */
#include "app/ridden_lines.h"

#include "../flow/whole_game.h"
#include "engine/device/files.h"
#include "support/folder.h"

namespace app {
namespace {

TEST(RiddenLines, are_saved_in_a_new_folder_and_never_over_another_file) {
  const test::Folder folder;
  const auto save = folder.path / "save.json";
  engine::WriteWholeFile(save, R"({"Progress": {"Level": 7}})");
  game::WholeGame game({.level = 3, .hasPilot = true});
  const RiddenLines lines(game.game.services, folder.path / "new" / "lines.json");
  // /dev/null is no folder, so nothing can be created below it.
  const RiddenLines nowhere(game.game.services, "/dev/null/lines.json");
  const RiddenLines wrong(game.game.services, save);
  // The race must be under way before End() is called.
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Run(3);
  game.race.End(game::RaceResult::Won, 1);
  EXPECT_TRUE(std::filesystem::exists(folder.path / "new" / "lines.json"));
  EXPECT_NE(game.log.Errors().find("the line of level 3 is not kept"), std::string::npos);
  EXPECT_EQ(engine::ReadWholeFile(save), R"({"Progress": {"Level": 7}})");
}

}  // namespace
}  // namespace app
