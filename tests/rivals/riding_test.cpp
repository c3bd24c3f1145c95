// Tests how rivals find their way through the traffic.
#include "bike/health.h"
#include "bike/level_player_path_recorder.h"
#include "bike/moto_death.h"
#include "bike/overtake_register.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "ride/race_fixture.h"
#include "road/level_player_path_service.h"

namespace {

// Puts bikes and cars on a test road, lets time pass and checks what the rivals have done: whether
// they survived, where they are and how often they used nitro. In the riding tests, Put places the
// player's bike before PutRival places a rival, and Pass then runs the simulation, often frame by
// frame where a single moment matters. Lines for the rivals are added to the level before the
// bikes are placed.
class RidingRivals : public ride::Race {};

TEST_F(RidingRivals, find_a_path_when_both_lanes_are_blocked) {
  const struct {
    const char* cars;
    // For each car: place across the road, and distance ahead of the rival, m.
    std::vector<std::pair<float, float>> places;
  } walls[] = {{"side by side", {{2, 200}, {-2, 200}}},
               {"one right behind the other", {{-2, 200}, {2, 215}}},
               {"a slalom", {{-2, 200}, {2, 235}, {-2, 270}, {2, 305}}}};
  for (const auto& [cars, places] : walls) {
    Put();
    const auto rival = PutRival();
    for (const auto& [x, ahead] : places) PutCar(x, ahead, game::Direction::Forward, 5);
    Pass(13);
    // A rival that merely waited behind the cars would not crash either, so the distance is
    // checked as well. The farthest car starts 305 m ahead, and 380 m lies beyond that.
    EXPECT_EQ(rival->Get<game::MotoDeath>()->DeathCount(), 0) << cars;
    EXPECT_GT(rival->transform.Position().z, 380) << cars;
    // All walls share one fixture. Without this the next rival would meet the cars and bikes of
    // the wall before.
    rival->Destroy();
    moto->Destroy();
    game.services.Get<game::Race>().rivals.clear();
    spawner->RemoveBeyond(0);
    Pass(0.1);
  }
}

/// Testers can press a key that throws all rivals off their bikes. The rivals must then ride on.
TEST_F(RidingRivals, that_a_tester_throws_off_ride_on) {
  Put();
  const std::vector rivals{PutRival(), PutRival(game::MotoTypeId::Cross)};
  // Takes some health away first. Otherwise a health of 1 after the fall would not show that it
  // has been refilled.
  for (const auto& rival : rivals) {
    Seat(*rival, false);
    rival->Get<game::Health>()->GiveAway(0.5f);
    rival->Get<game::LevelPlayerPathRecorder>()->Enable();
  }
  Pass(6);
  input.isDebugMode = true;
  input.Press(engine::Key::Rivals);
  // Runs a single frame, so that the fall is seen before a rival can be up again.
  Pass(1 / 60.);
  std::vector<float> fell;
  for (const auto& rival : rivals) {
    EXPECT_TRUE(rival->Get<game::MotoDeath>()->IsDied());
    fell.push_back(rival->transform.Position().z);
  }
  const auto isUp = [](const engine::Ref<engine::SceneObject>& rival) {
    return !rival->Get<game::MotoDeath>()->IsDied();
  };
  // Waits up to 10 s (600 frames) and stops as soon as all are up. If the time runs out, the
  // ASSERT below fails.
  for (int frame = 0; frame < 600 && !std::ranges::all_of(rivals, isUp); ++frame) Pass(1 / 60.);
  for (size_t i = 0; i < rivals.size(); ++i) {
    ASSERT_TRUE(isUp(rivals[i]));
    // A rival may come back at most 1 m beyond the place where it fell, so a fall gains no ground.
    EXPECT_LT(rivals[i]->transform.Position().z, fell[i] + 1);
    EXPECT_NEAR(rivals[i]->transform.Position().y, 0, 0.3f);
    EXPECT_EQ(rivals[i]->Get<game::Health>()->Value(), 1);
  }
  Pass(2);
  for (const auto& rival : rivals) EXPECT_GT(rival->Get<game::CarControl>()->speed, 10);
}

TEST_F(RidingRivals, follow_the_line_recorded_on_the_level) {
  std::vector<game::Point> line;
  // The line has a point every 3 m up to 297 m and changes from x -2 to x 2 between 147 and 150 m.
  for (float z = 0; z < 300; z += 3) line.push_back({.Position = {z < 150 ? -2.f : 2.f, 0, z}});
  const int level = game.services.Get<game::PersistenceProgressService>().Player().Progress.Level;
  game.services.Get<game::LevelPlayerPathService>().AddPath(level, line);
  Put();
  const auto rival = PutRival();
  // Rides on until the rival has reached `z` and returns its x there. Calls must go from small to
  // large `z`, because the ride is not rewound.
  const auto at = [&](float z) {
    while (rival->transform.Position().z < z) {
      // Keeps the player far away, so that the rival ignores the player.
      moto->Get<engine::RigidBody>()->SetPosition({0, 0, 0});
      Pass(1 / 60.);
    }
    return rival->transform.Position().x;
  };
  EXPECT_NEAR(at(140), -2, 0.2f);
  EXPECT_NEAR(at(250), 2, 0.2f);
  EXPECT_NEAR(at(500), 2, 0.2f) << "the rival rides straight on after the end of the path";
}

TEST_F(RidingRivals, know_the_lines_of_a_level_when_it_repeats) {
  auto& lines = game.services.Get<game::LevelPlayerPathService>();
  const auto& levels = game.services.Get<game::LevelDescriptionService>();
  // `again` is a number beyond the last level, and `first` is the ID of the level that is played
  // for it. A line stored under either number must be found, hence two more than before.
  const int again = levels.TotalLevel() + 3, first = levels.ForLevel(again).ID;
  const size_t shipped = lines.GetPathsIndexOf(first).size();
  lines.AddPath(first, {{.Position = {0, 0, 1}}});
  lines.AddPath(again, {{.Position = {0, 0, 2}}});
  EXPECT_EQ(lines.GetPathsIndexOf(again).size(), shipped + 2);
}

TEST_F(RidingRivals, leave_their_line_for_the_player_and_return_to_it) {
  const float x = -2, player = 200;
  const int level = game.services.Get<game::PersistenceProgressService>().Player().Progress.Level;
  game.services.Get<game::LevelPlayerPathService>().AddPath(
      level, {{.Position = {x, 0, 0}}, {.Position = {x, 0, 900}}});
  Put();
  const auto rival = PutRival();
  moto->Get<engine::RigidBody>()->SetPosition({x, 0, player});
  float nearest = 100;
  while (rival->transform.Position().z < 400) {
    Pass(1 / 60.);
    const engine::Vector3 way = rival->transform.Position() - moto->transform.Position();
    // Measures the gap to the side only while the two are less than 2 m apart along the road.
    // Farther away, a rival on its line would count as touching the player.
    if (std::abs(way.z) < 2) nearest = std::min(nearest, std::abs(way.x));
  }
  EXPECT_GT(nearest, 0.6f);
  EXPECT_NEAR(rival->transform.Position().x, x, 0.3f);
}

TEST_F(RidingRivals, earn_nitro_by_overtaking_and_use_it) {
  Put();
  const auto rival = PutRival();
  const auto nitro = rival->Get<game::Nitro>();
  rival->Get<game::Upgrades>()->UpgradeNitro(10);
  nitro->Enable();
  int uses = 0;
  nitro->UseNitroStarted.Add(this, [&] { ++uses; });
  Pass(13);
  // Shows that the rival starts without usable nitro, so the use counted later must come from the
  // five overtakings.
  EXPECT_EQ(uses, 0) << "the rival has no nitro left";
  for (int car = 0; car < 5; ++car) rival->Get<game::OvertakeRegister>()->Overtake({});
  Pass(13);
  EXPECT_EQ(uses, 1);
}

TEST_F(RidingRivals, keep_their_nitro_until_the_road_is_free) {
  Put();
  const auto rival = PutRival();
  const auto nitro = rival->Get<game::Nitro>();
  rival->Get<game::Upgrades>()->UpgradeNitro(10);
  nitro->Enable();
  nitro->FillMax();
  float lit = 0;
  nitro->UseNitroStarted.Add(this, [&] { lit = rival->transform.Position().z; });
  constexpr float LastCar = 900;  // distance of the last car, m
  for (float ahead = 60; ahead <= LastCar; ahead += 40)
    PutCar(-2, ahead, game::Direction::Forward, 0);
  // `lit` stays 0 until nitro is used. If that does not happen within 60 s, the check below fails
  // too.
  for (int second = 0; second < 60 && lit == 0; ++second) Pass(1);
  // The cars stand 40 m apart, so the rival may light its nitro once it has passed the last but
  // one, at 860 m.
  EXPECT_GT(lit, LastCar - 40);
}

}  // namespace
