// Presses the back key at moments when the button that answers it is not there yet.
#include "bike/moto_death.h"
#include "flow/whole_game.h"
#include "menu/finished_lessons.h"
#include "support/own_level.h"

namespace game {
namespace {

// Each test brings a whole game to a moment of change, sends one full press of the back key
// through the simulated input, and lets time run until the effect shows. A check never repeats its
// key press, so the game itself has to keep the request until it can carry it out.
struct Back : WholeGame {
  using WholeGame::WholeGame;

  // The frame between press and release lets the game see the key held down, and the last frame
  // lets it see the release.
  void PressBack() {
    input.Press(engine::Key::Back);
    Frame();
    input.Release(engine::Key::Back);
    Frame();
  }
  bool IsPaused() { return levelMachine.IsIn<LevelStates::Pause>(); }
};

TEST(BackKey, closes_a_window_that_still_opens) {
  Back game({.level = 12, .hasLobby = true, .player = FinishLessons});
  ASSERT_TRUE(game.Press("GARAGE")) << game.Buttons();
  game.Run(0.1);
  ASSERT_FALSE(game.Find("HOME")) << "too late to test this";
  game.PressBack();
  game.Run(1.5);
  EXPECT_TRUE(game.Find("START")) << game.Buttons();
}

TEST(BackKey, pauses_a_race_as_soon_as_that_is_possible) {
  Back game({.change = test::BecomesOwn("city_fast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::DragRace>());
  game.Run(1);
  game.PressBack();
  ASSERT_TRUE(game.RunUntil([&] { return game.IsPaused(); })) << "after GO";
  ASSERT_TRUE(game.Press("RESUME"));
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  game.race.player->Get<MotoDeath>()->Die();
  game.Run(0.5);
  game.PressBack();
  // PressBack has run two frames by now, and the fall must still hold the pause back. The same
  // press then has to pause the game within 5 s.
  EXPECT_FALSE(game.IsPaused());
  EXPECT_TRUE(game.RunUntil([&] { return game.IsPaused(); }, 5)) << "after the fall";
}

TEST(BackKey, works_at_the_same_moments_in_the_classic_game) {
  const auto isKnown = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 1); };
  // The moments are counted from the first frame in which the race has a player, and each is tried
  // in a new game.
  for (const float after : {0.f, 1.f, 2.f, 3.f}) {
    Back run({.level = {}, .scene = "ClassicSplash/Normal", .settings = isKnown});
    ASSERT_TRUE(run.RunUntil([&] { return static_cast<bool>(run.race.player); }));
    run.Run(after);
    run.PressBack();
    EXPECT_TRUE(run.RunUntil([&] { return run.IsPaused(); }, 10)) << after;
  }
}

}  // namespace
}  // namespace game
