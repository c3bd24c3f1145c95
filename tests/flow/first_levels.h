// Measures how hard a level is for new players. A clumsy pilot on the first bike, without upgrades,
// repeats the level until it is passed.
#pragma once
#include "finish/finish.h"
#include "race/race.h"
#include "whole_game.h"

namespace game {

struct LevelTries {
  int tries = 0;  // number of tries, including the successful one
  int crashes = 0;
  // A level also counts as passed if the player lost by very little.
  bool isPassed = false, isWon = false;
  double seconds = 0;  // duration of all tries
};

/// Rides a level until it is passed, but at most `most` times. `level` counts from 0.
inline LevelTries PassLevel(int level, int seed, int most,
                            app::Pilot::Manner manner = app::Pilot::Manner::Clumsy) {
  constexpr double LongestTry = 400;  // s
  LevelTries result;
  engine::random::Seed(static_cast<uint64_t>(seed));
  WholeGame game({.level = level, .hasPilot = true});
  game.pilot->manner = manner;
  auto& race = game.Get<Race>();
  race.Crashed.Add(&game, [&](RaceState::Object bike) { result.crashes += bike == race.player; });
  race.Ended.Add(&game, [&] {
    ++result.tries;
    result.isPassed = race.result != RaceResult::Lost;
    result.isWon = race.result == RaceResult::Won;
  });
  while (!result.isPassed && result.seconds < most * LongestTry) {
    game.Frame();
    result.seconds += engine::Time::RealDelta();
    if (result.tries >= most) break;
  }
  return result;
}

}  // namespace game
