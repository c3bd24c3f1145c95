// Tests that the player's bike and rivals' bikes are built in the same way, each with the parts
// that it needs.
#include "bike/nitro_initor.h"
#include "bike/steer_target_setter.h"
#include "crash/crash.h"
#include "crash/moto_revive.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/render/mesh_renderer.h"
#include "money/game_reward_counter.h"
#include "race_fixture.h"
#include "road/red_wall_service.h"

namespace {

class BikeAssembly : public ride::Race {};

// Also shows that rivals are numbered in the order of their creation.
TEST_F(BikeAssembly, a_rival_rides_without_the_players_controls_and_earns_nothing) {
  Put();
  const auto rival = PutRival();
  Pass(8);
  EXPECT_EQ(rival->name, "Car_Rival_1");
  EXPECT_EQ(PutRival()->name, "Car_Rival_2");
  // The rival gets this far without any input, so it drives itself.
  EXPECT_GT(rival->transform.Position().z, 100);
  // Looks for components that belong to the player alone. Each entry becomes true if the rival has
  // the component or child object.
  for (const bool isThere :
       {bool(rival->Get<game::GameRewardCounter>()), bool(rival->Get<game::NearMissRegistrar>()),
        bool(rival->Get<game::PlayerNitroInitor>()), bool(rival->Get<game::ArcadeControl>()),
        bool(rival->Get<game::EndLevelStateOnDeath>()), bool(rival->Find("NearMiss"))})
    EXPECT_FALSE(isThere);
  EXPECT_TRUE(rival->Get<game::OvertakeRegister>());
  EXPECT_TRUE(rival->Get<game::OpponentAutoRevive>());
  EXPECT_EQ(engine::log::ErrorCount(), 0);
}

TEST_F(BikeAssembly, a_wall_of_light_gets_brighter_as_the_player_comes_near) {
  auto& walls = game.services.Get<game::RedWallService>();
  walls.Build(0, 1000);
  walls.Set(game::LineCount::Two);
  Put();
  Pass(0.1);
  // Keeps the material itself, not a copy of its colour. The second reading below therefore sees a
  // change only if the game alters this same material.
  const auto light = scene.FindByName("Wall_20")->Get<engine::MeshRenderer>()->material;
  const float far = light->tint.a;
  // Puts the bike right onto the left border, where the wall should be brightest.
  bike->body->SetPosition({walls.LeftBorder(), 0, 0});
  Pass(0.1);
  // Without this check, a wall that starts fully dark would pass the next one with the faintest
  // glow, as 3 times 0 is 0.
  EXPECT_GT(far, 0);
  EXPECT_GT(light->tint.a, 3 * far);
}

TEST_F(BikeAssembly, every_bike_of_the_shop_can_be_raced) {
  const auto& staticData = game.services.Get<game::StaticDataService>();
  for (const game::MotoTypeId type : staticData.AllMotoTypes()) {
    auto making = game.services.Get<game::BikeFactory>().CreatePlayer({.type = type});
    const auto bike = making.Result();
    // A missing wheel names the bike type and lets the loop go on, so one run lists all faulty
    // types.
    EXPECT_TRUE(bike->Find("RotationPoint/Model/Steering/FrontWheel")) << engine::NameOf(type);
    bike->Destroy();
    // Lets one step pass after the removal, so that errors it causes are also counted below.
    Pass(1 / 60.);
  }
  EXPECT_EQ(engine::log::ErrorCount(), 0);
}

}  // namespace
