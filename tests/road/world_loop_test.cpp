// Tests the endless road. It is a ring: after each lap, everything moves back to the start of the
// ring. The player must not notice this.
#include "road/world_loop.h"
#include "../flow/whole_game.h"
#include "bike/level_player_path_recorder.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "engine/content/content_error.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/model.h"
#include "flow/level_states/race_loop.h"
#include "road/level_road_service.h"
#include "road/pickable_item.h"
#include "road/pickable_item_spawners.h"
#include "road/road_scenery.h"
#include "support/own_level.h"
#include "traffic/car_enemy_spawner.h"

namespace game {
namespace {

using engine::Vector3;

TEST(WorldLoop, moves_everybody_back_after_a_lap_without_a_jump) {
  // No fast revives are left, so that the death near the end of this test leads to the RESTART
  // button. The level is 30 km long, so that the finish does not end the ride.
  WholeGame game({.level = 3,
                  .hasPilot = true,
                  .rules = [](BalanceStaticData& rules) { rules.Gameplay.FastReviveCount = 0; },
                  .change =
                      [](ScriptableAccident& level) {
                        test::BecomesOwn("desert_two_ways")(level);
                        level.SceneName = "desert_endless";
                        level.LevelLength = 30000;
                      }});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60)) << game.log.Errors();
  auto& loop = game.Get<WorldLoop>();
  const float round = game.game.world.Find<EndlessLoop>()->road->Round();
  const auto player = game.race.player;
  // Keeps the player on the bike, because a crash would end the race.
  player->Get<MotoDeath>()->SetEnabled(false);
  const auto body = player->Get<engine::RigidBody>();
  // The move is expected 600 m after the end of the first round. From here that is 250 m, or about
  // 5 s at 50 m/s, which leaves time for traffic to gather around the player.
  const float near = round + 350;
  body->Teleport({{2, game.Get<LevelRoadService>().PointOnDistance(near).y + 0.3f, near}});
  body->velocity = engine::Forward * 50.f;

  /// Returns the places of all riders and cars and of the camera, as seen from the player.
  const auto see = [&] {
    std::map<std::pair<const void*, int>, Vector3> seen;
    const Vector3 eye = player->transform.Position();
    // The key holds the generation beside the address, because a car object can return as another
    // car. Such a car gets a new key and is not compared with the place of the old one.
    for (const auto& car : game.race.traffic->Get<CarEnemySpawner>()->ActiveUnits())
      seen[{car.Get(), car->Generation()}] = car->transform.Position() - eye;
    for (const auto& rival : game.race.rivals)
      if (rival) seen[{rival.Get(), 0}] = rival->transform.Position() - eye;
    const auto camera = game.game.world.FindByName("Camera");
    seen[{camera.Get(), 0}] = camera->transform.Position() - eye;
    return seen;
  };
  float most = 0;
  size_t met = 0;
  // The second condition ends the loop if the move never comes. The checks below then fail instead
  // of the test running forever.
  while (loop.StartOffsetValue == 0 && player->transform.Position().z < round + 900) {
    const auto before = see();
    game.Frame();
    // Only the frame in which the offset changes is compared. `before` was taken just ahead of
    // that frame, so the two views enclose the move.
    if (loop.StartOffsetValue == 0) continue;
    for (const auto& [who, place] : see())
      if (const auto found = before.find(who); found != before.end()) {
        // Counts the comparisons. Without this number, an empty view would leave `most` at 0 and
        // the test would pass without having compared anything.
        ++met;
        most = std::max(most, engine::Distance(place, found->second));
      }
  }
  EXPECT_EQ(loop.StartOffsetValue, round);
  // The player was at about round + 600 when the move came, and one round less gives 600.
  EXPECT_NEAR(player->transform.Position().z, 600, 10);
  EXPECT_GT(met, 4u);
  // Anything that did not move back together with the player would be about a whole round away
  // from its earlier place.
  EXPECT_LT(most, 2.5f) << "nothing moves farther in a frame, seen from a rider";
  // The recorded path must move back, too. Otherwise its last point would lie one round ahead of
  // the player.
  const auto& line = player->Get<LevelPlayerPathRecorder>()->Path();
  ASSERT_FALSE(line.empty());
  EXPECT_NEAR(line.back().Position.z, player->transform.Position().z, 10);

  // Arrows that speed up the bike lie in one lane. No cars may appear there, in any lap.
  const auto spawner = game.race.traffic->Get<CarEnemySpawner>();
  const auto zones = game.game.world.Find<EndlessLoop>()->road->Plan().NotAllowableZones;
  ASSERT_FALSE(zones.empty());
  // The race is in its second lap here, while the zones still have their places from the plan.
  // Each check takes the middle of a zone, both across and along the road.
  for (const NotAllowableZone& zone : zones) {
    const float x = (zone.Across.x + zone.Across.y) / 2;
    EXPECT_FALSE(spawner->MayAppear({x, 0, zone.At + zone.Length / 2}));
  }

  game.Run(20);  // keeps riding, so that new cars appear
  EXPECT_GT(player->transform.Position().z, 1200);
  EXPECT_GT(game.race.traffic->Get<CarEnemySpawner>()->ActiveUnits().size(), 4u);

