// Tests things on the road: gates, trains, rolling stones, crates, coins and decorations.
#include "road/road_things.h"
#include "../flow/whole_game.h"
#include "bike/car_steer.h"
#include "bike/car_trailer.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "bike/steer_target_setter.h"
#include "core/i_load_conductor_service.h"
#include "crash/safe_return.h"
#include "data/firebase_parameters.h"
#include "data/level_description_service.h"
#include "engine/content/content_error.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "flow/level_states/race_loop.h"
#include "road/big_train.h"
#include "road/falling_stones.h"
#include "road/level_decor.h"
#include "road/level_road_service.h"
#include "road/loose_things.h"
#include "road/on_trigger_animation.h"
#include "road/pickable_item.h"
#include "road/rhd_flipper.h"
#include "road/rising_lanterns.h"
#include "road/road_barrier.h"
#include "road/simple_move.h"
#include "road/train.h"
#include "support/own_level.h"
#include "traffic/car_crawler.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/traffic_streams.h"

namespace game {
namespace {

using engine::Vector3;

/// Starts races on a road without traffic.
class RoadThingsTest : public testing::Test {
 protected:
  // Builds a new game in place of the one before, so a Ref or reference from an earlier ride must
  // not be used as if it belonged to this one. The level first takes over the named description;
  // the trailer, lines and traffic are set after that, so they win over what the description says.
  void Ride(const char* own, bool withTrailer = false, LineCount lines = LineCount::Two) {
    game.emplace(
        game::Setup{.level = 5,
                    .settings =
                        [this](auto& kept) {
                          if (drivesOnLeft) kept.SetInt("DrivesOnLeft", 1);
                        },
                    .rules = [](BalanceStaticData& rules) { rules.Gameplay.FastReviveCount = 0; },
                    .change =
                        [=](ScriptableAccident& description) {
                          test::BecomesOwn(own)(description);
                          description.UseTrailer = withTrailer;
                          description.NewTrafficSettings.Options.clear();
                          description.LineCount = lines;
                          description.TrafficSettings.clear();
                        }});
    ASSERT_TRUE(game->RunUntilIn<LevelStates::RaceLoop>(60)) << game->log.Errors();
  }
  /// Puts the bike in this place and gives it this speed.
  void Put(Vector3 place, float speed) {
    auto& body = *game->race.player->Get<engine::RigidBody>();
    body.Teleport({place});
    // Replaces the whole velocity, so a sideways or falling speed from before is gone and the bike
    // moves along z.
    body.velocity = engine::Forward * speed;
  }
  // Looks in the world of the current game. The result converts to false if there is no such
  // component, and a Ref that a test keeps turns false once its component is destroyed; several
  // tests wait for exactly that.
  template <class T>
  engine::Ref<T> First() {
    return game->game.world.Find<T>();
  }
  float PlayerZ() { return game->race.player->transform.Position().z; }

