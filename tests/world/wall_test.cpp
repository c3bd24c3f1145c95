#include <gtest/gtest.h>

#include "engine/physics/physics.h"
#include "world/layers.h"
#include "world/level_road_service.h"
#include "world/red_wall_service.h"

namespace world {
namespace {

// Checks the place of the red wall for three lanes, then disables that wall and shoots spheres
// sideways to see that they still stay between the borders. The layers are set up first, because
// the spheres collide as members of the Vehicle layer.
TEST(Walls, stand_at_the_left_border_of_the_lanes_and_nothing_passes_them) {
  engine::Container services;
  engine::World scene(&services);
  engine::Physics physics(scene);
  services.AddInstance(physics);
  SetUpLayers(physics.GetLayers());
  LevelRoadService road;
  RedWallService walls(scene, road);
  walls.Build(0, 1500);
  walls.Set(traffic::LineCount::Three);
  const auto wall = scene.FindByTag("RedWall");
  ASSERT_TRUE(wall);
  EXPECT_NEAR(wall->transform.Position().x, -8.85f, 1e-4f);
  walls.Disable();
  EXPECT_FALSE(wall->IsActive());

  // One sphere flies left and one right. Unhindered, 30 m/s would carry it about 30 m aside in a
  // second, far beyond both limits.
  for (const float speed : {-30.f, 30.f}) {
    engine::SceneObject& object = scene.Create("Bike");
    object.layer = Vehicle;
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
}  // namespace world
