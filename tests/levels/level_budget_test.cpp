// Tests that the roads leave enough drawing time for the rest of the game.
#include <gtest/gtest.h>

#include "app/game.h"
#include "app/pilot.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "race/race.h"
#include "support/own_level.h"
#include "templates/level_scene.h"

namespace {

using namespace engine;

/// Highest number of triangles for a road. A whole frame may have 48,000. The rest is for the
/// player, the rivals and the traffic.
constexpr int MostTriangles = 19000;
// Highest number of draw calls for a road at the lowest quality. A whole picture with riders may
// need up to 200 at full quality, as the last test checks.
constexpr int MostCalls = 60;

TEST(LevelScenes, leave_room_for_bikes_and_traffic_at_the_lowest_quality) {
  const Window window({.mode = WindowMode::Offscreen, .width = 72, .height = 128});
  app::Game game({});
  auto& graphics = game.services.Get<Graphics>();
  graphics.quality = Quality::Lightest();
  graphics.SetTarget({.width = 72, .height = 128});
  for (const char* name :
       {"coast_sunset", "city_sunset", "desert_sunset", "pier_sunset", "pass_sunset"}) {
    SceneObject& scene = game.world.Create(name, templates::DrawLevelScene);
    auto& eye = game.world.Create("Eye").Add<Camera>();
    eye.order = 100;
    // Compares the text and not the pointers. With steps of 1190 m, the short road is seen from 4
    // places and each of the others from 11.
    const float length = name == std::string("pier_sunset") ? 4500 : 12500;
    // Each step shows the next part of the road.
    for (float at = 5; at < length; at += 1190) {
      eye.transform.SetPosition({0.5f, 18, at});
      // The camera has just jumped more than a kilometre, so the numbers are read after the second
      // picture from the new place.
      game.world.Frame(true);
      game.world.Frame(true);
      EXPECT_LT(graphics.Statistics().allTriangles, MostTriangles) << name << " at " << at << " m";
      EXPECT_LT(graphics.Statistics().calls, MostCalls) << name << " at " << at << " m";
      // An empty picture would meet both limits above, so a lower limit is needed too.
      EXPECT_GT(graphics.Statistics().triangles, 2000) << name << " at " << at << " m is empty";
    }
    eye.object.Destroy();
    // Without this, the next road would be measured together with the one before it.
    scene.Destroy();
    game.world.Frame(false);
  }
  graphics.Release();
}

/// The most expensive picture in the game: full quality, and all rivals beside the player.
TEST(LevelScenes, four_riders_side_by_side_need_less_than_200_draw_calls) {
  constexpr int Level = 3, MostDrawCalls = 200;
  const Window window({.mode = WindowMode::Offscreen, .width = 72, .height = 128});
  Input input;
  app::Game game({.assets = "assets", .level = Level});
  // The game uses this object and does not own it. It is declared before the game, so it also
  // outlives it.
  game.services.AddInstance(input);
  auto& levels = game.services.Get<game::StaticDataService>().Tables().levels;
  // Changes the table of levels in place, so it must happen before Start loads the level.
  test::BecomesOwn("city_fast")(*levels.Find(Level));
  auto& graphics = game.services.Get<Graphics>();
  graphics.SetTarget({.width = 72, .height = 128});
  game.Start();
  app::Pilot pilot(game.services);
  const auto frame = [&](bool isDrawn) {
    pilot.Act();
    input.NextFrame();
    game.world.Frame(isDrawn);
  };
  const auto& machine = game.services.Get<game::LevelStateMachine>();
  // Gives the pilot up to 3600 frames, none of them drawn, to bring the game to the race itself.
  for (int i = 0; i < 60 * 60 && !machine.IsIn<game::LevelStates::RaceLoop>(); ++i) frame(false);
  const auto& race = game.services.Get<game::Race>();
  ASSERT_EQ(race.rivals.size(), 3);
  for (int i = 0; i < 120; ++i) {
    const Vector3 player = race.player->transform.Position();
    // Puts the rivals 4.5, 3 and 1.5 m to the left of the player. The cast comes before the
    // subtraction because an unsigned index minus 3 would wrap around.
    for (size_t rival = 0; rival < 3; ++rival)
      race.rivals[rival]->Get<RigidBody>()->SetPosition(
          player + Vector3(1.5f * (static_cast<float>(rival) - 3), 0, 1));
    // Draws each twentieth frame, six pictures in all. The others only move the game on, and the
    // calls are read right after a drawn one.
    frame(i % 20 == 19);
    if (i % 20 == 19) EXPECT_LT(graphics.Statistics().calls, MostDrawCalls) << i;
  }
  graphics.Release();
}

}  // namespace
