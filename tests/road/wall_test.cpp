#include <gtest/gtest.h>

#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "road/install.h"
#include "road/layers.h"
#include "road/red_wall_service.h"

namespace game {
namespace {

class Walls : public testing::Test {
 protected:
  Walls() {
    services.AddInstance(scene);
    services.AddInstance(physics);
    InstallRoad(services);
    walls = &services.Get<IRedWallService>();
    SetUpLayers(physics.GetLayers());
    walls->Build(0, 1500);
    walls->Set(LineCount::Three);
  }
  /// m above the road; 0: none shines.
  float HeightOfLight() {
    float height = 0;
    for (const auto& wall : scene.FindAll<engine::MeshRenderer>()) {
      EXPECT_NEAR(wall->transform.Position().x, -8.85f, 1e-4f);
      height = std::max(height, wall->WorldBounds().max.y);
    }
    return height;
  }

  engine::Container services;
  engine::World scene{&services};
  engine::Physics physics{scene};
  IRedWallService* walls = nullptr;
};

TEST_F(Walls, shine_before_who_comes_near_and_higher_before_who_flies) {
  EXPECT_EQ(HeightOfLight(), 0);
  engine::SceneObject& bike = scene.Create("Bike");
  bike.Add<RedWallIntensity>();
  for (const auto& [x, y, height] :
       {std::tuple(2.f, 0.f, 1.8f), {-7.f, 0.f, 1.8f}, {-7.f, 3.f, 5.48f}, {2.f, 3.f, 1.8f}}) {
    bike.transform.SetPosition({x, y, 100});
    scene.Frame(false);
    EXPECT_NEAR(HeightOfLight(), height, 0.01f) << x << ", " << y;
  }
  walls->Disable();
  scene.Frame(false);
  EXPECT_EQ(HeightOfLight(), 0) << "not on every level";
}

TEST_F(Walls, let_nothing_pass) {
  for (const float speed : {-30.f, 30.f}) {
    engine::SceneObject& object = scene.Create("Bike");
    object.layer = Layer::Vehicle;
    auto& body = object.Add<engine::RigidBody>();
    object.Add<engine::SphereCollider>().radius = 0.3f;
    body.useGravity = false;
    body.isFast = true;
    body.velocity = {speed, 0, 100};
    scene.Run(1);
    EXPECT_GT(object.transform.Position().x, -8.5f);
    EXPECT_LT(object.transform.Position().x, 4.3f);
    object.Destroy();
  }
}

}  // namespace
}  // namespace game
