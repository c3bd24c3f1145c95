// How rivals ride a race, through the whole game.
#include <algorithm>

#include "bike/car_control.h"
#include "riders/rival_behaviour.h"
#include "whole_game.h"

namespace flow {
namespace {

float Lead(const engine::SceneObject& rival, const engine::SceneObject& player) {
  return rival.transform.Position().z - player.transform.Position().z;
}

TEST(Rivals, a_single_one_keeps_to_the_player_as_long_as_he_holds_the_throttle) {
  WholeGame game({.level = 3, .hasPilot = true});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  game.Run(6);
  int near = 0, frames = 0;
  for (; frames < 600; ++frames) {
    game.Frame();
    near += std::abs(Lead(*game.factory.Rivals.at(0), *game.factory.Player)) < 15;
  }
  EXPECT_GT(near, frames * 7 / 10);
  EXPECT_EQ(game.log.Errors(), "");
}

TEST(Rivals, of_several_one_at_a_time_is_at_his_wheel) {
  WholeGame game({.level = 9, .hasPilot = true});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  std::vector<bool> wasEngaged(3);
  for (int second = 0; second < 30; ++second) {
    game.Run(1);
    if (second < 6 || game.factory.Rivals.size() < 3) continue;
    int engaged = 0;
    for (size_t i = 0; i < 3; ++i) {
      const auto& rival = *game.factory.Rivals[i];
      const bool isEngaged = rival.Get<riders::RivalBehaviour>()->IsEnabled();
      EXPECT_NE(isEngaged, rival.Get<riders::RivalSlowDowner>()->IsEnabled());
      engaged += isEngaged;
      wasEngaged[i] = wasEngaged[i] || isEngaged;
    }
    EXPECT_EQ(engaged, 1);
  }
  EXPECT_GE(std::ranges::count(wasEngaged, true), 2);
}

}  // namespace
}  // namespace flow
