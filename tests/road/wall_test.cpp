/*
 * Builds the red walls along a 1500 m road and checks their light, their arrows and how they hold
 * back a bike. A small container with scene, physics and road services is enough, so no whole game
 * runs here. Each test places a bike or changes the wall data, lets frames pass, and then reads
 * the result from the meshes or from the position of a body.
 */
#include <gtest/gtest.h>

#include "app/installer.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/content/resources.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "road/layers.h"
#include "road/red_wall_service.h"

namespace game {
namespace {

class Walls : public testing::Test {
 protected:
  Walls() {
    services.AddInstance(scene);
    services.AddInstance(physics);
    services.AddInstance(resources);
    services.Add<StaticDataService>();
    InstallRoad(services);
    walls = &services.Get<RedWallService>();
    SetUpLayers(physics.GetLayers());
    walls->Build(0, 1500);
    walls->Set(LineCount::Three);
  }
  /// Returns how high the wall of light is, m, or 0 if there is none.
  float HeightOfLight() {
    float height = 0;
    for (const auto& wall : scene.FindAll<engine::MeshRenderer>()) {
      EXPECT_NEAR(wall->transform.Position().x, -8.85f, 1e-4f);
      height = std::max(height, wall->WorldBounds().max.y);
    }
    return height;
  }

  // The order of these members matters: `scene` takes the address of `services`, and `physics`
  // takes `scene`, so each must exist before the next.
  engine::Resources resources{"assets"};
  engine::Container services;
  engine::World scene{&services};
  engine::Physics physics{scene};
  RedWallService* walls = nullptr;
};

TEST_F(Walls, shine_near_a_bike_and_higher_near_a_flying_one) {
  EXPECT_EQ(HeightOfLight(), 0);
  engine::SceneObject& bike = scene.Create("Bike");
  bike.Add<RedWallIntensity>();
  // Only the third place gives high light, as the bike must be both near the wall at x = -8.85 and
  // 3 m up.
  for (const auto& [x, y, height] :
       {std::tuple(2.f, 0.f, 1.24f), {-7.f, 0.f, 1.24f}, {-7.f, 3.f, 5.48f}, {2.f, 3.f, 1.24f}}) {
    bike.transform.SetPosition({x, y, 100});
    scene.Frame(false);
    EXPECT_NEAR(HeightOfLight(), height, 0.01f) << x << ", " << y;
  }
  walls->Disable();
  scene.Frame(false);
  EXPECT_EQ(HeightOfLight(), 0) << "not on every level";
}

TEST_F(Walls, have_as_many_arrows_as_their_data_say) {
  auto& data = *static_cast<StaticDataService&>(services.Get<StaticDataService>()).Tables().wall;
  const auto countCorners = [&] {
    for (const auto& wall : scene.FindAll<engine::MeshRenderer>()) wall->object.Destroy();
    scene.Frame(false);
    walls->Build(0, 1500);
    walls->SetAlpha(1);
    size_t corners = 0;
    for (const auto& wall : scene.FindAll<engine::MeshRenderer>())
      corners += wall->mesh->vertices.size();
    return corners;
  };
  data.UvScale = {1, 0};
  // Without arrows, only the corners of the wall itself remain. Later counts subtract them.
  const size_t bare = countCorners();
  data.UvScale = {1, 1};
  const size_t arrows = countCorners() - bare;
  // The finish is at 1500 m, so the arrows end at 2000 m: (2000 - 20) / 12 = 165 arrows with 8
  // corners each.
  EXPECT_EQ(arrows, 165 * 8u) << "one each 12 m, from 20 m to 500 m behind the finish";
  data.UvScale = {2, 1};
  EXPECT_EQ(countCorners() - bare, 2 * arrows);
}

TEST_F(Walls, stop_every_bike) {
  for (const float speed : {-30.f, 30.f}) {
    engine::SceneObject& object = scene.Create("Bike");
    object.layer = Layer::Vehicle;
    auto& body = object.Add<engine::RigidBody>();
    object.Add<engine::SphereCollider>().radius = 0.3f;
    body.useGravity = false;
    body.isFast = true;
    // Without walls, the body would be 30 m to the side after one second.
    body.velocity = {speed, 0, 100};
    scene.Run(1);
    EXPECT_GT(object.transform.Position().x, -8.5f);
    EXPECT_LT(object.transform.Position().x, 4.3f);
    object.Destroy();
  }
}

}  // namespace
}  // namespace game
