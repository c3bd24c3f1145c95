// Tests the police: they wait ahead, chase the player, and arrest a player who stops.
#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/moto_death.h"
#include "classic/levels/played_level.h"
#include "classic/police/boss_pollice.h"
#include "classic/police/police_mind.h"
#include "classic/police/siren.h"
#include "classic/run/run.h"
#include "engine/content/resources.h"
#include "flow/whole_game.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {
namespace {

// Plays campaign levels with police in the whole game and measures where the police bikes and
// their van are relative to the player. Chase brings a ride to its race loop, where the police
// still wait ahead; a test then runs until the chase begins and steps in, for example by ramming a
// bike, ending the run or taking the pilot away. The bikes are reached through run.police, whose
// first entry serves IsChased and BehindPlayer. The same random seed starts each ride, so two
// rides can be compared.
constexpr int FirstWithPolice = 7, LastWithPolice = 19;

/// Starts the campaign at this level, which must have police.
game::Setup WithPolice(int level) {
  // The level is captured by value, because the settings function is called after this function
  // has returned.
  return {.hasPilot = true,
          .scene = "ClassicSplash/Normal",
          .settings = [level](engine::SettingsStore& settings) {
            settings.SetInt("LaunchCount", 3);
            settings.SetInt("Progress", level);
          }};
}

struct Chase : game::WholeGame {
  classic::Run& run = Get<classic::Run>();

