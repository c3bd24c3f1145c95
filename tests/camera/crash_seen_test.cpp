/*
 * Lets the game crash many times and checks that the camera shows the rider afterwards. One test
 * adds up the faults that ManyCrashes counts in its pictures, on three levels and two shapes of
 * screen. The other plays whole games up to a death at an obstacle and then looks for parts of
 * that obstacle between the eye and the rider's hip.
 */
#include "support/many_crashes.h"
#include "support/own_level.h"
#include "traffic/road_works.h"

namespace game {
namespace {

TEST(CrashSeen, shows_rider_and_bike_and_then_the_rider_but_never_the_inside_of_a_car) {
  int fromAbove = 0;
  for (const auto& [own, isLong, screen] :
       {std::tuple("coast", false, ManyCrashes::Usual),
        {"desert_two_ways", true, ManyCrashes::Tall},
        {"pier_night_with_lighthouses", false, ManyCrashes::Tall}}) {
    ManyCrashes game(3, 1, isLong, screen, test::BecomesOwn(own));
    const auto& seen = game.Crash(5);
    // One sum is enough, because a single fault of any kind must fail the test; the message tells
    // which it was.
    EXPECT_EQ(seen.tooNear + seen.notTogether + seen.cutOff + seen.tooSmall + seen.beforeTheSky +
                  seen.pierced + seen.overturned + seen.jerks,
              0)
        << own << "\n"
        << seen.trouble;
    fromAbove += seen.fromAbove;
  }
  constexpr int MostFromAbove = 150;  // frames in which the camera may look from above
  EXPECT_LT(fromAbove, MostFromAbove);
}

TEST(CrashSeen, shows_the_rider_who_lies_behind_the_barrier_of_a_closed_lane) {
  constexpr int Crashes = 12, MostHidden = 1;
  int seen = 0, hidden = 0;
  for (int seed = 1; seed <= Crashes; ++seed) {
    // Odd seeds get one obstacle and even seeds the other, so each is used in six of the twelve
    // games.
    const char* obstacle = seed % 2 ? "RoadWorks" : "Breakdown";
    engine::random::Seed(static_cast<uint64_t>(seed));
    WholeGame game(
        {.level = 31,
         .hasPilot = true,
         .rules = [](BalanceStaticData& balance) { balance.Gameplay.FastReviveCount = 0; },
         .change =
             [&](ScriptableAccident& level) {
               level.TrafficSettings = {
                   {.IsObstacle = true, .Obstacle = obstacle, .probability = {1, 1}, .Start = 500}};
             }});
    engine::Ref<RoadWorks> works;
    const auto rideIntoIt = [&] {
      constexpr float Near = 60;  // m; farther away, the pilot steers
      works = game.game.world.Find<RoadWorks>();
      // The obstacle may not have been found yet, so it is tested before its place is used.
      if (works && game.levelMachine.IsIn<LevelStates::RaceLoop>() &&
          works->Blocked().min.z - game.race.player->transform.Position().z < Near)
        game.race.player->Get<SteerTargetSetter>()->Set(works->Blocked().Center().x);
      return game.levelMachine.IsIn<LevelStates::Death>();
    };
    ASSERT_TRUE(game.RunUntil(rideIntoIt, 60));
    // Without the pilot nobody plays on during the four seconds in which the picture settles.
    game.pilot.reset();
    game.Run(4);
    const auto rider = game.race.player->Get<PersonageOnGameMotoSpawner>()->Personage();
    const engine::Vector3 hip = rider->Root()->transform.Position();
    const auto eye = game.Get<engine::Graphics>().MainCamera()->GetView().eye.position;
    if (engine::Distance(hip, works->transform.Position()) > 12) continue;  // hit a car before
    ++seen;
    // Counts a crash once, however many parts hide the hip.
    hidden += std::ranges::any_of(works->object.GetAllInChildren<engine::MeshRenderer>(),
                                  [&](const auto& part) { return IsCut(eye, hip, *part); });
  }
  EXPECT_LE(hidden, MostHidden);
  // Crashes elsewhere are skipped, so at least 7 of the 12 have to be at the obstacle, or the
  // limit above would mean little.
  EXPECT_GT(seen, Crashes / 2);
}

}  // namespace
}  // namespace game
