// One template, two roles.
#include "bike/crash.h"
#include "bike/game_reward_counter.h"
#include "bike/moto_revive.h"
#include "bike/nitro_initor.h"
#include "bike/steer_target_setter.h"
#include "core/static_data/i_static_data_service.h"
#include "core/static_data/item_static_data.h"
#include "engine/render/mesh_renderer.h"
#include "race_fixture.h"
#include "world/level_player_path_service.h"
#include "world/red_wall_service.h"

namespace {

class BikeAssembly : public ride::Race {
 protected:
  engine::Ref<engine::SceneObject> PutRival(core::MotoTypeId type = core::MotoTypeId::SportMoto) {
    auto& bikes = game.services.Get<bike::IBikeFactory>();
    auto& factory = game.services.Get<core::IGameFactory>();
    factory.Rivals.push_back(bikes.CreateOpponent({.type = type, .position = {-2, 0, 0}}).Result());
    return factory.Rivals.back();
  }
};

TEST_F(BikeAssembly, a_rival_rides_by_itself_and_earns_nothing) {
  Put();
  const auto rival = PutRival();
  Pass(8);
  EXPECT_EQ(rival->name, "Car_Rival_1");
  EXPECT_EQ(PutRival()->name, "Car_Rival_2");
  EXPECT_GT(rival->transform.Position().z, 100);
  for (const bool isThere :
       {bool(rival->Get<bike::GameRewardCounter>()), bool(rival->Get<bike::NearMissRegistrar>()),
        bool(rival->Get<bike::PlayerNitroInitor>()), bool(rival->Get<bike::ArcadeControl>()),
        bool(rival->Get<bike::EndLevelStateOnDeath>()), bool(rival->Find("NearMiss"))})
    EXPECT_FALSE(isThere);
  EXPECT_TRUE(rival->Get<bike::OvertakeRegister>());
  EXPECT_TRUE(rival->Get<bike::OpponentAutoRevive>());
  EXPECT_EQ(engine::log::ErrorCount(), 0);
}

TEST_F(BikeAssembly, a_rival_rides_the_line_that_was_recorded_on_the_level) {
  std::vector<core::Point> line;
  for (float z = 0; z < 300; z += 3) line.push_back({.Position = {z < 150 ? -2.f : 2.f, 0, z}});
  const int level = game.services.Get<core::IPersistenceProgressService>().Player().Progress.Level;
  game.services.Get<world::ILevelPlayerPathService>().AddPath(level, line);
  Put();
  const auto rival = PutRival();
  const auto at = [&](float z) {
    while (rival->transform.Position().z < z) Pass(1 / 60.);
    return rival->transform.Position().x;
  };
  EXPECT_NEAR(at(140), -2, 0.2f);
  EXPECT_NEAR(at(250), 2, 0.2f);
  EXPECT_NEAR(at(500), 2, 0.2f) << "beyond its end he rides straight on";
}

TEST_F(BikeAssembly, a_rival_earns_nitro_by_overtaking_and_lights_it) {
  Put();
  const auto rival = PutRival();
  const auto nitro = rival->Get<bike::Nitro>();
  rival->Get<bike::Upgrades>()->UpgradeNitro(10);
  nitro->Enable();
  int uses = 0;
  nitro->UseNitroStarted.Add(this, [&] { ++uses; });
  Pass(13);
  EXPECT_EQ(uses, 0) << "his tank is empty";
  for (int car = 0; car < 5; ++car) rival->Get<bike::OvertakeRegister>()->Overtake();
  Pass(13);
  EXPECT_EQ(uses, 1);
}

TEST_F(BikeAssembly, a_wall_of_light_shines_up_as_the_player_comes_near) {
  auto& walls = game.services.Get<world::IRedWallService>();
  walls.Build(0, 1000);
  walls.Set(traffic::LineCount::Two);
  Put();
  Pass(0.1);
  const auto light = scene.FindByTag("RedWall")->Get<engine::MeshRenderer>()->material;
  const float far = light->tint.a;
  bike->body->SetPosition({walls.LeftBorder(), 0, 0});
  Pass(0.1);
  EXPECT_GT(far, 0);
  EXPECT_GT(light->tint.a, 3 * far);
}

TEST_F(BikeAssembly, every_bike_of_the_shop_can_be_raced) {
  const auto& staticData = game.services.Get<core::IStaticDataService>();
  for (const core::MotoTypeId type : staticData.AllMotoTypes()) {
    auto making = game.services.Get<bike::IBikeFactory>().CreatePlayer({.type = type});
    const auto bike = making.Result();
    EXPECT_TRUE(bike->Find("RotationPoint/Model/Steering/FrontWheel")) << engine::NameOf(type);
    bike->Destroy();
    Pass(1 / 60.);
  }
  EXPECT_EQ(engine::log::ErrorCount(), 0);
}

}  // namespace
