// Tests the glowing arrows on the road that make a bike faster.
#include "../flow/whole_game.h"
#include "bike/car_control.h"
#include "engine/physics/physics.h"
#include "flow/level_states/race_loop.h"
#include "road/booster_lane.h"
#include "support/own_level.h"

namespace game {
namespace {

using engine::Vector3;

struct SpeedZone : testing::Test {
  /// Starts a race on a road with glowing arrows and without cars.
  void Ride(TrafficType traffic) {
    game.emplace(game::Setup{.level = 3, .change = [=](ScriptableAccident& description) {
                               test::BecomesOwn("city_fast")(description);
                               description.NewTrafficSettings.Options.clear();
                               description.TrafficSettings.clear();
                               description.TrafficType = traffic;
                             }});
    ASSERT_TRUE(game->RunUntilIn<LevelStates::RaceLoop>(60)) << game->log.Errors();
    game->input.Press(engine::Vector2{720, 500});  // holds the throttle
    game->Run(0.5);
    zone = game->game.world.Find<BoosterLane>();
  }
  /// Rides over the arrows at 60 m/s. With `aside`, rides this many metres beside them. Returns the
  /// speed a moment later.
  float RideThrough(float aside = 0) {
    auto& bike = *game->race.player->Get<CarControl>();
    bike.body->Teleport({zone->transform.Position() + Vector3(aside, 0.1f, -3)});
    bike.body->velocity = engine::Forward * 60.f;
    game->Run(0.4);
    return bike.body->velocity.z;
  }

  std::optional<WholeGame> game;
  engine::Ref<BoosterLane> zone;
};

TEST_F(SpeedZone, speeds_a_bike_up_to_its_own_speed_and_never_slows_it_down) {
  Ride(TrafficType::Forward);
  ASSERT_TRUE(zone);
  const auto& bike = *game->race.player->Get<CarControl>();
  EXPECT_LT(RideThrough(-5), 70);
  EXPECT_FALSE(bike.IsInSpeedZone());
  EXPECT_GT(RideThrough(), 80);
  EXPECT_TRUE(bike.IsInSpeedZone());
  game->Run(1.4);
  EXPECT_GT(bike.speed, zone->plan.Speed - 8);
  game->Run(2);
  EXPECT_FALSE(bike.IsInSpeedZone());
  zone->plan.Speed = 30;
  EXPECT_GT(RideThrough(), 55);
}

TEST_F(SpeedZone, exists_only_in_lanes_that_lead_the_players_way) {
  Ride(TrafficType::TwoSide);
  EXPECT_TRUE(zone);
  Ride(TrafficType::Backward);
  EXPECT_FALSE(zone);
}

}  // namespace
}  // namespace game
