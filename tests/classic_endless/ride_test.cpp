// Tests the endless ride. Gates add time, the road is a ring, and the longest ride is saved.
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "bike/upgrades.h"
#include "classic/bikes/car_damage.h"
#include "classic/boosters/booster_manager.h"
#include "classic/endless/booster_bonus.h"
#include "classic/endless/endless_objects.h"
#include "classic/gates/run_clock.h"
#include "classic/hud/gem_counter.h"
#include "classic/pickups/coin_counter.h"
#include "classic/purse/player_stats.h"
#include "classic/run/run.h"
#include "engine/content/resources.h"
#include "flow/whole_game.h"
#include "road/road_file.h"
#include "road/road_layout.h"
#include "traffic/road_traffic.h"

namespace classic {
namespace {

TEST(EndlessRide, goes_from_gate_to_gate_and_its_record_is_saved) {
  engine::random::Seed(3);
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  const auto odometr = game.race.player->Get<game::Odometr>();
  auto& clock = game.Get<RunClock>();
  const auto& run = game.Get<classic::Run>();
  // Keeps the player on the bike. Otherwise a crash could end the ride too early.
  game.race.player->Get<game::MotoDeath>()->SetEnabled(false);
  const auto damage = run.object->GetInChildren<CarDamage>();
  float farthestOut = 0;
  while (!run.IsOver() && odometr->Distance < 21000) {
    // Gives the pilot more time, because it rides too slowly to reach the gates.
    clock.Timer = std::max(clock.Timer, 5.f);
    // Repairs in each frame keep the damage of a long ride from adding up.
    damage->Repair();
    // Both values are read before the frame, because passing a gate changes them within it. The
    // timer was lifted to 5 before this line, so that lift is never mistaken for the time that a
    // gate adds.
    const float before = clock.Timer, toGate = clock.distance_to_goal;
    game.Frame();
    // Without a gate the timer does not rise within a frame, so a jump of more than 30 marks the
    // frame in which a gate was passed.
    if (clock.Timer > before + 30) {
      // The remainder is the signed distance to the nearest multiple of 5500, and -30 to 330 is
      // accepted. A gate passed at 11200 m gives 200, and one passed at 5480 m gives -20.
      EXPECT_NEAR(std::remainder(odometr->Distance, 5500), 150, 180)
          << "a bridge may move the gate a little";
      EXPECT_LT(toGate, 5) << "the radar shows the gate until the player reaches it";
      // The radar turns to the next gate one frame later, and that gate must be more than 4000 m
      // away.
      game.Frame();
      EXPECT_GT(clock.distance_to_goal, 4000);
    }
    // The frame may have ended the ride and removed the player, so the pointer is checked again
    // after it.
    if (game.race.player)
      farthestOut = std::max(farthestOut, game.race.player->transform.Position().z);
  }
  // The loop stops at the end of the ride or after 21000 m. Only in the second case was the ride
  // long enough to show the move to the origin: the odometer goes on to 21000 while z has to stay
  // below 16000.
  if (!run.IsOver()) {
    EXPECT_LT(farthestOut, 16000) << "the world moves back to the origin on a long ride";
    clock.Timer = 0;
    EXPECT_TRUE(game.RunUntil([&] { return run.IsOver(); }, 30));
    EXPECT_EQ(run.result, GameResult::Timeout);
  }
  EXPECT_GT(game.Get<PlayerStats>().EndlessRecord(), 5000);
  EXPECT_GT(game.Get<PlayerStats>().RegularCurrency(), 500);
  EXPECT_EQ(game.log.Errors(), "");
}

TEST(EndlessRide, shows_the_gem_bonus_of_a_gate_for_a_while) {
  game::WholeGame game(
      {.scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  auto& gems = game.Get<CoinCounter>();
  for (int i = 0; i < 20; ++i) gems.Collect();
  game.Run(3);
  // The total is read just before the bonus, so the difference below is the bonus alone. If the
  // total grows from 40 to 50, the text must be "+10".
  const int before = gems.TotalReward;
  gems.Multiply(25);
  game.Run(0.5);
  const auto view = game.game.world.Find<GemCnt_Renderer>();
  EXPECT_EQ(view->multiplier->text, fmt::format("+{}", gems.TotalReward - before));
  EXPECT_TRUE(view->multiplier->IsSeen());
}

TEST(EndlessRide, lifts_its_boosters_over_cars_that_pass_below) {
  game::WholeGame game(
      {.scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  const auto& traffic = game.Get<game::RoadTrafficService>();
  // Finds a car that comes towards the player, which its negative speed shows, and that is still
  // more than 300 m away. The result is null if there is none, so it also serves as the condition
  // of the wait.
  const auto findCar = [&]() -> const game::CarOnRoad* {
    const float player = game.race.player->transform.Position().z;
    for (const game::CarOnRoad& car : traffic.cars)
      if (car.speed < 0 && car.rear > player + 300) return &car;
    return nullptr;
  };
  ASSERT_TRUE(game.RunUntil([&] { return findCar(); }, 20));
  constexpr float DistanceToCar = 60;  // distance from the booster to the car, m
  // The car drives towards lower z, so a booster 60 m before its rear lies in its way. It is still
  // more than 240 m ahead of the player. Both values are copied, because the car moves on and may
  // leave the list.
  const float x = findCar()->position.x, z = findCar()->rear - DistanceToCar;
  game.factory.Create(EndlessObjectCreator::BoosterAddress, nullptr, engine::Pose{{x, 0, z}})
      .Forget();
  // The result of Create is dropped, so the booster is looked up by its type after a frame.
  game.Frame();
  const auto booster = game.game.world.Find<BoosterBonus>();
  const auto isBelow = [&](const game::CarOnRoad& car) {
    // The rear is the end with the lower z, also for a car that comes the other way. With a rear
    // at 100 and a length of 4, a booster at 102 in the same lane is below the car.
    return car.rear < z && z < car.rear + car.length && std::abs(car.position.x - x) < 0.5f;
  };
  int frames = 0;
  // Watches 240 frames and checks the height only in those with a car over the booster. The count
  // of such frames proves that the check has run at all.
  for (int passed = 0; passed < 60 * 4; ++passed) {
    game.Frame();
    if (std::ranges::none_of(traffic.cars, isBelow)) continue;
    ++frames;
    EXPECT_GT(booster->transform.Position().y, 0.9f);
  }
  EXPECT_GT(frames, 3) << "cars have passed";
  // The lift must not last: with no car above, the booster has to come down to the road again.
  EXPECT_TRUE(game.RunUntil([&] { return booster->transform.Position().y < 0.05f; }, 5));
}

TEST(EndlessRide, gets_more_time_from_a_booster_on_the_road) {
  game::WholeGame game(
      {.scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  auto& clock = game.Get<RunClock>();
  // With this little time left, four of five boosters add time.
  constexpr float TimeLeft = 5;
  clock.Timer = TimeLeft;
  // What a booster gives is drawn by chance. If one in five adds no time, 20 such draws in a row
  // are practically impossible, so the test needs no seed.
  for (int booster = 0; booster < 20 && clock.Timer <= TimeLeft; ++booster) {
    // The clock runs during each try. Setting it again gives each booster the same time left, on
    // which its choice depends.
    clock.Timer = TimeLeft;
    game.factory
        .Create(EndlessObjectCreator::BoosterAddress, nullptr,
                engine::Pose{game.race.player->transform.Position() + 3.f * engine::Forward})
        .Forget();
    // The booster lies 3 m ahead, so the bike rides into it within this half second.
    game.Run(0.5);
  }
  EXPECT_GT(clock.Timer, TimeLeft + 3);
}

TEST(EndlessRide, repairs_the_bike_instead_of_replacing_a_booster_that_can_still_help) {
  game::WholeGame game(
      {.scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Get<RunClock>().Timer = 1000;  // with so much time left, no booster adds time
  auto& boosters = game.Get<BoosterManager>();
  const auto health = game.race.player->Get<game::Health>();
  // Returns true if the player still has the shield after taking some boosters from the road.
  const auto keepsShield = [&] {
    // One booster could leave the shield alone by chance, so five are taken in a row.
    for (int booster = 0; booster < 5; ++booster) {
      game.factory
          .Create(EndlessObjectCreator::BoosterAddress, nullptr,
                  engine::Pose{game.race.player->transform.Position() + 3.f * engine::Forward})
          .Forget();
      game.Run(0.5);
    }
    return boosters.ActiveBooster()->BoosterType == BoosterType::Shield;
  };
  boosters.SetBoosterToGame(BoosterType::Shield);
  // The damage gives the boosters something to repair, which is what they should do while the
  // shield can still help.
  health->ApplyDamage(0.4f * health->Max());
  EXPECT_TRUE(keepsShield());
  EXPECT_EQ(health->Value(), 1);
  constexpr float Crash = 20;  // m/s
  // This is more than a question. The shield takes the crash, so it does not count, and is spent
  // by it. After that the same five boosters have to replace it.
  EXPECT_FALSE(game.race.player->Get<game::Upgrades>()->boosts.Counts(Crash));
  EXPECT_FALSE(keepsShield()) << "it is used up";
}

TEST(EndlessRide, has_its_gates_where_the_player_sees_them_from_afar) {
  engine::Resources resources("assets");
  const auto road = game::LoadRoad(*game::FindScene("desert_endless", resources), resources);
  const auto ceilings = road->Ceilings();
  // Asks for a gate from every 20th metre of the whole ring, so a bad place anywhere on the
  // shipped road is found.
  for (float z = 0; z < road->Round(); z += 20) {
    const float gate = FindOpenPlace(*road, z);
    EXPECT_LT(gate - z, 400);
    // No ceiling may cover the gate or the 50 m before it. For a gate at 1000, a tunnel from 900
    // to 960 is refused, while one that ends at 940 is accepted.
    EXPECT_TRUE(std::ranges::none_of(ceilings, [&](const game::Ceiling& above) {
      return above.from < gate && above.to > gate - 50;
    })) << gate;
  }
}

TEST(EndlessRide, places_each_object_at_its_own_regular_distance) {
  // The start of a stretch is left out and its end is included: 1000 belongs to the first stretch
  // and not to the second. Stretches that follow each other therefore never place an object twice
  // or miss one.
  const EndlessObjectRule rule{.Distance = 250};
  EXPECT_EQ(PlacesOf(rule, 0, 1000), (std::vector{250, 500, 750, 1000}));
  EXPECT_EQ(PlacesOf(rule, 1000, 1249), std::vector<int>{});
  // A stretch need not start at a multiple of the distance. Between 1249 and 1255 lies only 1250.
  EXPECT_EQ(PlacesOf(rule, 1249, 1255), std::vector{1250});
}

}  // namespace
}  // namespace classic
