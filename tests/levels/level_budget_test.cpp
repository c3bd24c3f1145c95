// What the roads may cost in the picture, all along.
#include <gtest/gtest.h>

#include "app/game.h"
#include "engine/device/window.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "templates/level_scene.h"

namespace {

using namespace engine;

/// Of the 48,000 that a picture may have; the rest is for the player (7,000), rivals and traffic.
constexpr int MostTriangles = 19000;
constexpr int MostCalls = 60;

TEST(LevelScenes, leave_room_for_bikes_and_traffic_in_the_lightest_picture) {
  const Window window({.mode = WindowMode::Offscreen, .width = 72, .height = 128});
  app::Game game({});
  auto& graphics = game.services.Get<Graphics>();
  graphics.quality = Quality::Lightest();
  graphics.SetTarget({.width = 72, .height = 128});
  for (const char* name : {"coast_sunset", "city_sunset", "desert_sunset", "pier_sunset"}) {
    SceneObject& scene = game.world.Create(name, templates::DrawLevelScene);
    auto& eye = game.world.Create("Eye").Add<Camera>();
    eye.order = 100;
    const float length = name == std::string("pier_sunset") ? 4500 : 12500;
    for (float at = 5; at < length; at += 1190) {  // so far apart that each stretch is made anew
      eye.transform.SetPosition({0.5f, 18, at});
      game.world.Frame(true);
      game.world.Frame(true);
      EXPECT_LT(graphics.Statistics().allTriangles, MostTriangles) << name << " at " << at << " m";
      EXPECT_LT(graphics.Statistics().calls, MostCalls) << name << " at " << at << " m";
      EXPECT_GT(graphics.Statistics().triangles, 2000) << name << " at " << at << " m is empty";
    }
    eye.object.Destroy();
    scene.Destroy();
    game.world.Frame(false);
  }
  graphics.Release();
}

}  // namespace