  // Empty until a test starts a game. Emplacing again destroys the old game first, which lets one
  // test ride several levels in turn.
  std::optional<WholeGame> game;
  // Ride reads this while it builds the settings, so a test must set it before it calls Ride.
  bool drivesOnLeft = false;
};

TEST_F(RoadThingsTest, a_gate_warns_closes_and_breaks_when_it_is_hit) {
  Ride("city_night_with_fire_stations");
  const auto gate = First<RoadBarrier>();
  ASSERT_TRUE(gate);
  const Vector3 foot = gate->transform.Position();
  // Compares two channels of the lamp's paint instead of exact colours, so the shades can change
  // without breaking the test.
  const auto isGreen = [&] {
    const engine::Color lamp = gate->signal->Get(engine::PaintSlot::LeftIndicator);
    return lamp.g > lamp.r;
  };
  EXPECT_TRUE(gate->IsOpened());
  EXPECT_TRUE(isGreen());
  EXPECT_FALSE(gate->WhereBlocked()) << "no rider is near";

  // The gate begins to close when the player is this far away. Even at 100 m/s, the player must see
  // the warning for 3 s, and the gate must close in time.
  float place = foot.z - 555;
  // Times since the start, in seconds; 0 means that it has not happened yet.
  double announced = 0, shut = 0, passed = 0;
  const double start = engine::Time::Now();
  // The 555 m take about 5.55 s at 100 m/s, so the limit of 10 s ends the loop only if something
  // goes wrong.
  while (passed == 0 && engine::Time::Now() < start + 10) {
    // The bike is put in its place again in each frame, in the lane that stays free. So its speed
    // is exact, whatever the physics does to it in between.
    Put({-2, foot.y, place += 100 * engine::Time::RealDelta()}, 100);
    game->Frame();
    const double now = engine::Time::Now() - start;
    if (!announced && gate->WhereBlocked()) announced = now;
    if (!shut && !gate->IsOpened()) shut = now;
    if (place > foot.z) passed = now;
  }
  ASSERT_GT(shut, 0);
  EXPECT_LT(shut, passed);
  // With about 5.55 s for the whole way, the warning has to come within the first 2.5 s.
  EXPECT_GT(passed - announced, 3);
  EXPECT_LT(gate->WhereBlocked()->place.max.x - gate->WhereBlocked()->place.min.x, 4.8f)
      << "the other lane stays free";

  EXPECT_FALSE(isGreen());

  // Now the bike goes to the closed lane, 8 m before the gate. At 60 m/s it needs about 0.13 s to
  // reach it.
  Put({2, foot.y, foot.z - 8}, 60);
  const auto speed = [&] { return game->race.player->Get<engine::RigidBody>()->velocity.z; };
  float before = 0;  // speed of the player before the hit, m/s
  // The loop ends with the frame in which the gate breaks, so the speed kept in it is the last one
  // before the hit.
  for (int frame = 0; frame < 20 && !gate->IsBroken(); ++frame) {
    before = speed();
    game->Frame();
  }
  // The hit must cost more than 15 % of the speed: from 60 m/s, the bike must drop below 51 m/s.
  EXPECT_LT(speed(), 0.85f * before);
  game->Run(0.1);
  EXPECT_FALSE(gate->WhereBlocked());
  EXPECT_GT(PlayerZ(), foot.z) << "the player gets through";
  EXPECT_FALSE(game->race.player->Get<MotoDeath>()->IsDied());
}

TEST_F(RoadThingsTest, a_train_crosses_in_front_of_the_player_at_any_speed) {
  for (const float speed : {60.f, 90.f, 120.f}) {
    Ride("desert_sunset_with_balloons");
    const auto train = First<Train>();
    ASSERT_TRUE(train);
    const float height = game->race.player->transform.Position().y;
    while (!train->WhereBlocked()) game->Frame();
    // This is a copy of the stretch that the train announces at first. The meeting is compared
    // with it at the end, when the train has long moved on.
    const engine::Bounds lane = train->WhereBlocked()->place;
    const auto engineCar = train->cars.front();
    float place = PlayerZ();
    double inSight = 0;  // time that the train is already on the road when the player arrives, s
    // Ends when the player is level with the first car, which is the moment when the two would
    // meet.
    while (engineCar->transform.Position().z > place) {
      // The bike flies above all hills, so that nothing slows it down.
      Put({-2, height + 30, place += speed * engine::Time::RealDelta()}, speed);
      game->Frame();
      // The train comes from the side with the greater x, so a value near that of the lane means
      // that its first car has arrived on the road.
      if (engineCar->transform.Position().x < RailTrack::Lane + 1)
        inSight += engine::Time::RealDelta();
    }
    EXPECT_GT(place, lane.min.z) << speed;
    EXPECT_LT(place, lane.max.z) << speed;
    // At 120 m/s, 3 s are 360 m, so even the fastest player sees the train on the road from that
    // far away.
    EXPECT_GT(inSight, 3) << speed;
  }
}

TEST_F(RoadThingsTest, a_level_can_add_a_train_with_its_rails) {
  Ride("desert_night_with_balloons_at_6800");
  const float start = PlayerZ();
  const float lies = 3080;  // distance from the start to the rails, m
  // The ride begins 1500 m before the rails, and the train is looked up again in each frame
  // because it need not exist yet.
  float place = start + lies - 1500;
  while (place < start + lies + 400) {
    Put({-2, 60, place += 90 * engine::Time::RealDelta()}, 90);
    game->Frame();
    const auto train = First<Train>();
    // Stops as the player passes the first car. If that never happens, the loop runs on to 400 m
    // behind the rails, and the check of the place below fails.
    if (train && train->cars.front()->transform.Position().z < place) break;
  }
  ASSERT_TRUE(First<Train>());
  EXPECT_NEAR(First<Train>()->cars.front()->transform.Position().x, RailTrack::Lane, 0.2f);
  // The middle and the tolerance are equal, so this allows 0 to 270 m behind the rails, but no
  // place before them.
  EXPECT_NEAR(place, start + lies + 135, 135);
  EXPECT_EQ(game->Get<LevelRoadService>().railways, std::vector{start + lies});
}

TEST_F(RoadThingsTest, a_player_who_hits_a_train_falls_and_then_has_a_free_road) {
  Ride("desert_sunset_with_balloons");
  const auto train = First<Train>();
  ASSERT_TRUE(train);
  const auto& nose = *train->cars.front();
  while (nose.transform.Position().x > RailTrack::Lane + 0.1f) game->Frame();
  const Vector3 front = nose.transform.Position();
  // From 40 m away, a bike at 60 m/s covers the distance in about 0.67 s.
  const float start = front.z - 40;
  Put({RailTrack::Lane, game->Get<LevelRoadService>().PointOnDistance(start).y, start}, 60);
  const auto bike = game->race.player;
  for (int frame = 0; frame < 60 && !bike->Get<MotoDeath>()->IsDied(); ++frame) {
    // The speed is set again in each frame, so the bike reaches the train at full speed even if
    // something brakes it on the way.
    bike->Get<engine::RigidBody>()->velocity.z = 60;
    game->Frame();
  }
  EXPECT_TRUE(game->race.player->Get<MotoDeath>()->IsDied());
  // After the fall the train must no longer count as an obstacle, and a little later its first car
  // must not be solid any more either.
  EXPECT_FALSE(train->WhereBlocked());
  EXPECT_TRUE(game->RunUntil([&] { return !nose.Get<engine::Collider>()->IsEnabled(); }, 5));
}

TEST_F(RoadThingsTest, a_revived_player_finds_no_train_or_stones_ahead) {
  // Asks for a safe place as a revival does. The place has to keep its z, so the obstacle must be
  // removed rather than the player moved past it. One frame then passes before the test looks at
  // what is left.
  const auto returnTo = [this](Vector3 place) {
    const Vector3 back = game->race.player->Get<SafeReturn>()->MakeSafePlaceNear(place);
    EXPECT_NEAR(back.z, place.z, 0.1f) << "the player does not skip the obstacle";
    game->Frame();
  };
  Ride("desert_sunset_with_balloons");
  const auto train = First<Train>();
  ASSERT_TRUE(train);
  while (train->cars.front()->transform.Position().x > RailTrack::Lane + 0.1f) game->Frame();
  const Vector3 nose = train->cars.front()->transform.Position();
  // The same train is tried from two distances: 900 m away it must stay, and 20 m away it must go.
  returnTo({2, nose.y, nose.z - 900});
  EXPECT_TRUE(train) << "the train is far away";
  returnTo({2, nose.y, nose.z - 20});
  EXPECT_FALSE(train);

  Ride("desert_overcast_with_desert_fair");
  const Vector3 above = First<StoneSpawner>()->transform.Position();
  // The player stands still 100 m before the place from which the stones come, and waits there
  // until the first one exists.
  Put({2, above.y + 0.2f, above.z - 100}, 0);
  ASSERT_TRUE(game->RunUntil([&] { return bool(First<StoneObstacle>()); }, 5));
  returnTo({2, above.y, above.z - 100});
  EXPECT_FALSE(First<StoneObstacle>());
}

TEST_F(RoadThingsTest, an_express_passes_beside_the_road_and_is_back_in_the_next_race) {
  Ride("desert_sunset_with_desert_fair");  // a road on which this train passes
  // Kept by value, because this train is destroyed later and the one in the next race must begin
  // at the same place.
  const Vector3 waits = First<BigTrain>()->coaches.front().object->transform.Position();
  for (const float speed : {65.f, 110.f}) {
    const auto train = First<BigTrain>();
    ASSERT_TRUE(train);
    // Held as a Ref, so that the loop below also ends if the train is destroyed too early; the
    // assertion after it then reports this.
    const engine::Ref<engine::SceneObject> middle =
        train->coaches[train->coaches.size() / 2].object;
    // At this height, the bike flies above all hills.
    const float height = game->race.player->transform.Position().y + 60;
    float place = PlayerZ();
    while (middle && middle->transform.Position().z > place) {
      Put({0, height, place += speed * engine::Time::RealDelta()}, speed);
      game->Frame();
    }
    ASSERT_TRUE(middle) << speed;
    EXPECT_NEAR(middle->transform.Position().x, RailTrack::Beside, 6) << speed;
    // The player rides on past the train, which must remove itself within 5 s.
    EXPECT_TRUE(game->RunUntil(
        [&] {
          Put({0, height, place += speed * engine::Time::RealDelta()}, speed);
          return !train;
        },
        5));
    // Begins another race in the same game, without loading the level again, so the new train has
    // to come from the start of the race itself.
    game->Get<Race>().Began();
    ASSERT_TRUE(game->RunUntil([&] { return bool(First<BigTrain>()); }, 5));
    EXPECT_EQ(First<BigTrain>()->coaches.front().object->transform.Position(), waits);
    // Goes back to 1700 m before the waiting train, so the second speed also gets a long approach.
    Put({0, height, waits.z - 1700}, 0);
  }
}

TEST_F(RoadThingsTest, a_ramp_throws_the_bike_up_and_it_lands_safely) {
  struct Case {
    LineCount lines;
    float lane;         // place of the ramp across the road, m
    float aside;        // distance of the bike from the ramp's middle, m
    float speed;        // speed of the bike, m/s
    float least, most;  // limits for the greatest height of the jump, m
  };
  for (const auto& [lines, lane, aside, speed, least, most] : {
           Case{LineCount::FourAndTrafficLeft, -2, 0, 60, 0.6f, 1.5f},
           Case{LineCount::FourAndTrafficLeft, -2, 0, 110, 1.4f, 2.6f},
           Case{LineCount::FourAndTrafficRight, -6, 0, 110, 1.4f, 2.6f},
           // Only half of the bike is on the ramp.
           Case{LineCount::FourAndTrafficRight, -6, 1.9f, 110, 0.3f, 1.5f},
           // There is no ramp, because cars come toward the player in this lane.
           Case{LineCount::Two, -2, 0, 110, 0, 0.3f},
       }) {
    SCOPED_TRACE(testing::Message() << lane << " at " << speed);
    Ride("pier_night_with_lighthouses", false, lines);
    const auto& road = game->Get<LevelRoadService>();
    const auto bike = game->race.player;
    // The target is the line on which the bike already is, so it does not steer away from the ramp
    // or toward its middle.
    bike->Get<SteerTargetSetter>()->Set(lane + aside);
    Put({lane + aside, road.PointOnDistance(502).y + 0.05f, 502}, speed);
    game->input.Press(engine::Vector2{700, 1500});
    float highest = 0;
    for (double time = 0; time < 3; time += engine::Time::RealDelta()) {
      game->Frame();
      const Vector3 place = bike->transform.Position();
      // Measured from the road below the bike, so a hill on the way does not count as a jump.
      highest = std::max(highest, place.y - road.PointOnDistance(place.z).y);
    }
    EXPECT_GT(highest, least);
    EXPECT_LT(highest, most);
    EXPECT_FALSE(bike->Get<MotoDeath>()->IsDied());
    // After 3 s the jump must be over, with the wheels on the ground again.
    EXPECT_TRUE(bike->Get<CarControl>()->wheelGrounded);
  }
}

TEST_F(RoadThingsTest, the_side_of_a_ramp_or_of_broken_planks_never_throws_a_bike_into_the_sky) {
  Ride("pier_night_with_lighthouses", false, LineCount::FourAndTrafficLeft);
  const auto& road = game->Get<LevelRoadService>();
  const auto bike = game->race.player;
  auto& body = *bike->Get<engine::RigidBody>();
  // All tries share one race, and a deadly fall in one of them would spoil those that follow.
  bike->Get<MotoDeath>()->SetInvulnerable(true);
  game->input.Press(engine::Vector2{700, 1500});
  constexpr float RampX = -2;  // place of the ramp across the road, m
  constexpr float Reach = 3;   // the bike tries all places up to this distance beside the ramp, m
  // Makes one try and returns the greatest height above the road. The y of the start is measured
  // from the road, and the target is the x to steer to. The speed is forced for the first metres,
  // as many as held says; after that, the physics alone decides.
  const auto highest = [&](Vector3 start, float target, float speed, float held, float seconds) {
    start.y += road.PointOnDistance(start.z).y;
    Put(start, speed);
    // Put sets the place and the velocity, so a spin left over from the previous try has to be
    // cleared here.
    body.angularVelocity = engine::Zero;
    bike->Get<SteerTargetSetter>()->Set(target);
    float height = 0;
    for (float time = 0; time < seconds; time += engine::Time::RealDelta()) {
      if (body.Position().z < start.z + held) body.velocity.z = speed;
      game->Frame();
      const Vector3 place = body.Position();
      height = std::max(height, place.y - road.PointOnDistance(place.z).y);
    }
    return height;
  };
  // Covers x from -5 to 1 in steps of 0.1 m, because a bad throw may happen at just one narrow
  // place on the edge of the ramp.
  for (const float speed : {60.f, 80.f, 110.f, 145.f})
    for (float x = RampX - Reach; x <= RampX + Reach; x += 0.1f)
      EXPECT_LT(highest({x, 0.05f, 510}, x, speed, 20, 1.5f), 5) << x << " at " << speed;
  // These tries begin 2 m before the hole, which lies from 1606 to 1634. With 30 m of forced
  // speed, the bike is pushed up to its far end, against any plank in its way.
  for (const float speed : {25.f, 45.f, 60.f})
    for (const float aside : {-1.5f, 1.5f})  // steers over the hole, or away from it
      for (float x = RampX - Reach; x <= RampX + Reach; x += 0.25f)
        EXPECT_LT(highest({x, 0.6f, 1604}, x + aside, speed, 30, 2.5f), 3) << x << " at " << speed;
}

TEST_F(RoadThingsTest, each_race_has_its_ramps_and_their_coins_once) {
  Ride("pier_night_with_lighthouses", false, LineCount::FourAndTrafficLeft);
  const auto count = [&] {
    size_t coins = 0;
    // Counts the coins whose parent is named Things and leaves out the other coins of the level,
    // whose number is not the point here.
    for (const auto& coin : game->game.world.FindAll<PickableItem>())
      coins += coin->object.Parent() && coin->object.Parent()->name == "Things";
    return std::pair(game->Count("JumpRamp"), coins);
  };
  const auto first = count();
  EXPECT_EQ(first, std::pair(3, size_t(24)));
  // If the new race kept the old things and added its own, the counts would be 6 ramps and 48
  // coins.
  game->Get<Race>().Began();
  game->Run(1);
  EXPECT_EQ(count(), first);
}

TEST_F(RoadThingsTest, ships_set_sail_again_in_each_race) {
  game.emplace(game::Setup{.level = 0});
  ASSERT_TRUE(game->RunUntilIn<LevelStates::RaceLoop>(60)) << game->log.Errors();
  const auto ship = First<SimpleMove>();
  const Vector3 start = ship->transform.Position();
  // The product is taken for each axis, so it keeps the z of the ship and makes x and y zero: the
  // player waits on the road, level with the ship.
  Put(start * engine::Forward, 0);
  ASSERT_TRUE(game->RunUntil([&] { return ship->transform.Position() != start; }, 5));
  // The player leaves first, so that no one is near the ship to make it sail when the race begins.
  Put(Vector3(), 0);
  game->Get<Race>().Began();
  // No frame runs in between, so the ship must be back as soon as the call returns.
  EXPECT_EQ(ship->transform.Position(), start);
}

TEST_F(RoadThingsTest, a_player_too_slow_for_a_gap_is_put_back_without_losing_a_life) {
  constexpr float HoleStart = 1606, HoleEnd = 1634;  // m
  constexpr float PutBackBefore = 1560;  // the player must be put back to a place before this, m
  struct Case {
    LineCount lines;
    float lane, speed;
    bool falls;
  };
  for (const auto& [lines, lane, speed, falls] :
       {Case{LineCount::FourAndTrafficRight, -6, 30, true},
        Case{LineCount::FourAndTrafficRight, -6, 60, false},
        Case{LineCount::FourAndTrafficRight, -2, 30, false},  // there is no hole in this lane
        Case{LineCount::FourAndTrafficLeft, -2, 30, true},
        // The bike is fast enough for the hole, but it rides past the ramp.
        Case{LineCount::FourAndTrafficLeft, 2, 100, true}, Case{LineCount::Two, -2, 30, false}}) {
    SCOPED_TRACE(testing::Message() << "lane " << lane << " at " << speed);
    Ride("pier_night_with_lighthouses", false, lines);
    const auto sign = game->game.world.FindByName("RoadSign/warns_of_gap");
    EXPECT_EQ(bool(sign), lines != LineCount::Two);
    // The sign must stand on the right for one kind of road with four lanes, and on the left for
    // the other.
    if (sign) EXPECT_EQ(sign->transform.Position().x > 0, lines == LineCount::FourAndTrafficLeft);
    const auto bike = game->race.player;
    const auto& road = game->Get<LevelRoadService>();
    float highest = 0;
    // Lets the bike ride without help until the time is up or it is 20 m behind the hole. Returns
    // the lowest height relative to the road, which is 0 if the bike never sinks below it. The
    // greatest height is kept outside, so it covers both rides.
    const auto rideOn = [&](float seconds) {
      float deepest = 0;
      for (float time = 0; time < seconds && PlayerZ() < HoleEnd + 20; time += 1 / 60.f) {
        game->Frame();
        const Vector3 place = bike->transform.Position();
        const float height = place.y - road.PointOnDistance(place.z).y;
        deepest = std::min(deepest, height);
        highest = std::max(highest, height);
      }
      return deepest;
    };
    bike->Get<SteerTargetSetter>()->Set(lane);
    Put({lane, road.PointOnDistance(1440).y + 0.05f, 1440}, speed);
    // The speed is forced up to 2 m before the hole. From there on, the bike has to jump or fall
    // by itself.
    while (PlayerZ() < HoleStart - 2) {
      bike->Get<engine::RigidBody>()->velocity.z = speed;
      game->Frame();
    }
    const float ridden = bike->Get<Odometr>()->Distance;
    // At 30 m/s, 1.8 s are 54 m, nearly twice the length of the hole, so a fall and the return
    // both fit in.
    const float deepest = rideOn(1.8f);
    EXPECT_EQ(deepest < -2, falls) << deepest << ": the player sees the fall";
    if (falls) {
      // A place before 1560 leaves a run-up of more than 46 m to the hole.
      EXPECT_LT(PlayerZ(), PutBackBefore);
      EXPECT_LT(bike->Get<Odometr>()->Distance, ridden - 50)
          << "the way back must not count as ridden";
    }
    game->input.Press(engine::Vector2{700, 1500});
    // The second ride begins where the first one ended. A player who fell must now get over the
    // hole from the place of return, without a forced speed.
    rideOn(10);
    EXPECT_GT(PlayerZ(), HoleEnd) << "the run-up is long enough";
    EXPECT_LT(highest, 6);
    // Being put back must not count as a death, neither in the first ride nor in the second.
    EXPECT_EQ(bike->Get<MotoDeath>()->DeathCount(), 0);
  }
}

TEST_F(RoadThingsTest, rivals_get_over_broken_planks_after_one_fall) {
  // This test needs rivals, which Ride does not ask for, so it sets up its own game with three
  // opponents and no new traffic.
  game.emplace(game::Setup{.level = 12, .change = [](ScriptableAccident& description) {
                             test::BecomesOwn("pier_night_with_lighthouses")(description);
                             description.LevelTypeId = LevelTypeId::Standard;
                             description.OpponentCount = 3;
                             description.NewTrafficSettings.Options.clear();
                           }});
  ASSERT_TRUE(game->RunUntilIn<LevelStates::RaceLoop>(60)) << game->log.Errors();
  ASSERT_FALSE(game->race.rivals.empty());
  const auto rival = game->race.rivals.front();
  const auto body = rival->Get<engine::RigidBody>();
  body->Teleport({{-2, 0.1f, 1440}});
  // The player stays close behind the rival, in the other lane.
  Put({2, 0.1f, 1430}, 30);
  game->input.Press(engine::Vector2{700, 1500});
  // Pushes the rival at the low speed until it has sunk into the hole. After this loop it drives
  // on its own.
  while (body->Position().y > -0.5f) {
    body->velocity.z = 25;  // too slow to jump over the hole
    game->Frame();
  }
  int falls = 0;
  for (float time = 0, last = 1600; time < 25 && body->Position().z < 1660; time += 1 / 60.f) {
    game->Frame();
    // A rival that drives never loses 20 m of z within a frame, so such a step back means that it
    // was put back after a fall. The first frame is compared with 1600, just before the hole.
    falls += body->Position().z < last - 20;
    last = body->Position().z;
  }
  EXPECT_GT(body->Position().z, 1660);
  // Exactly one: it has to be put back from the fall that the test caused, and must then clear the
  // hole at the next try.
  EXPECT_EQ(falls, 1);
}

TEST_F(RoadThingsTest, testers_can_attach_a_trailer_to_the_bike) {
  Ride("city_night_with_fire_stations");
  game->input.isDebugMode = true;
  // Holds the key for one frame and then lets half a second pass. The same key attaches the
  // trailer and takes it off again.
  const auto press = [&] {
    game->input.Press(engine::Key::Trailer);
    game->Frame();
    game->input.Release(engine::Key::Trailer);
    game->Run(0.5);
  };
  press();
  const auto trailer = First<CarTrailer>();
  ASSERT_TRUE(trailer);
  const auto behind = [&] {
    return game->race.player->transform.Position() - trailer->transform.Position();
  };
  EXPECT_NEAR(engine::Length(behind()), 2.8f, 0.4f);
  // How far the camera is behind the player along the road. It must grow while the trailer is
  // there and shrink again without it, and 2 s are allowed for each change.
  const auto fromCamera = [&] {
    const auto camera = game->game.world.Find<engine::Camera>();
    return game->race.player->transform.Position().z - camera->transform.Position().z;
  };
  game->Run(2);
  EXPECT_GT(fromCamera(), 6) << "the whole trailer must be in view";
  // A jump of 500 m in one step: the trailer has to come along at once instead of being dragged
  // behind.
  Put({-2, game->race.player->transform.Position().y, PlayerZ() + 500}, 60);
  game->Run(0.5);
  EXPECT_NEAR(engine::Length(behind()), 2.8f, 0.4f)
      << "the trailer follows the player to any place";
  press();
  EXPECT_FALSE(trailer);
  game->Run(2);
  EXPECT_LT(fromCamera(), 5);
}

TEST_F(RoadThingsTest, testers_can_take_over_the_next_car_and_release_it) {
  Ride("city_night_with_fire_stations");
  game->input.isDebugMode = true;
  const auto spawner = game->race.traffic->Get<CarEnemySpawner>();
  // The farther car is created first, so taking simply the first car made would pick the wrong
  // one.
  spawner->CreateCar({2, 0, PlayerZ() + 150}, Direction::Forward, 25, 1).Result();
  const auto next = spawner->CreateCar({2, 0, PlayerZ() + 90}, Direction::Forward, 25, 2).Result();
  // The first press takes over the nearer car, and the second press gives it back.
  for (const bool isTaken : {true, false}) {
    game->input.Press(engine::Key::Crawler);
    game->Frame();
    game->input.Release(engine::Key::Crawler);
    game->Run(0.1);
    EXPECT_EQ(bool(next->Get<CarCrawler>()), isTaken);
  }
}

TEST_F(RoadThingsTest, a_level_can_have_a_trailer_even_after_a_restart) {
  Ride("pier_sunset_with_lighthouses", true);
  const auto trailer = First<CarTrailer>();
  ASSERT_TRUE(trailer);
  game->Run(0.4);
  game->race.player->Get<MotoDeath>()->Die();
  ASSERT_TRUE(game->Press("RESTART", 30)) << game->Buttons();
  // Waits for both: the old trailer must be destroyed and a new one must exist. The extra second
  // after that would show a trailer that is added twice.
  ASSERT_TRUE(game->RunUntil([&] { return !trailer && First<CarTrailer>(); }, 20));
  game->Run(1);
  EXPECT_EQ(game->game.world.FindAll<CarTrailer>().size(), 1u);
}

TEST_F(RoadThingsTest, crates_fly_off_and_are_back_after_a_restart) {
  Ride("pier_sunset_with_lighthouses");
  // Lists the places in the order in which the world returns them. The comparison after the
  // restart is exact, so number, order and position all have to match.
  const auto places = [this] {
    std::vector<Vector3> all;
    for (const auto& thing : game->game.world.FindAll<NewCollisionObstacle>())
      all.push_back(thing->transform.Position());
    return all;
  };
  const auto before = places();
  ASSERT_GT(before.size(), 10u);
  const Vector3 crate = before.front();
  // The crate is 8 m ahead, about 0.13 s at 60 m/s, so the hit and the start of the flight fit
  // into the 0.4 s that follow.
  Put({crate.x, crate.y, crate.z - 8}, 60);
  game->Run(0.4);
  EXPECT_NE(places().front(), crate);
  EXPECT_FALSE(game->race.player->Get<MotoDeath>()->IsDied());

  game->race.player->Get<MotoDeath>()->Die();
  ASSERT_TRUE(game->Press("RESTART", 30)) << game->Buttons();
  ASSERT_TRUE(game->RunUntil([&] { return places() == before; }, 20));
}

TEST_F(RoadThingsTest, a_crate_hit_at_speed_flies_off_before_the_bike_is_inside_it) {
  for (const float speed : {20.f, 60.f}) {
    Ride("pier_sunset_with_lighthouses");
    const auto crate = First<NewCollisionObstacle>();
    const Vector3 place = crate->transform.Position();
    Put({place.x, place.y, place.z - 8}, speed);
    ASSERT_TRUE(game->RunUntil([&] { return crate->transform.Position() != place; }, 1));
    // The distance from the bike to the crate's old place when the crate first moves. At 60 m/s,
    // the bike covers 1 m in a sixtieth of a second, so the crate must react well before they
    // touch. At 20 m/s just the upper limit applies.
    const float way = place.z - PlayerZ();
    if (speed > 50) EXPECT_GT(way, 1.5f);
    EXPECT_LT(way, 5) << "the crate must not fly off earlier";
    const auto box = crate->trigger;
    EXPECT_LT(box->size.z, 1) << "a flying crate has its real size";
    game->Run(1.5);
    EXPECT_LT(crate->transform.Position().z, PlayerZ())
        << "the crate must not keep flying ahead of the player";
  }
}

TEST_F(RoadThingsTest, coins_rise_from_the_road_as_the_player_comes_near) {
  Ride("pier_sunset_with_lighthouses");
  ASSERT_TRUE(game->RunUntil([&] { return game->game.world.FindAll<PickableItem>().size() > 50; }));
  engine::Ref<PickableItem> coin;
  // Takes the first coin that is more than 150 m ahead, far enough away to be still hidden in the
  // road.
  for (const auto& item : game->game.world.FindAll<PickableItem>())
    if (!coin && item->transform.Position().z > PlayerZ() + 150) coin = item;
  ASSERT_TRUE(coin);
  // The height of the model relative to its coin. The coin itself stays in its place, and its
  // model alone sinks and rises.
  const auto height = [&] { return coin->model->transform.LocalPosition().y; };
  game->Run(0.1);
  EXPECT_LT(height(), -0.3f);
  const Vector3 place = coin->transform.Position();
  Put({place.x, place.y, place.z - 20}, 10);
  game->Run(0.1);
  EXPECT_EQ(height(), 0);
}

TEST_F(RoadThingsTest, a_heap_of_coins_breaks_up_and_flies_into_the_bike) {
  Ride("pier_sunset_with_lighthouses");
  ASSERT_TRUE(game->RunUntil([&] { return game->game.world.FindAll<PickableItem>().size() > 50; }));
  engine::Ref<PickableItem> heap;
  for (const auto& item : game->game.world.FindAll<PickableItem>())
    if (item->type == PickableTypeId::CoinsGroup) heap = item;
  ASSERT_TRUE(heap);
  const Vector3 place = heap->transform.Position();
  Put({place.x, place.y, place.z - 6}, 30);
  // The coins in flight are children of the player, so they are counted there and not in the whole
  // world.
  const auto flying = [&] { return game->race.player->GetAllInChildren<PickableItemGet>(); };
  // The heap itself is destroyed when the player takes it, and single coins replace it. All of
  // them must be gone a second later.
  ASSERT_TRUE(game->RunUntil([&] { return !heap; }, 1));
  EXPECT_GT(flying().size(), 5u);
  game->Run(1);
  EXPECT_EQ(flying().size(), 0u);
  EXPECT_EQ(game->log.Errors(), "");
}

TEST_F(RoadThingsTest, stones_roll_down_one_lane_toward_the_player) {
  Ride("desert_overcast_with_desert_fair");
  const auto rocks = First<StoneSpawner>();
  ASSERT_TRUE(rocks);
  const Vector3 above = rocks->transform.Position();
  // The player stands still 500 m before the stones, so any change in the distance comes from the
  // stones alone.
  Put({2, above.y + 0.2f, above.z - 500}, 0);
  ASSERT_TRUE(game->RunUntil([&] { return bool(First<StoneObstacle>()); }, 5));
  const auto stone = First<StoneObstacle>();
  game->Run(6);
  ASSERT_TRUE(stone);
  // In 6 s the stone must come more than 20 m toward the player and stay within half a metre of
  // its line.
  EXPECT_LT(stone->transform.Position().z, above.z - 20);
  EXPECT_NEAR(stone->transform.Position().x, above.x, 0.5f);
}

TEST_F(RoadThingsTest, a_level_can_add_stones_to_its_road) {
  Ride("desert_night_with_balloons");
  const auto rocks = First<StoneSpawner>();
  ASSERT_TRUE(rocks);
  EXPECT_NEAR(rocks->transform.Position().z, 1500, 0.1f);
  EXPECT_FALSE(First<RoadThings>()->ClosedLanes().empty()) << "drivers keep out of their lane";
  Ride("desert_sunset_with_balloons");
  EXPECT_FALSE(First<StoneSpawner>()) << "on the same road";
}

/// At full speed, players would see the obstacle itself too late. So a sign above the lane must
/// warn them 1.5 s earlier.
TEST_F(RoadThingsTest, a_sign_over_the_lane_warns_in_time_that_it_is_closed) {
  for (const char* level : {"desert_sunset_with_balloons", "desert_overcast_with_desert_fair",
                            "desert_night_with_balloons_at_6800"}) {
    Ride(level);
    const auto& closed = First<RoadThings>()->ClosedLanes();
    ASSERT_FALSE(closed.empty()) << level;
    const auto& [from, to, passingLine] = closed.front();
    // A negative passing line means that the free way is on the left, so the closed lane is the
    // right one.
    const bool isRightClosed = passingLine < 0;
    const auto signal =
        game->game.world.FindByName(isRightClosed ? "LaneSignal/First" : "LaneSignal/Second");
    ASSERT_TRUE(signal) << level;
    EXPECT_LE(signal->transform.Position().z, from) << level;
    // The sign may stand at most 150 m before the closed stretch, which a bike at 100 m/s covers
    // in 1.5 s.
    EXPECT_GT(signal->transform.Position().z, from - 150) << level;
  }
}

TEST_F(RoadThingsTest, mirrored_steering_follows_the_finger) {
  // The value -1 stands for a mirrored picture and 1 for a normal one. It is used below as the
  // sign of the expected movement.
  for (const float hand : {-1.f, 1.f}) {
    drivesOnLeft = hand < 0;
    Ride("coast_sunset_with_whale_bay");
    EXPECT_EQ(game->Get<RHDFlipper>().IsFlipped(), hand < 0);
    auto& steer = *game->race.player->Get<CarSteer>();
    const engine::Vector2 thumb{720, 500};
    game->input.Press(thumb);
    // At the start the bike keeps its line, so the finger can steer only after that has ended.
    ASSERT_TRUE(game->RunUntil([&] { return !steer.IsKeepLine(); })) << "200 m after the start";
    const float before = steer.TriggerPosition;
    // Drags the finger toward the side on which there is more room.
    const float way = before * hand > 0 ? -60.f : 60.f;
    game->input.Drag({thumb.x + way, thumb.y});
    game->Frame();
    // The product is positive when the steering moves the right way. For example, with a mirrored
    // picture a drag of +60 must lower the position: a negative change times 60 times -1 is above
    // zero.
    EXPECT_GT((steer.TriggerPosition - before) * way * hand, 0) << hand;
  }
}

TEST_F(RoadThingsTest, a_two_way_road_has_no_closed_lanes) {
  Ride("city_overcast_with_fire_stations");
  EXPECT_FALSE(First<RoadBarrier>());
}

TEST_F(RoadThingsTest, a_player_who_drives_on_the_left_sees_every_level_mirrored) {
  Ride("coast_sunset_with_whale_bay");
  auto& mirror = game->Get<RHDFlipper>();
  auto& remote = game->Get<legacy::FirebaseParameters>();
  // Tries all four combinations; the mirror may be on only if the remote values both enable it and
  // ask for it.
  for (const bool isEnabled : {true, false})
    for (const bool isLeft : {true, false}) {
      remote.RHDEnableFeature = isEnabled;
      remote.UseRHD = isLeft;
      mirror.EnableRhdIfNeed();
      EXPECT_EQ(mirror.IsFlipped(), isEnabled && isLeft) << isEnabled << isLeft;
    }
  mirror.DriveOnLeft(true);  // the player's own choice is more important than the remote value
  // The loop has left UseRHD at false, so the remote value now says no while the player says yes,
  // and the player must win.
  remote.RHDEnableFeature = true;
  mirror.EnableRhdIfNeed();
  EXPECT_TRUE(mirror.IsFlipped());
  mirror.DriveOnLeft(false);
  mirror.EnableRhdIfNeed();
  EXPECT_FALSE(mirror.IsFlipped());
}

TEST(Decor, zones_follow_one_another_and_fill_the_road_behind_the_last_one) {
  const DecorItem post{.AssetReference = "post", .Positions = {{.PositionX = 7}}};
  // An empty zone: it places nothing but still takes up its 30 m, so the posts behind it begin at
  // 30.
  const DecorZone gap{.Length = 30, .Count = 0};
  // Two posts share 20 m, so they stand 10 m apart, the first one at the beginning of the zone: 30
  // and 40.
  const DecorZone posts{.Length = 20, .Count = 2, .Groups = {{.Items = {post}}}};
  LevelDecor decor{.Finish = {post}, .Layers = {{.Zones = {gap, posts}}}};
  // Lays out a road that begins at 1000 and gives the places relative to that. The last number in
  // each list is the finish post, which stands at the length of the road.
  const auto zs = [&](float length) {
    std::vector<float> all;
    for (const DecorPlace& place : LayOut(decor, 1000, length)) all.push_back(place.z - 1000);
    return all;
  };
  using Places = std::vector<float>;
  decor.TailType = ZoneTailType::NoFill;
  EXPECT_EQ(zs(45), (Places{30, 40, 45}));
  // The post at 40 lies behind the finish at 35 and is still placed, because decorations after the
  // finish are allowed by default.
  EXPECT_EQ(zs(35), (Places{30, 40, 35}));
  decor.AllowDecorationAfterFinish = false;
  EXPECT_EQ(zs(35), (Places{30, 35}));
  decor.TailType = ZoneTailType::Cycle;
  // All zones together are 50 m long and repeat as a whole, so 30 and 40 come again as 80 and 90.
  EXPECT_EQ(zs(95), (Places{30, 40, 80, 90, 95}));
  decor.TailType = ZoneTailType::Stretch;
  // Just the last zone goes on, with its step of 10 m, so 50 and 60 follow without another gap.
  EXPECT_EQ(zs(65), (Places{30, 40, 50, 60, 65}));
  decor.Layers[0].Zones[0].Length = 0;
  EXPECT_THROW(LayOut(decor, 0, 50), engine::ContentError) << "this layout would never end";
}

TEST(Decor, does_not_change_the_random_numbers_of_the_game) {
  // The spread of the turn and the choice between two positions give the layout something to pick
  // at random.
  const DecorItem post{.AssetReference = "post",
                       .TurnSpread = 90,
                       .Positions = {{.PositionX = 7}, {.PositionX = 9}}};
  const LevelDecor decor{.Layers = {{.Zones = {{.Groups = {{.Items = {post}}}}}}}};
  engine::random::Seed(7);
  const float wanted = engine::random::Value();
  // The same seed again: the next number is the wanted one, unless the layout takes numbers from
  // the same generator.
  engine::random::Seed(7);
  LayOut(decor, 0, 500);
  EXPECT_EQ(engine::random::Value(), wanted) << "decor must not change how races go";
}

TEST_F(RoadThingsTest, a_road_can_have_stretches_where_no_car_appears) {
  Ride("city_night_with_fire_stations");
  const auto things = First<RoadThings>();
  RoadPlan plan = things->road->Plan();
  plan.NotAllowableZones = {{.At = 1500, .Length = 200}};
  // The plan is a copy, so the change counts only once a new layout is made from it. The spawner
  // then has to begin again to take over the new road.
  things->road = std::make_shared<RoadLayout>(plan, "city");
  const auto spawner = game->race.traffic->Get<CarEnemySpawner>();
  spawner->Begin(game->Get<LevelDescriptionService>().ForLevel(5));
  // The zone reaches from 1500 to 1700, so the places 10 m before it and 10 m behind it stay
  // valid.
  EXPECT_TRUE(spawner->IsValidPosition({2, 0, 1490}));
  EXPECT_FALSE(spawner->IsValidPosition({2, 0, 1600}));
  EXPECT_TRUE(spawner->IsValidPosition({2, 0, 1710}));

  // Limits the zone to x from 0 to 4, so the lane at 2 is inside it and the lane at -2 is not.
  plan.NotAllowableZones[0].Across = {0, 4};
  things->road = std::make_shared<RoadLayout>(plan, "city");
  spawner->Begin(game->Get<LevelDescriptionService>().ForLevel(5));
  EXPECT_FALSE(spawner->IsValidPosition({2, 0, 1600}));
  EXPECT_TRUE(spawner->IsValidPosition({-2, 0, 1600})) << "only the right lane is kept free";
}

TEST_F(RoadThingsTest, decorations_appear_even_if_one_of_them_is_missing) {
  game.emplace(
      game::Setup{.level = 5, .change = test::BecomesOwn("desert_sunset_with_desert_fair")});
  auto& resources = game->Get<engine::Resources>();
  // The game uses the same loaded object, so the changes made here take effect when the level is
  // loaded again.
  auto* decor = resources.Load<LevelDecor>("levels/decor/desert_fair");
  decor->Layers[0].Zones[1].Groups[0].Items[0].AssetReference = "Decor/lantern_pots";
  decor->With = {"desert_fare", "regatta"};
  resources.Load<LevelDecor>("levels/decor/regatta")->Layers = {{.Zones = {{}}}};
  // Loads the level again. Its decorations now contain two names that do not exist, and a zone that
  // has nothing to pick from.
  game->Get<ILoadConductorService>().Load(5);
  ASSERT_TRUE(game->RunUntilIn<LevelStates::RaceLoop>(60));
  EXPECT_GT(game->Count("Decor/lantern_post"), 0) << "those on the left";
  EXPECT_GT(game->Count("Decor/pavilion"), 0);
  // Each of the three mistakes has to be reported by name, although the rest of the decorations
  // appear as usual.
  EXPECT_NE(game->log.Errors().find("Decor/lantern_pots"), std::string::npos);
  EXPECT_NE(game->log.Errors().find("desert_fare"), std::string::npos);
  EXPECT_NE(game->log.Errors().find("a zone of decor"), std::string::npos);
}

TEST_F(RoadThingsTest, decorations_on_a_slope_stand_upright_or_follow_the_ground) {
  Ride("desert_sunset_with_desert_fair");
  const RoadLayout& road = *First<RoadThings>()->road;
  const auto upOf = [this](const char* name) {
    return game->game.world.FindByName(name)->transform.Rotation() * engine::Up;
  };
  const Vector3 place = game->game.world.FindByName("Decor/crate")->transform.Position();
  // The rise of the ground over 1 m along the road, which is its slope there.
  const float rise = road.LandHeight(place.x, place.z + 1) - road.LandHeight(place.x, place.z);
  // On flat ground both ways of standing would look the same, and the test would prove nothing.
  ASSERT_GT(std::abs(rise), 0.01f);
  // The upright direction of a slope leans back against the rise. With a rise of 0.05, its z is
  // about -0.05, and the tolerance covers the small error of this shortcut.
  EXPECT_NEAR(upOf("Decor/crate").z, -rise, 0.005f);
  EXPECT_EQ(upOf("Decor/lantern_post"), engine::Up);
}

TEST_F(RoadThingsTest, moving_sights_wait_for_the_player) {
  for (const char* level :
       {"coast_sunset_with_whale_bay", "coast_overcast_with_airship", "city_night_with_high_houses",
        "city_night_with_airship", "city_overcast_with_fire_stations"}) {
    SCOPED_TRACE(level);
    Ride(level);
    const auto sight = First<OnTriggerAnimation>();
    ASSERT_TRUE(sight);
    // Takes the places of the direct children relative to the sight, so a change means that its
    // parts move.
    const auto parts = [&] {
      std::vector<Vector3> places;
      for (const engine::SceneObject* part : sight->object.Children())
        places.push_back(part->transform.LocalPosition());
      return places;
    };
    const Vector3 place = sight->transform.Position();
    // 60 m farther away than the distance at which the sight wakes up, so nothing may move yet.
    const float asleep = place.z - sight->distanceToActivate - 60;
    Put({2, game->Get<LevelRoadService>().PointOnDistance(asleep).y, asleep}, 0);
    const auto before = parts();
    game->Run(0.5);
    EXPECT_EQ(parts(), before);
    Put({2, game->Get<LevelRoadService>().PointOnDistance(place.z - 100).y, place.z - 100}, 0);
    game->Run(2);
    EXPECT_NE(parts(), before);
    EXPECT_EQ(game->log.Errors(), "");
  }
}

TEST_F(RoadThingsTest, some_levels_change_from_day_to_night) {
  Ride("coast_dusk_with_airship");
  // Reads the light anew at each call, so the same function serves for the start, the end and the
  // return.
  const auto light = [this] { return game->Get<engine::Graphics>().air.SunLight; };
  const auto& level = game->Get<LevelDescriptionService>().ForLevel(5);
  const float start = static_cast<float>(level.StartDistance);
  const engine::Color day = light();
  // The end of the level is one level length behind its start; there the change to night must be
  // complete.
  Put({2, 0, start + level.LevelLength}, 0);
  game->Frame();
  game->Frame();
  const engine::Color night = light();
  EXPECT_GT(night.b, day.b) << "the moon is blue";
  // Going back to the start must bring the day back too, so the light has to follow the place of
  // the player and not the time that has passed.
  Put({2, 0, start}, 0);
  game->Frame();
  game->Frame();
  EXPECT_NEAR(light().b, day.b, 0.02f) << "the next race begins by day";
}

TEST_F(RoadThingsTest, lanterns_rise_as_the_player_reaches_the_feast) {
  Ride("coast_night_with_lantern_feast");
  ASSERT_TRUE(First<RisingLanterns>());
  const auto lanterns = game->game.world.FindAll<RisingLanterns>().back();
  const auto& lantern = *lanterns->lanterns.front();
  const Vector3 rests = lantern.transform.Position();
  // The player is still at the start, so the lantern has to rest at exactly the same place.
  game->Run(1);
  EXPECT_EQ(lantern.transform.Position(), rests);
  // From 200 m away the lanterns must already rise, by more than 3 m within 2 s, so that the
  // player sees it while coming closer.
  Put({2, game->Get<LevelRoadService>().PointOnDistance(rests.z - 200).y, rests.z - 200}, 0);
  game->Run(2);
  EXPECT_GT(lantern.transform.Position().y, rests.y + 3);
}

}  // namespace
}  // namespace game
