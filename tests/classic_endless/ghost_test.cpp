// Tests the bikes that stand beside the endless road. Each one marks where another player's best
// ride ended.
#include "bike/odometer.h"
#include "classic/endless/opponent_visualizer.h"
#include "classic/gates/run_clock.h"
#include "classic/hud/endless_progress_bar.h"
#include "classic/loading/game_loader.h"
#include "classic/run/run.h"
#include "engine/render/world_text.h"
#include "flow/whole_game.h"

namespace classic {
namespace {

TEST(EndlessRide, passes_the_bikes_of_other_players_where_their_best_rides_ended) {
  engine::random::Seed(5);
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  auto& run = game.Get<classic::Run>();
  auto& clock = game.Get<RunClock>();
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Run(20);
  // The ride ends by running out of time once it has covered some distance. The second ride needs
  // that record for its own mark on the bar.
  clock.Timer = 0;
  ASSERT_TRUE(game.RunUntil([&] { return run.IsOver(); }, 30));
  // This is a reference, so the waits below see each later change of the rows without asking for
  // them again.
  const EndlessRows& rows = game.Get<Endless>().Rows();
  EXPECT_TRUE(game.RunUntil([&] { return rows.Player.Score > 0; }, 2))
      << "the new record counts right after RESTART";
  // Waits until the game is back in its menu. There it loads the leaderboard again.
  ASSERT_TRUE(game.RunUntil([&] { return !run.object; }, 60));
  ASSERT_TRUE(game.RunUntil([&] { return !rows.Favorites.empty(); }, 20));
  game.Get<GameLoader>().Play(GameType::Endless);
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Run(2);
  const auto bar = run.object->GetInChildren<EndlessProgressBar>();
  ASSERT_TRUE(game.RunUntil([&] { return bar->leader.metres > 0; }, 20));
  // The leader's distance has just arrived. One more frame lets the bar move its marks before
  // their positions are read.
  game.Frame();
  // The player's own best must lie in the first 80 percent of the bar and the leader beyond it, so
  // the two marks can be told apart.
  EXPECT_LT(bar->best.mark->place.position.x, 0.8f * bar->width);
  EXPECT_GT(bar->leader.mark->place.position.x, 0.8f * bar->width)
      << "a leader far ahead still shows on the bar";
  const auto ghosts = [&] {
    // The search result is compared with npos, which gives 0 or 1, so a text counts once if it has
    // a distance in metres followed by a place.
    int count = 0;
    for (const auto& child : run.object->GetAllInChildren<engine::WorldText>())
      count += child->text.find(" M  #") != std::string::npos;
    return count;
  };
  EXPECT_TRUE(game.RunUntil(
      [&] {
        // The time is filled up before each check, so the ride cannot time out during the 100
        // seconds in which the first ghost has to appear.
        clock.Timer = 60;
        return ghosts() > 0;
      },
      100));
}

}  // namespace
}  // namespace classic
