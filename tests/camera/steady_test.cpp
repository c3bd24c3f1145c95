/*
 * Plays whole games and checks that the picture moves steadily except at the expected cuts.
 * CutsUntil runs the game frame by frame, lets the watch look at each one, and returns how many
 * cuts were added. The tests chain such calls, one for each part of a race or crash.
 */
#include <gtest/gtest.h>

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "flow/whole_game.h"
#include "support/steady_watch.h"

namespace game {
namespace {

using engine::Time;

/// Plays until `isOver` returns true. Returns the number of cuts.
template <class Condition>
int CutsUntil(WholeGame& game, SteadyWatch& watch, Condition isOver) {
  constexpr float Longest = 90;  // s
  // The watch counts on through the whole test, so only the difference belongs to this part.
  const int before = watch.cuts;
  // Ends a part that never finishes: after 90 s it reports the state and leaves the loop, so the
  // test goes on with its next check.
  for (float left = Longest; !isOver(); left -= Time::RealDelta()) {
    if (left < 0) {
      ADD_FAILURE() << "still in " << game.levelMachine.ActiveStateName();
      break;
    }
    game.Frame();
    EXPECT_EQ(watch.Look(), "") << game.levelMachine.ActiveStateName() << " at " << Time::Now()
                                << " s";
  }
  return watch.cuts - before;
}

TEST(SteadyPicture, jumps_only_at_cuts_from_the_lobby_to_the_finish) {
  constexpr int Level = 21;  // here the sun is far beside the road
  WholeGame game({.level = Level, .hasPilot = true, .hasLobby = true});
  SteadyWatch watch(game.Get<engine::Graphics>());
  EXPECT_EQ(CutsUntil(game, watch, [&] { return game.levelMachine.IsIn<LevelStates::RaceLoop>(); }),
            1)
      << "the start line";
  EXPECT_EQ(CutsUntil(game, watch, [&] { return game.levelMachine.IsIn<LevelStates::End>(); }), 1)
      << "the winner";
  game.pilot.reset();  // would start the next race at once
  float left = 3;      // s
  // The condition is asked once per frame, so it can count down the three seconds itself.
  EXPECT_EQ(CutsUntil(game, watch, [&] { return (left -= Time::RealDelta()) < 0; }), 0);
}

TEST(SteadyPicture, jumps_only_at_cuts_during_a_crash) {
  WholeGame game({.level = 6, .hasPilot = true});
  SteadyWatch watch(game.Get<engine::Graphics>());
  constexpr float Fast = 70;  // m/s
  const auto player = [&] { return game.race.player; };
  // The player does not exist at first, so that is tested before the speed. The cuts up to here
  // are ignored.
  CutsUntil(game, watch, [&] { return player() && player()->Get<CarControl>()->speed > Fast; });
  player()->Get<MotoDeath>()->Die();
  EXPECT_EQ(CutsUntil(game, watch, [&] { return !player()->Get<MotoDeath>()->IsDied(); }), 3)
      << "to bike and rider, to the rider alone, and back to the race";
}

TEST(SteadyPicture, jumps_only_at_cuts_in_the_classic_game) {
  WholeGame game({.hasPilot = true, .scene = "ClassicSplash/Normal"});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  // Created only after the race has begun, so that cuts before it do not count.
  SteadyWatch watch(game.Get<engine::Graphics>());
  float left = 10;  // s
  EXPECT_EQ(CutsUntil(game, watch, [&] { return (left -= Time::RealDelta()) < 0; }), 0);
  const auto death = game.race.player->Get<MotoDeath>();
  death->Die();
  EXPECT_EQ(CutsUntil(game, watch, [&] { return !death->IsDied(); }), 3) << "a fall";
  EXPECT_EQ(CutsUntil(game, watch, [&] { return game.levelMachine.IsIn<LevelStates::End>(); }), 1)
      << "the winner";
}

}  // namespace
}  // namespace game