  // The comma expression seeds the random numbers before the base class builds the game. The
  // checks are EXPECT because the ASSERT macros of GoogleTest return from the function, which a
  // constructor does not allow.
  explicit Chase(int level = FirstWithPolice)
      : WholeGame((engine::random::Seed(2), WithPolice(level))) {
    EXPECT_TRUE(RunUntilIn<game::LevelStates::RaceLoop>(60));
    EXPECT_TRUE(Get<PlayedLevel>().CurrentJob.HasPolice());
  }
  // A police bike can be removed during a run, and its handle is then empty. That counts as no
  // chase.
  bool IsChased() { return run.police.at(0) && run.police[0]->Get<PoliceMind>()->Chases(); }
  // Metres along the road, positive while the first police bike is behind the player. With the
  // player at z = 100 and the bike at 520 the result is -420, so the bike waits ahead.
  float BehindPlayer() {
    return race.player->transform.Position().z - run.police.at(0)->transform.Position().z;
  }
};

TEST(Police, wait_ahead_chase_the_player_and_stop_at_the_finish) {
  Chase ride;
  EXPECT_LT(ride.BehindPlayer(), -400);
  ASSERT_TRUE(ride.RunUntil([&] { return ride.IsChased(); }, 30));
  double near = 0;  // time that the police spend close to the player, s
  double away = 0;  // time that the police spend far behind the player, s
  for (int frame = 0; frame < 60 * 30 && !ride.run.IsOver(); ++frame) {
    ride.Frame();
    // Time outside the race loop says nothing about how well the police keep up, so it is left out
    // of both sums.
    if (!ride.levelMachine.IsIn<game::LevelStates::RaceLoop>()) continue;
    // Both sums are in seconds. A bike 20 to 70 m behind adds to neither of them.
    away += ride.BehindPlayer() > 70 ? engine::Time::RealDelta() : 0;
    near += std::abs(ride.BehindPlayer()) < 20 ? engine::Time::RealDelta() : 0;
  }
  EXPECT_LT(away, 4) << "the police may fall behind only after a fall";
  EXPECT_GT(near, 8);
  ride.run.End(GameResult::Win);
  ride.Run(1);
  EXPECT_FALSE(ride.IsChased());
}

TEST(Police, wait_on_both_sides_and_enter_the_road_unhurt) {
  Chase ride(LastWithPolice);
  // Negative x is one side of the road and positive x the other: bikes 0 and 2 wait on the first,
  // bike 1 on the second.
  const auto xOf = [&](size_t i) { return ride.run.police.at(i)->transform.Position().x; };
  EXPECT_LT(xOf(0), -12);
  EXPECT_GT(xOf(1), 4);
  EXPECT_LT(xOf(2), -12);
  for (size_t i = 0; i < 2; ++i) {
    const auto mind = ride.run.police[i]->Get<PoliceMind>();
    const auto isInCar = [&](const auto& car) {
      // A car counts as a hit if its centre is less than 1 m to the side and 2 m along the road
      // from the bike.
      const engine::Vector3 way = car->CarPosition() - mind->transform.Position();
      return std::abs(way.x) < 1 && std::abs(way.z) < 2;
    };
    ASSERT_TRUE(ride.RunUntil(
        [&] {
          // Checked in each frame of the wait, since cars can appear around a bike that was free
          // at the start.
          const auto spawner = ride.race.traffic->Get<game::CarEnemySpawner>();
          EXPECT_TRUE(std::ranges::none_of(spawner->ActiveUnits(), isInCar))
              << "police bike " << i << " waits inside a parked car";
          return mind->Chases();
        },
        30));
    // Within 3.5 m of the middle the bike is on the road. It has 6 s to get there from its waiting
    // place and must not crash on the way.
    EXPECT_TRUE(ride.RunUntil([&] { return std::abs(xOf(i)) < 3.5f; }, 6));
    EXPECT_FALSE(mind->control->IsDead());
  }
}

TEST(Police, swerve_if_they_are_rammed) {
  constexpr float Blow = 15000;  // strength of the blow, N s
  const auto xAfter = [](float blow) {
    // Each call plays a new ride from the same seed, so both go alike up to the blow. The ride
    // with a blow of 0 shows where the bike would have been, and the difference is the swerve.
    Chase ride;
    ride.RunUntil([&] { return ride.IsChased(); }, 30);
    ride.Run(5.5);
    const auto& rammed = *ride.run.police.at(0);
    rammed.Get<game::CarSteer>()->DestabilizeFromDamage(
        rammed.transform.Position() + engine::Right + engine::Forward, blow);
    ride.Run(0.7);
    return rammed.transform.Position().x;
  };
  EXPECT_GT(std::abs(xAfter(Blow) - xAfter(0)), 0.5f) << "m from where they would have been";
}

TEST(Police, leave_no_wreck_in_view_of_the_winner) {
  Chase ride(LastWithPolice);
  ASSERT_TRUE(ride.RunUntil([&] { return ride.IsChased(); }, 30));
  // Handles kept by the test itself. The one to the wreck turns empty when the bike is removed,
  // which is what is checked below.
  const auto wreck = ride.run.police[0], other = ride.run.police[1];
  wreck->Get<game::MotoDeath>()->Die();
  ride.run.End(GameResult::Win);
  ride.Run(0.1);
  EXPECT_FALSE(wreck);
  const auto death = other->Get<game::MotoDeath>();
  // A very strong push right after the end: the bike must ignore it, or a new wreck would lie in
  // front of the winner.
  death->TryDie(engine::Forward * 1e6f);
  EXPECT_FALSE(death->IsDied()) << "no police bike falls after the end";
}

TEST(Police, clear_the_way_for_their_van) {
  Chase ride(LastWithPolice);
  const auto van = ride.game.world.Find<Boss_Pollice>();
  const auto& cars = ride.race.traffic->Get<game::CarEnemySpawner>()->ActiveUnits();
  int passed = 0;  // number of frames in which the van is inside a car
  for (int frame = 0; frame < 60 * 30 && !ride.run.IsOver(); ++frame) {
    ride.Frame();
    // Adds at most 1 per frame, however many cars overlap the van. Cars already destroyed do not
    // count. Fewer than 10 such frames are accepted out of up to 1800.
    passed += std::ranges::any_of(cars, [&](const auto& car) {
      const engine::Vector3 way = car->CarPosition() - van->body->Position();
      return !car->IsKilled() && std::abs(way.x) < 1.4f && std::abs(way.z) < 2;
    });
  }
  EXPECT_LT(passed, 10);
}

TEST(Police, drive_their_van_on_when_the_player_has_fallen) {
  Chase ride(LastWithPolice);
  const auto van = ride.game.world.Find<Boss_Pollice>();
  ride.Run(14);
  EXPECT_TRUE(van->GetInChildren<Siren>()->howl->IsPlaying());
  const auto death = ride.race.player->Get<game::MotoDeath>();
  death->Die();
  // Waits until the player is back on the bike. The van must then cover more than 15 m in each of
  // the next five seconds.
  ASSERT_TRUE(ride.RunUntil([&] { return !death->IsDied(); }, 10));
  for (int second = 0; second < 5; ++second) {
    const float before = van->body->Position().z;
    ride.Run(1);
    EXPECT_GT(van->body->Position().z - before, 15) << "m, " << second << " s after the fall";
  }
}

TEST(Police, arrest_a_player_who_stops) {
  Chase ride;
  // Waits until the police are behind the player, so that the arrest grows out of a chase and not
  // out of their waiting place ahead.
  ASSERT_TRUE(ride.RunUntil([&] { return ride.IsChased() && ride.BehindPlayer() > 0; }, 30));
  // With the pilot gone and the finger lifted nobody holds the throttle, and the bike slows down.
  ride.pilot.reset();
  ride.input.Release();
  EXPECT_TRUE(ride.RunUntil([&] { return ride.run.IsOver(); }, 40));
  EXPECT_EQ(ride.run.result, GameResult::Arrested);
  const auto siren = ride.run.police.at(0)->GetInChildren<Siren>();
  EXPECT_TRUE(siren->howl->IsPlaying());
  ride.Run(6);
  EXPECT_LT(ride.race.player->Get<game::CarControl>()->speed, 5);
  EXPECT_LT(ride.BehindPlayer(), 0) << "the officer stands where the player sees him";
  EXPECT_GT(ride.BehindPlayer(), -40);
  EXPECT_FALSE(siren->howl->IsPlaying()) << "the result is open";
}

TEST(Police, fall_back_after_blocking_the_way_for_some_seconds) {
  Chase ride;
  ASSERT_TRUE(ride.RunUntil([&] { return ride.IsChased() && ride.BehindPlayer() > 0; }, 30));
  ride.pilot.reset();
  ride.input.Release();
  ride.Run(3);
  auto& police = *ride.run.police.at(0)->Get<game::CarControl>()->body;
  const auto& player = *ride.race.player->Get<game::CarControl>()->body;
  police.Teleport({player.Position() + 6.f * engine::Forward, engine::NoRotation});
  // The same velocity keeps the police bike about 6 m in front. It has to drop back by itself
  // within 10 s.
  police.velocity = player.velocity;
  // The wait also stops when the run ends, so the next check tells falling back from an arrest.
  EXPECT_TRUE(ride.RunUntil([&] { return ride.BehindPlayer() > 0 || ride.run.IsOver(); }, 10));
  EXPECT_FALSE(ride.run.IsOver()) << "the police bike has blocked the way until the arrest";
}

TEST(Police, get_harder_with_their_level) {
  engine::Resources resources{"assets"};
  const auto& settings = *resources.Load<PoliceSettingsList>("StaticData/Classic/Police");
  // std::tie holds references, so the three names stand for the entries in the list itself. The
  // checks below compare addresses and so prove which entry was chosen, even if two had equal
  // values.
  const auto& [easy, hard, insane] =
      std::tie(settings.Levels.at(0), settings.Levels.at(1), settings.Levels.at(2));
  EXPECT_EQ(&settings.ForLevel(2), &easy);
  EXPECT_EQ(&settings.ForLevel(3), &hard);
  EXPECT_EQ(&settings.ForLevel(PoliceLevelOf(PoliceMode::Easy)), &easy);
  EXPECT_EQ(&settings.ForLevel(PoliceLevelOf(PoliceMode::Hard)), &hard);
  EXPECT_EQ(&settings.ForLevel(PoliceLevelOf(PoliceMode::Insane)), &insane);
}

}  // namespace
}  // namespace classic
