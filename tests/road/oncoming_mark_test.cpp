/*
 * Rides a whole game on a two-way road and checks when the warning arrows shine. The player steers
 * right, left and right again, and the brightness of the arrows is summed up after each change of
 * lane.
 */
#include "road/oncoming_mark.h"

#include "../flow/whole_game.h"
#include "bike/steer_target_setter.h"
#include "engine/render/mesh_renderer.h"
#include "flow/level_states/race_loop.h"
#include "support/own_level.h"

namespace game {
namespace {

TEST(OncomingMark, warns_only_in_the_oncoming_lane_and_only_ahead_of_the_player) {
  WholeGame game({.level = 3, .change = [](ScriptableAccident& level) {
                    test::BecomesOwn("city_fast")(level);
                    level.NewTrafficSettings.Options.clear();
                    level.TrafficSettings.clear();
                    level.TrafficType = TrafficType::TwoSide;
                  }});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60)) << game.log.Errors();
  game.input.Press(engine::Vector2{720, 500});  // holds the throttle
  const auto& player = game.race.player;
  // Returns how bright the arrows on this part of the road are. `from` and `to` are in metres ahead
  // of the player.
  const auto shine = [&](float from, float to) {
    // Adds up the opacity of the arrows, so 0 means that there are none here or that all are fully
    // transparent.
    float sum = 0;
    for (const auto& arrow : game.game.world.FindAll<engine::MeshRenderer>()) {
      const engine::Vector3 way = arrow->transform.Position() - player->transform.Position();
      if (arrow->object.name == "OncomingMark" && way.z > from && way.z < to)
        sum += arrow->material->tint.a;
    }
    return sum;
  };
  player->Get<SteerTargetSetter>()->Set(2);
  // Gives the player 2 s to change lanes before the arrows are checked.
  game.Run(2);
  EXPECT_EQ(shine(-1000, 1000), 0);
  player->Get<SteerTargetSetter>()->Set(-2);
  game.Run(2);
  // Checks each frame of a second, so that even a short flicker of the arrows ahead, or one arrow
  // left shining behind, fails the test.
  for (int frame = 0; frame < 60; ++frame) {
    game.Frame();
    ASSERT_GT(shine(15, 60), 1.5f);
    ASSERT_EQ(shine(-1000, 5), 0);
  }
  player->Get<SteerTargetSetter>()->Set(2);
  game.Run(2);
  EXPECT_EQ(shine(-1000, 1000), 0);
}

}  // namespace
}  // namespace game
