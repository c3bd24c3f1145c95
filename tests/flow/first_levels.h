// Whoever is new rides badly, and must get on all the same. A clumsy rider on the first bike, who
// has bought nothing, begins a level anew until he has passed it.
#pragma once
#include "finish/finish.h"
#include "race/race.h"
#include "whole_game.h"

namespace game {

struct LevelTries {
  int tries = 0;  // with the one that got him on
  int crashes = 0;
  bool isPassed = false, isWon = false;  // a narrow loss is passed too
  double seconds = 0;                    // of all tries
};

/// At most so many. `level` as files count, from 0.
inline LevelTries PassLevel(int level, int seed, int most,
                            app::Pilot::Manner manner = app::Pilot::Manner::Clumsy) {
  constexpr double Longest = 400;  // s for one try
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
  while (!result.isPassed && result.seconds < most * Longest) {
    game.Frame();
    result.seconds += engine::Time::FrameLength;
    if (result.tries >= most) break;
  }
  return result;
}

}  // namespace game