  // After a restart, the race begins at its usual place again.
  player->Get<MotoDeath>()->SetEnabled(true);
  // Death was switched off for the ride, so it has to be enabled before this call.
  player->Get<MotoDeath>()->Die();
  ASSERT_TRUE(game.Press("RESTART", 30)) << game.Buttons();
  // Waits for a new player object first. The old race may still count as a running race loop, and
  // the next wait could then end too early.
  ASSERT_TRUE(game.RunUntil([&] { return game.race.player && game.race.player != player; }));
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60));
  EXPECT_EQ(loop.StartOffsetValue, 0);
  EXPECT_LT(game.race.player->transform.Position().z, 400);
  // The restart made a new player with its own `MotoDeath`, so the earlier switch has no effect on
  // it.
  game.race.player->Get<MotoDeath>()->SetEnabled(false);
  const auto ridden = [&] { return game.race.player->transform.Position().z; };
  ASSERT_TRUE(game.RunUntil([&] { return ridden() > 600; }, 60));
  const float at = ridden();
  // Cars must appear around the player's new place. Cars placed by the offset of the earlier race
  // would be about a round away and would not count.
  EXPECT_GT(std::ranges::count_if(
                game.race.traffic->Get<CarEnemySpawner>()->ActiveUnits(),
                [&](const auto& car) { return std::abs(car->CarPosition().z - at) < 600; }),
            3);
  EXPECT_EQ(game.log.Errors(), "");
}

TEST(WorldLoop, a_restart_between_two_laps_puts_each_thing_on_the_road_once) {
  WholeGame game({.level = 3, .change = [](ScriptableAccident& level) {
                    test::BecomesOwn("desert_two_ways")(level);
                    level.SceneName = "desert_endless";
                    level.LevelLength = 30000;
                  }});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60)) << game.log.Errors();
  const auto items = game.game.world.Find<PickableItemSpawners>();
  const auto beginAnew = [&] {
    // Nobody waits for this task, so the 5 s in the next line give it time to put all items on the
    // road.
    items->Spawn(0, 30000, true).Forget();
    game.Run(5);
    return game.game.world.FindAll<PickableItem>().size();
  };
  const size_t once = beginAnew();
  // Announces a lap by hand instead of riding one. The 0.2 s after it are too short to finish the
  // new lap, so the second `beginAnew` meets work that is still under way. Items left over from it
  // would make the count larger than `once`.
  game.Get<WorldLoop>().Moved(items->road->Round());
  game.Run(0.2);  // now the next lap is only half built
  EXPECT_EQ(beginAnew(), once);
}

TEST(RoadScenery, shows_the_start_gate_only_where_the_race_begins) {
  // Other races also use this road. Only the place where this race begins has a start gate.
  WholeGame game({.change = test::BecomesOwn("coast_overcast_with_lantern_feast")});
  game.Get<engine::Graphics>().SetTarget({.width = 720, .height = 1280});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60)) << game.log.Errors();
  const auto gate = game.Get<engine::ModelLibrary>().Get("road/start_gate");
  const auto gates = [&] {
    // A road piece keeps the models it uses, so a piece with the gate holds the same pointer that
    // the library returns. A piece counts once, even if it holds the gate several times.
    return std::ranges::count_if(game.game.world.FindAll<RoadPiece>(), [&](const auto& piece) {
      return std::ranges::count(piece->kept, std::shared_ptr<const void>(gate)) > 0;
    });
  };
  EXPECT_EQ(gates(), 1);
  const auto body = game.race.player->Get<engine::RigidBody>();
  // Far from the start, the piece with the gate must be gone, and no new piece may bring a gate
  // along.
  body->Teleport({{2, game.Get<LevelRoadService>().PointOnDistance(6700).y + 0.3f, 6700}});
  game.Run(1);
  EXPECT_EQ(gates(), 0);
}

TEST(WorldLoop, an_endless_road_must_end_at_the_height_where_it_begins) {
  // Stands outside the lambda, so that the plan outlives the layout made from it.
  RoadPlan plan;
  const auto ring = [&](const char* sections) {
    plan = engine::FromJson<RoadPlan>(
        std::string(R"({"Themes": [{"Name": "bay"}], "Sections": )") + sections + "}", "test");
    return RoadLayout(plan, "test", true);
  };
  // The road begins at height 0 and would end at 5, which leaves a step where the laps meet.
  EXPECT_THROW(ring(R"([{"Length": 4800, "Theme": "bay", "Height": 5}])"), engine::ContentError);
  // This road is flat, yet it is refused as well: the length matters, too. 4800 m is accepted
  // below, 5000 m is not.
  EXPECT_THROW(ring(R"([{"Length": 5000, "Theme": "bay"}])"), engine::ContentError);
  // Climbs to 9 m within the first 800 m and comes back to 0 over the next 4000 m, so one round is
  // 4800 m.
  const RoadLayout road = ring(R"([{"Length": 800, "Theme": "bay", "Height": 9},
                                   {"Length": 4000, "Theme": "bay"}])");
  // Looks at the start, the climb, the top and the way down, each compared with the same place one
  // round later.
  for (const float z : {0.f, 400.f, 800.f, 2300.f})
    EXPECT_EQ(road.Height(4800 + z), road.Height(z)) << z;
  EXPECT_EQ(road.PathPoints().back().z, road.Length());
}

}  // namespace
}  // namespace game
