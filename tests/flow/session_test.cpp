/*
 * Checks two small services on their own, without the whole game. One reports each start and end
 * of control to its listeners, even a repeated start; the other counts whole seconds, and only
 * while it plays and game time moves.
 */
#include <gtest/gtest.h>

#include "engine/scene/scene.h"
#include "race/game_service.h"
#include "race/timer_service.h"

namespace game {
namespace {

TEST(Session, a_race_allows_control_and_ends_it_again) {
  GameService game;
  struct Listener {
    std::vector<bool> heard;
    void Hear(bool isAllowed) { heard.push_back(isAllowed); }
  } listener;
  game.ControlAllowChanged.Add(&listener, &Listener::Hear);
  game.ControllAllowed = false;  // reports no event; the start duel relies on this
  EXPECT_TRUE(listener.heard.empty());
  game.StartGame();
  game.StartGame();
  game.EndGame();
  EXPECT_EQ(listener.heard, (std::vector<bool>{true, true, false}));
  EXPECT_FALSE(game.ControllAllowed);
}

TEST(Session, the_clock_runs_only_during_the_race) {
  engine::World world;
  TimerService clock;
  const auto race = [&](double seconds) {
    for (int i = 0; i < seconds * 60; ++i) {
      world.Frame();
      clock.UpdateTime();
    }
  };
  race(1);
  EXPECT_EQ(clock.Value(), 0);
  clock.Play();
  race(2.4);
  EXPECT_EQ(clock.Value(), 2);
  engine::Time::SetScale(0);
  race(5);
  EXPECT_EQ(clock.Value(), 2);
  engine::Time::SetScale(1);
  // Goes back to zero but keeps running: one more second reads 1 without another Play().
  clock.Reset();
  race(1);
  EXPECT_EQ(clock.Value(), 1);
}

}  // namespace
}  // namespace game
