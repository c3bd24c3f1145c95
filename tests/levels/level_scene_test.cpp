// Tests that the road of each level is long enough, and that bikes can ride on all of it.
#include <gtest/gtest.h>

#include "app/game.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "road/layers.h"
#include "road/road_path.h"
#include "templates/level_scene.h"

namespace {

using namespace engine;

TEST(LevelScenes, have_a_road_of_the_right_length_that_carries_wheels_everywhere) {
  app::Game game({});
  auto& physics = game.services.Get<Physics>();
  game::SetUpLayers(physics.GetLayers());
  for (const char* name :
       {"coast_sunset", "city_2077", "desert_overcast", "pier_sunset", "pass_sunset"}) {
    SceneObject& scene = game.world.Create(name, templates::DrawLevelScene);
    game.world.Run(0.1);
    const BezierPath& path = scene.GetInChildren<game::RoadPath>()->path;
    EXPECT_GT(path.Length(), 4500) << name;
    // Keeps 1 m away from both ends. The samples are 37 m apart, so a road of 4500 m gets at least
    // 122 of them.
    for (float at = 1; at < path.Length() - 1; at += 37) {
      const Vector3 point = path.PointAtDistance(at);
      for (const float x : {-11.5f, 2.f, 3.9f}) {
        // The ray starts 3 m above the path and reaches 7 m below it, so a badly placed road is
        // reported by its height below, and only a missing one as a hole.
        const auto ground =
            physics.Raycast({x, point.y + 3, point.z}, -Up, 10, LayerBit(game::Layer::Level));
        ASSERT_TRUE(ground) << name << " has a hole at " << at << " m";
        EXPECT_NEAR(ground->point.y, point.y, 0.03f) << name << " at " << at << " m";
      }
    }
    EXPECT_NEAR(path.PointAtDistance(0).z, 0, 0.01f);
    // The next level is built in the same world, where rays could still hit this road.
    scene.Destroy();
    game.world.Frame(false);
  }
}

}  // namespace
