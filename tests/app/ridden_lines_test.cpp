#include "app/ridden_lines.h"

#include "../flow/whole_game.h"
#include "support/folder.h"

namespace app {
namespace {

TEST(RiddenLines, are_saved_in_a_new_folder_and_an_error_says_if_that_fails) {
  const test::Folder folder;
  game::WholeGame game({.level = 3, .hasPilot = true});
  const RiddenLines lines(game.game.services, folder.path / "new" / "lines.json");
  const RiddenLines nowhere(game.game.services, "/dev/null/lines.json");
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Run(3);
  game.race.End(game::RaceResult::Won, 1);
  EXPECT_TRUE(std::filesystem::exists(folder.path / "new" / "lines.json"));
  EXPECT_NE(game.log.Errors().find("the line of level 3 is not kept"), std::string::npos);
}

}  // namespace
}  // namespace app
