// Tests the traffic on real roads: how cars appear, drive, and react to the player.
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <set>

#include "data/game_static_data.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/render/world_text.h"
#include "road/lanes.h"
#include "road/loose_things.h"
#include "road/pickable_item.h"
#include "road/pickable_item_spawners.h"
#include "road_stage.h"
#include "traffic/car_crawler.h"
#include "traffic/car_enemy_triggers.h"
#include "traffic/car_horns.h"
#include "traffic/closed_lanes.h"
#include "traffic/distant_lights.h"
#include "traffic/passing_cars.h"
#include "traffic/road_traffic.h"
#include "traffic/seeded_random.h"
#include "traffic/side_traffic.h"
#include "way_through.h"

namespace {

using namespace engine;
using namespace game;

// The numbers are fixed results of the generator. Levels store seeds, so a generator that gave
// other numbers would change the traffic of existing levels.
TEST(TrafficSeeds, give_the_same_traffic_on_every_machine) {
  EXPECT_EQ(SeededRandom(0).Next(), 1559595546);
  EXPECT_EQ(SeededRandom(42).Next(), 1434747710);
  EXPECT_EQ(SeededRandom(30806).Next(-50, 50), 6);

  using enum TrafficTypeId;
  // The weights add up to 10. The expected types fit an order from the heaviest weight to the
  // lightest: Luna up to 5, Ichor up to 8, then Flora. Seed 10 wraps round to 0 and gives Luna;
  // seed -6 counts as 6 and gives Ichor.
  const CarCatalogue cars({.Cars = {{Flora, 2}, {Luna, 5}, {Ichor, 3}}});
  for (const auto& [seed, type] :
       {std::pair(0, Luna), {10, Luna}, {5, Luna}, {6, Ichor}, {8, Ichor}, {9, Flora}, {-6, Ichor}})
    EXPECT_EQ(cars.Pick(seed), type) << seed;
  // If all weights are zero, a car must still come out. A catalogue without any cars has nothing
  // to return and throws.
  EXPECT_EQ(CarCatalogue({.Cars = {{Luna, 0}, {Flora, 0}}}).Pick(3), Flora);
  EXPECT_THROW(CarCatalogue().Pick(3), std::out_of_range);
}

TEST(TrafficSeeds, pick_the_same_cars_in_whatever_order_a_file_lists_them) {
  using enum TrafficTypeId;
  // A sum of floats can depend on the order in which they are added. With fractions such as 1.1,
  // 2.2 and 3.3, a catalogue that added them in the order of the file could move the border
  // between two types and pick another car for the same seed.
  const CarCatalogue rareFirst({.Cars = {{Flora, 1.1f}, {Luna, 2.2f}, {Ichor, 3.3f}}});
  const CarCatalogue rareLast({.Cars = {{Ichor, 3.3f}, {Luna, 2.2f}, {Flora, 1.1f}}});
  // The fixed seed gives the same 50 numbers in each run, so a failure can be repeated.
  SeededRandom random(1);
  for (int i = 0; i < 50; ++i) {
    const int seed = random.Next();
    EXPECT_EQ(rareFirst.Pick(seed), rareLast.Pick(seed)) << seed;
  }
}

// GoogleTest makes a new fixture for each test, so each test has its own game, road and spawner.
// Within one test, Open replaces the level and the `spawner` and `player` references, so values
// taken from them before must be fetched again.
class RoadTraffic : public testing::Test, protected RoadStage {
 protected:
  /// Opens the road of a level without its traffic.
  void OpenEmpty(const char* own = "city") {
    // This is a copy, so the changes do not reach other levels. Without options the streams have
    // no cars to create, and the cars on the road are those that a test puts there or that the
    // road itself brings, such as from side streets.
    auto level = Level(own);
    level.StartDistance = 0;
    level.NewTrafficSettings.Options.clear();
    Open(level);
  }
  // Waits until the car is loaded, so the reference can be used at once. The seed decides which
  // model appears. With the usual 25 m/s a car moves about 0.42 m in a frame, which many limits
  // below rely on.
  Ref<CarEnemy> Put(Vector3 place, Direction direction = Direction::Forward, float speed = 25,
                    int seed = 0) {
    return spawner->CreateCar(place, direction, speed, seed).Result();
  }
  // Lets time pass without moving the player and without asking the streams for cars. Ride does
  // both, even at speed 0, so the two cannot replace each other.
  void Run(double seconds) { game.world.Run(seconds); }

  /// A bike that flies at a fixed speed. Measures how hard it hits something.
  struct Bike : Component, TouchListener {
    float impulse = 0;  // strength of the first hit, N·s
    // Keeps the first impulse that is not zero. Later contacts, such as sliding along the car
    // after the blow, do not change the measured value.
    void OnCollisionEnter(const Collision& collision) override {
      if (impulse == 0) impulse = Length(collision.impulse);
    }
  };
  Ref<Bike> Throw(Vector3 place, Vector3 velocity) {
    SceneObject& object = game.world.Create(
        "Bike",
        [&](SceneObject& bike) {
          bike.layer = game::Layer::Vehicle;
          bike.Add<Bike>();
          auto& body = bike.Add<RigidBody>();
          body.mass = 1250;
          // Without gravity the bike keeps its height on the way, so the place where it strikes
          // follows from its start and velocity alone.
          body.useGravity = false;
          body.isFast = true;
          // The capsule lies along the road, as a bike does: 2 m long and 0.54 m wide.
          auto& capsule = bike.Add<CapsuleCollider>();
          capsule.radius = 0.27f;
          capsule.height = 2;
          capsule.direction = Axis::Z;
        },
        nullptr, Pose{place});
    object.Get<RigidBody>()->velocity = velocity;
    return object.Get<Bike>();
  }
};

TEST_F(RoadTraffic, fills_every_kind_of_road_and_takes_back_the_cars_behind_the_player) {
  struct Seen {
    // Cars come from a pool, so the same object can be a different car later. A changed generation
    // tells that this pointer now stands for a new car, whose old values must not be compared.
    int generation = 0;
    float x = 0;                 // place across the road, m
    std::optional<float> aside;  // how far the car has moved sideways since the last frame, m
  };
  // Errors are counted for the whole process, so the test compares with the count at its start
  // instead of with zero.
  const int errors = log::ErrorCount();
  for (const char* own :
       {"city", "city_fast", "coast_two_ways", "coast_wide", "coast_three_lanes"}) {
    const auto level = Level(own);
    Open(level);
    std::map<CarEnemy*, Seen> seen;
    int withoutCars = 0;
    for (int frame = 0; frame < 60 * 20; ++frame) {
      // At 75 m/s for 20 s, the player covers 1500 m of each road.
      Ride(75);
      const float z = player->transform.Position().z;
      float farthest = z;
      for (const auto& car : spawner->ActiveUnits()) {
        const Vector3 place = car->CarPosition();
        farthest = std::max(farthest, place.z);
        Seen& before = seen[&*car];
        // A new car has no earlier frame to compare with. The test stores its place, checks that
        // it is more than 235 m ahead of the player, and goes on to the next car.
        if (before.generation != car->Generation()) {
          before = {car->Generation(), place.x};
          ASSERT_GT(place.z, z + 235) << "appears in plain sight on " << own;
          continue;
        }
        // Cars that were hit or have left their line may move freely. Cars to the right of the
        // road's right lane are on side ways, where the rules below do not hold.
        if (!car->IsOnRails() || place.x > game::LaneWidth) continue;
        // Exchange stores the new place and returns the old one, so `aside` is the step of this
        // frame. A steady drift passes, because two steps in a row may differ by 1 cm at most. In
        // the first comparison the step is compared with itself.
        const float aside = place.x - std::exchange(before.x, place.x);
        ASSERT_NEAR(aside, before.aside.value_or(aside), 0.01f) << "shakes";
        before.aside = aside;
        for (const auto& wheel : car->look->Wheels()) {
          const Vector3 hub = car->transform.PointToWorld(wheel.hub);
          // The road may climb, so the ground is taken at the wheel's own place along the road.
          // The hub must be one wheel radius above it, give or take 8 cm.
          const float ground = road->ClosestPointOnRoad({0, hub.y, hub.z}).y;
          ASSERT_NEAR(hub.y - ground, wheel.radius, 0.08f) << "rides above or in the road";
        }
      }
      // Counts frames in a row in which no car is more than 60 m ahead. `farthest` starts at the
      // player's own place, so an empty road counts too. The limit of 240 frames is four seconds.
      withoutCars = farthest < z + 60 ? withoutCars + 1 : 0;
      ASSERT_LT(withoutCars, 60 * 4) << "the road has run dry on " << own;
      // These limits fail if cars behind the player are not taken back, or if the pool makes new
      // cars instead of using returned ones.
      ASSERT_LE(spawner->ActiveUnits().size(), 20u);
      ASSERT_LE(spawner->pool->Count(), 60u);
    }
  }
  EXPECT_EQ(log::ErrorCount(), errors);
}

// Loading takes 500 s here and the ride only 10 s, so cars are still on their way when the next
// level opens. What arrives or is dropped after that must not log an error about a road that is
// gone.
TEST_F(RoadTraffic, a_race_may_end_while_a_car_is_loading) {
  const int errors = log::ErrorCount();
  Open(Level("city"));
  for (const auto& [value, name] : TableOf<TrafficTypeId>().Entries())
    if (const auto address = fmt::format("Traffic/{}", name); game.catalogue.Has(address))
      game.catalogue.PretendRemote(address, {.seconds = 500});
  for (int frame = 0; frame < 600; ++frame) Ride(50);
  OpenEmpty();
  Ride(50);
  EXPECT_EQ(log::ErrorCount(), errors);
}

TEST_F(RoadTraffic, cars_appear_farther_away_if_the_player_is_faster) {
  // A car must appear more than 2 × (160 + 20) = 360 m ahead. That leaves the reaction time even
  // if the slowest car is an oncoming one.
  constexpr float Speed = 160;       // speed of the player, m/s
  constexpr float Slowest = 20;      // speed of the slowest car, m/s
  constexpr float ReactionTime = 2;  // time that the player needs to react, s
  for (const char* own : {"city", "city_fast", "coast_two_ways", "coast_wide"}) {
    Open(Level(own));
    std::map<CarEnemy*, int> seen;
    int appeared = 0;
    for (int frame = 0; frame < 60 * 12; ++frame) {
      Ride(Speed);
      for (const auto& car : spawner->ActiveUnits()) {
        // The exchange comes first in the condition, so cars of the first second are also
        // remembered. They were placed when the level opened and are not checked, neither now nor
        // later.
        if (std::exchange(seen[&*car], car->Generation()) == car->Generation() || frame < 60)
          continue;
        if (car->CarPosition().x > game::LaneWidth) continue;
        const float way = car->CarPosition().z - player->transform.Position().z;
        ++appeared;
        ASSERT_GT(way, ReactionTime * (Speed + Slowest)) << own;
      }
    }
    // Without enough cars the checks in the loop would pass without having checked anything.
    EXPECT_GT(appeared, 5) << own;
  }
}

struct RoadInTurn : RoadTraffic {
  // The ID takes part in the choice of traffic rules, so the tests below pass 40, 10 or GuestLevel
  // on the same road. All options get the same space, which replaces the level's own spacing.
  void OpenLevel(int id, float spaceBetweenCars = 40) {
    auto level = Level("coast_two_ways");
    level.ID = id;
    for (SpawnOptions& option : level.NewTrafficSettings.Options)
      option.SpaceAfter = spaceBetweenCars;
    Open(level, 12);  // the player rides so far to the side that no driver has to avoid a crash
  }

  /// Rides for some seconds. Checks that the player never meets two cars at once. `speedAt` returns
  /// the player's speed at a time. Returns the number of cars.
  int MeetOneByOne(int seconds, const std::function<float(float)>& speedAt,
                   float sameWayGap = 0.6f) {
    // Gaps are measured in time at the player, not in metres. For a car that drives ahead at 25
    // m/s, a gap of 0.6 s at 115 m/s is (115 - 25) × 0.6 = 54 m. For an oncoming car it is (115 +
    // 25) × 0.6 = 84 m.
    constexpr float OppositeGap = 0.3f;  // least time between two cars with opposite directions, s
    std::map<CarEnemy*, int> met;
    std::map<Direction, float> last;  // time when the player met the last car of each direction, s
    int count = 0;
    for (int frame = 0; frame < 60 * seconds; ++frame) {
      const float now = float(frame) / 60;
      Ride(speedAt(now));
      for (const auto& car : spawner->ActiveUnits()) {
        const Vector3 place = car->CarPosition();
        // A car is met when the player has passed it. Cars outside the two middle lanes belong to
        // the far half or to side ways, and do not count.
        if (std::abs(place.x) > game::LaneWidth || place.z > player->transform.Position().z)
          continue;
        // The stored generation lets each car count once, although it stays behind the player for
        // many frames.
        if (std::exchange(met[&*car], car->Generation()) == car->Generation()) continue;
        // Compares with the last car of each direction before this one is stored. If two cars are
        // met in the same frame, the second finds a time of 0 s and fails, unless both drive the
        // same way and the wanted gap is 0.
        for (const auto& [way, time] : last)
          EXPECT_GE(now - time, way == car->MoveDirection() ? sameWayGap : OppositeGap)
              << "at " << now << " s";
        last[car->MoveDirection()] = now;
        ++count;
      }
    }
    // If one direction had no cars, the gap between opposite cars would never have been checked.
    EXPECT_GT(last.size(), 1u) << "all drive one way";
    return count;
  }
};

TEST_F(RoadInTurn, cars_from_both_directions_meet_a_fast_player_one_at_a_time) {
  // The speed changes every two seconds: slow from 0 to 2 s, fast from 2 to 4 s, and so on.
  // Spacing that was right for one speed must also hold after the change.
  constexpr float Slow = 115, Fast = 165;  // speed without and with nitro, m/s
  constexpr int Seconds = 20;
  OpenLevel(40);
  const int count =
      MeetOneByOne(Seconds, [](float time) { return int(time / 2) % 2 ? Fast : Slow; });
  EXPECT_GT(count, Seconds * 2 / 3) << "the road is all but empty";
}

// After a crash the player starts from rest, so cars that were spaced for full speed would come
// together differently. The gains are accelerations: with 35 m/s² the player reaches 115 m/s after
// 3.3 s, with 60 m/s² after 1.9 s. The level stays open, so each pass continues farther along the
// same road.
TEST_F(RoadInTurn, cars_also_come_one_at_a_time_after_a_crash) {
  constexpr float Speed = 115;  // speed of the player, m/s
  OpenLevel(40);
  for (const float gain : {35.f, 45.f, 60.f}) {
    for (int frame = 0; frame < 60 * 8; ++frame) Ride(Speed);
    for (int frame = 0; frame < 60 * 3; ++frame) Ride(0);
    game.services.Get<TrafficFactory>().ClearAfterRevive();
    const int count = MeetOneByOne(6, [=](float time) { return std::min(Speed, gain * time); });
    EXPECT_GT(count, 3) << "the road is all but empty";
  }
}

// The toggle works on streams that are already running. After eight more seconds at 115 m/s the
// player has left the earlier cars behind, so the cars that remain come from the thinned streams.
// Parked cars have speed 0 and are not counted.
TEST_F(RoadInTurn, a_tester_can_thin_out_the_traffic_during_a_race) {
  OpenLevel(40);
  for (int frame = 0; frame < 60 * 8; ++frame) Ride(115);
  TrafficToggle toggle;
  toggle.RedudeSpawnRateCoefficient();
  game.services.Get<TrafficFactory>().Toggle(toggle);
  for (int frame = 0; frame < 60 * 8; ++frame) Ride(115);
  const auto moves = [](const auto& car) { return car->Speed() > 0; };
  EXPECT_LE(std::ranges::count_if(spawner->ActiveUnits(), moves), 3);
}

// The gap of 0 switches off the check between cars that drive the same way, since the time between
// them is never negative. Cars of opposite directions still need 0.3 s between them.
TEST_F(RoadInTurn, on_early_narrow_roads_only_cars_of_opposite_directions_come_one_at_a_time) {
  constexpr int Seconds = 20;
  for (const int level : {10, game::GuestLevel}) {
    OpenLevel(level, 100);
    EXPECT_GT(MeetOneByOne(
                  Seconds, [](float) { return 105.f; }, 0),
              Seconds * 2 / 3)
        << level;
  }
}

TEST_F(RoadTraffic, oncoming_cars_keep_coming_on_every_two_way_road) {
  constexpr float Speed = 115;               // speed of the player, m/s
  constexpr float LongestEmptyShare = 0.4f;  // share of a level without oncoming cars
  for (int number = 5; number < LevelCount(); ++number) {
    const auto& level = Level(number);
    if (level.TrafficType != TrafficType::TwoSide) continue;
    Open(level, 12);
    auto last = static_cast<float>(level.StartDistance);  // place of the last oncoming car, m
    // `z` is the player's place before the ride of this step. An oncoming car that is behind this
    // place has been met, and the empty stretch starts again from here. On a level of 3000 m, a
    // stretch of 1200 m without such a car fails.
    for (float z = last; z < level.FinishDistance(); z = player->transform.Position().z) {
      Ride(Speed);
      for (const auto& car : spawner->ActiveUnits())
        if (car->MoveDirection() == Direction::Backward &&
            std::abs(car->CarPosition().x) < game::LaneWidth && car->CarPosition().z < z)
          last = z;
      ASSERT_LT(z - last, LongestEmptyShare * level.LevelLength)
          << "an empty lane on level " << number;
    }
  }
}

TEST_F(RoadTraffic, cars_never_drive_through_each_other) {
  auto wide = Level("coast_wide");  // no shipped level has this kind of road
  wide.TrafficType = TrafficType::Backward;
  wide.LineCount = LineCount::Four;
  std::vector<ScriptableAccident> levels{wide};
  for (int number = 0; number < LevelCount(); ++number)
    if (Level(number).TrafficType == TrafficType::TwoSide) levels.push_back(Level(number));
  // Each level is ridden twice: number 0 is the first level at 60 m/s, number 1 the same level at
  // 115 m/s, number 2 the second level at 60 m/s.
  for (size_t number = 0; number < 2 * levels.size(); ++number) {
    const auto& level = levels[number / 2];
    const float speed = number % 2 ? 115 : 60;  // fast players change the distances between cars
    Open(level, 12);  // the player rides so far to the side that no driver has to avoid a crash
    while (player->transform.Position().z < level.FinishDistance()) {
      Ride(speed);
      const auto& cars = spawner->ActiveUnits();
      for (size_t i = 0; i < cars.size(); ++i)
        for (size_t k = 0; k < i; ++k) {
          // Cars that were hit or swerve may touch others. The rule holds for cars that follow
          // their line.
          if (!cars[i]->IsOnRails() || !cars[k]->IsOnRails()) continue;
          const auto one = cars[i]->Get<Collider>(), other = cars[k]->Get<Collider>();
          ASSERT_FALSE(one->WorldBounds().Touches(other->WorldBounds()))
              << cars[i]->object.name << " and " << cars[k]->object.name << " on level " << level.ID
              << " at " << cars[i]->CarPosition().x << ", " << cars[i]->CarPosition().z;
        }
    }
  }
}

// The way is followed from frame to frame, so WayThrough starts anew with each level and is asked
// after each step of the ride. Speeds go from 60 m/s on level 0 to 120 m/s on level 6, then start
// again at 60.
TEST_F(RoadTraffic, every_level_always_leaves_a_way_through) {
  for (int number = 0; number < LevelCount(); ++number) {
    const auto& level = Level(number);
    // One speed for each level; `bench_traffic gaps` tries all speeds.
    const float speed = 60 + 10 * float(number % 7);
    Open(level, 12);
    WayThrough way(level.LineCount);
    float z = 0;
    do {
      Ride(speed);
      z = player->transform.Position().z;
      ASSERT_TRUE(way.Ride(z, *spawner))
          << "blocked on level " << number << " at " << z << " m, ridden at " << speed << " m/s";
    } while (z < level.FinishDistance());
  }
}

// The car starts 200 m ahead at 25 m/s and the player rides at 100 m/s. They close in at 75 m/s
// and would meet after 2.7 s, about 267 m from the start. The coins lie before, at and beyond this
// stretch.
TEST_F(RoadTraffic, coins_are_hidden_while_they_would_lead_the_player_into_a_car) {
  OpenEmpty();
  const float start = player->transform.Position().z;
  const auto car = Put({1.5f, 0, start + 200});
  const auto lay = [&](float x, float ahead) {
    const Vector3 place{x, car->CarPosition().y, start + ahead};
    return factory->CreatePickable(PickableTypeId::Coins, place).Result()->Get<PickableItem>();
  };
  const float lane = car->CarPosition().x;
  // The player passes 150 m before reaching the car. At 205 m the car drives over the coin at
  // first. At 250 m the car comes after 2 s and the player after 2.5 s, too close behind it. The
  // coin at 330 m lies beyond the meeting point.
  const auto before = lay(lane, 150), below = lay(lane, 205), last = lay(lane, 250);
  const auto beside = lay(lane - 3, 250), behind = lay(lane, 330);
  const auto ride = [&](double seconds) {
    for (double time = 0; time < seconds; time += Time::RealDelta()) Ride(100);
  };
  const auto isSeen = [](const Ref<PickableItem>& coin) { return coin->model->IsActive(); };
  ride(0.4);
  EXPECT_TRUE(isSeen(before));
  EXPECT_FALSE(isSeen(below)) << "the car drives through this coin";
  EXPECT_FALSE(isSeen(last)) << "after this coin there is no time to swerve";
  EXPECT_TRUE(isSeen(beside));
  EXPECT_TRUE(isSeen(behind));
  // 1.6 s have passed and the car is near 240 m. The coin at 205 m is free again, while the one at
  // 250 m still leads into the car.
  ride(1.2);
  EXPECT_TRUE(isSeen(below)) << "the car has gone on";
  EXPECT_FALSE(isSeen(last));
}

TEST_F(RoadTraffic, oncoming_cars_stay_beyond_the_yellow_line_and_coins_on_the_players_side) {
  for (int number = 0; number < LevelCount(); ++number) {
    const auto& level = Level(number);
    // On a two-lane road where all traffic comes towards the player, no lane belongs to the
    // player, so there is no line that oncoming cars must respect.
    const bool hasOwnLanes =
        level.TrafficType != TrafficType::Backward || level.LineCount != LineCount::Two;
    if (!hasOwnLanes) continue;
    Open(level, 12);
    const float line = road->middleLine = game::MiddleLine(level.TrafficType);
    const auto start = static_cast<float>(level.StartDistance);
    game.world.Find<game::PickableItemSpawners>()
        ->Spawn(start, level.FinishDistance(), true)
        .Result();
    for (const auto& item : game.world.FindAll<game::PickableItem>())
      EXPECT_GT(item->transform.Position().x, line + 0.9f) << "level " << number;
    std::set<int> lanes;  // lanes in which there were cars
    // Rounds down instead of cutting off the fraction. Otherwise places just left and just right
    // of the middle, such as -0.5 and 0.5, would both fall into lane 0.
    const auto laneOf = [](float x) { return static_cast<int>(std::floor(x / game::LaneWidth)); };
    for (int frame = 0; frame < 60 * 15; ++frame) {
      Ride(70);
      for (const auto& car : spawner->ActiveUnits()) lanes.insert(laneOf(car->CarPosition().x));
      for (const auto& car : spawner->ActiveUnits())
        if (car->MoveDirection() == Direction::Backward && car->IsOnRails()) {
          ASSERT_LT(car->CarPosition().x, line) << "level " << number;
        }
    }
    // The lamps far ahead are compared with the lanes that real cars used in the ride above. The
    // ride must therefore come first, and be long enough for cars to show up in all used lanes.
    Shot shot;
    shot.view.eye.position = player->transform.Position();
    spawner->distantLights->Gather(shot);
    for (const Speck& lamp : shot.specks)
      ASSERT_TRUE(lanes.contains(laneOf(lamp.place.x)))
          << "lamps of cars that never come at x " << lamp.place.x << " on level " << number;
  }
}

TEST_F(RoadTraffic, a_car_that_cannot_be_created_does_not_stop_the_traffic) {
  auto level = Level("city");
  Open(level);
  auto& stream = *game.services.Get<TrafficFactory>().Traffic().front();
  {
    // With this level the spawner finds no car to create, so Spawn fails and logs an error. The
    // capture ends with the block, before the spawner gets the real level back.
    auto nothingDrivesHere = level;
    nothingDrivesHere.SpecialTraffic.clear();
    spawner->Begin(nothingDrivesHere);
    log::Capture lines;
    stream.Spawn();
    EXPECT_NE(lines.Errors(), "");
  }
  // A stream that still claimed to be spawning after a failure would be skipped by AskStreams from
  // then on, and its lane would stay empty.
  EXPECT_FALSE(stream.IsSpawning());
  EXPECT_FALSE(stream.LastSpawnedCar());
  spawner->Begin(level);
  ASSERT_TRUE(stream.CanSpawn());
  stream.Spawn();
  EXPECT_TRUE(stream.LastSpawnedCar());
}

TEST_F(RoadTraffic, a_hard_hit_throws_a_car_off_its_line_and_the_pool_returns_it_like_new) {
  OpenEmpty();
  PutPlayer(1.5f, 100);
  // The bike starts 9 m behind the car's middle and is faster by `closing`. At 60 m/s it needs at
  // most 9 / 60 = 0.15 s to arrive. The extra 0.3 s let the blow take effect.
  const auto hitFromBehind = [&](float closing, float aside) {
    const auto car = Put({1.5f, 0, 200});
    Run(0.1);
    const Vector3 place = car->CarPosition();
    const auto bike = Throw(place + Vector3(aside, 0.5f, -9), Forward * (25 + closing));
    Run(9 / closing + 0.3);
    return std::pair(car, bike);
  };
  const auto [car, first] = hitFromBehind(60, 0.6f);
  ASSERT_GT(first->impulse, 250);
  EXPECT_TRUE(car->IsKilled());
  EXPECT_FALSE(car->IsOnRails());
  EXPECT_GT(car->body->velocity.z, 35) << "the car keeps the speed of the blow";
  EXPECT_GT(std::abs(car->body->angularVelocity.y), 0.5f) << "the car spins";
  EXPECT_EQ(car->object.layer, game::Layer::KnockedOutCars);
  EXPECT_GT(car->look->material.Strength(PaintSlot::BrakeLight), 0);
  // The impulse is copied first, because the bike is destroyed on the next line. It must not lie
  // in the way of the second hit.
  const float impulse = first->impulse;
  first->object.Destroy();
  Run(5);
  EXPECT_LT(Length(car->body->velocity), 3) << "the car comes to rest";
  EXPECT_EQ(car->look->material.Strength(PaintSlot::TailLight), 0);
  EXPECT_NEAR(car->CarPosition().y, road->ClosestPointOnRoad(car->CarPosition()).y, 1.5f);

  // The player is now 40 m beyond the wreck, so the spawner takes it back as a car behind the
  // player.
  PutPlayer(1.5f, car->CarPosition().z + 40);
  Run(0.1);
  EXPECT_TRUE(spawner->ActiveUnits().empty());
  PutPlayer(1.5f, 100);
  // The same hit is repeated on the returned car. If its speed, pose, mass or collision state had
  // not been reset, the impulse would differ by more than 2 percent.
  const auto [again, second] = hitFromBehind(60, 0.6f);
  EXPECT_EQ(again, car) << "the pool gives the same car again";
  EXPECT_NEAR(second->impulse, impulse, impulse * 0.02f);
}

TEST_F(RoadTraffic, a_hit_on_a_wheel_pushes_it_in_with_the_body) {
  OpenEmpty();
  const auto car = Put({1.5f, 0, 300});
  // Reads where the wheels are drawn, not where they are stored. The body is the first mesh of the
  // shot and the wheels follow in their own order, so wheel `i` is mesh `i + 1`. Column 3 of a
  // pose holds its position.
  const auto wheels = [&] {
    Shot shot;
    shot.view.eye.position = {1.5f, 2, 290};
    car->look->Gather(shot);
    std::vector<float> places;  // places of the wheels across the road, m
    for (size_t i = 0; i < car->look->Wheels().size(); ++i)
      places.push_back(shot.meshes[i + 1].pose[3].x);
    return places;
  };
  const auto before = wheels();
  const Vector3 hub = car->look->Wheels()[0].hub;
  ASSERT_LT(hub.x, 0);
  // The blow comes from 0.2 m to the left of a left wheel and pushes 0.5 m to the right. The other
  // wheels are compared exactly, because a dent on one side must not move them at all.
  car->look->Dent(hub - Right * 0.2f, Right * 0.5f);
  const auto bent = wheels();
  EXPECT_NEAR(bent[0] - before[0], 0.5f, 0.15f) << "the wheel must move in with the body";
  for (size_t i = 1; i < bent.size(); ++i) EXPECT_EQ(bent[i], before[i]) << i;
  car->look->Straighten();
  EXPECT_EQ(wheels(), before);
}

// The cars stand 6 m apart in one lane. The push drives the first into the second, which must be
// knocked out by the wreck alone. The height limit fails if the two cars throw each other into the
// air.
TEST_F(RoadTraffic, a_wreck_knocks_out_the_car_that_it_hits) {
  OpenEmpty();
  PutPlayer(8, 100);
  Run(0.1);
  const auto first = Put({1.5f, 0, 190}), next = Put({1.5f, 0, 196});
  Run(0.1);
  first->KillTrafficCar(Forward * 60000.f, first->body->WorldCenterOfMass());
  Run(1);
  EXPECT_TRUE(next->IsKilled());
  EXPECT_LT(next->CarPosition().y, 4);
}

TEST_F(RoadTraffic, a_wreck_in_the_players_way_is_shown_beside_it) {
  OpenEmpty();
  PutPlayer(1.5f, 100);
  const auto wreck = Put({1.2f, 0, 140}, Direction::Forward, 0);
  Run(0.1);
  // A push of zero turns the car into a wreck without moving it. Several tests below use this to
  // get a wreck in a known place.
  wreck->KillTrafficCar(engine::Zero, wreck->body->WorldCenterOfMass());
  // Measures from the player to the right side of the drawn body. A negative result means that the
  // body reaches into the player's line.
  const auto distance = [&] {
    Shot shot;
    shot.view.eye.position = player->transform.Position();
    wreck->look->Gather(shot);
    const Bounds body = shot.meshes.front().WorldBounds();
    return player->transform.Position().x - body.max.x;
  };
  // A frame at 60 m/s covers 1 m, so the ride ends less than about 1 m beyond `z`. The three looks
  // are therefore about 20 m before the wreck, 3 m before it and 5 m behind it.
  const auto rideTo = [&](float z) {
    while (player->transform.Position().z < z) Ride(60);
  };
  rideTo(120);
  EXPECT_LT(distance(), 0) << "still in its place";
  rideTo(137);
  EXPECT_GT(distance(), 0.8f) << "there must be room for the bike and a rider who leans";
  rideTo(145);
  EXPECT_GT(distance(), 0.8f) << "stays beside the camera, too";
  EXPECT_NEAR(wreck->CarPosition().x, 1.2f, 0.1f) << "only the picture moves";
}

TEST_F(RoadTraffic, a_tester_can_drive_a_car_with_keys_and_leave_it) {
  OpenEmpty();
  PutPlayer(8, 100);
  Run(0.1);
  const auto car = Put({1.5f, 0, 130}, Direction::Forward, 10);
  Run(0.1);
  Input input;
  input.isDebugMode = true;
  game.services.AddInstance(input);
  // The input moves on by hand here: once after the keys go down, so that the game sees them
  // during the run, and once after they are released, so that no key stays held for the next call.
  const auto hold = [&](std::initializer_list<Key> keys, double seconds) {
    for (const Key key : keys) input.Press(key);
    input.NextFrame();
    Run(seconds);
    for (const Key key : keys) input.Release(key);
    input.NextFrame();
  };
  const auto& body = *car->body;
  auto& crawler = car->object.Add<CarCrawler>();
  hold({}, 3);
  EXPECT_LT(Length(body.velocity), 0.3f) << "no key is held";
  hold({Key::Tap}, 2);
  EXPECT_GT(body.velocity.z, 4);
  hold({Key::Tap, Key::Left}, 0.4);
  EXPECT_LT(body.velocity.x, -0.5f);
  hold({Key::Brake}, 4);
  // Holding the brake first stops the car and then drives it backwards. The car has been steered
  // to the left before, so its own forward direction is used instead of the road's.
  EXPECT_LT(glm::dot(body.velocity, car->transform.Forward()), -2);
  EXPECT_GT(car->transform.Up().y, 0.9f);

  // Without its crawler nothing updates the wheels any more. A torque that was left on them would
  // keep the car driving by itself.
  crawler.Destroy();
  Run(0.1);
  for (const auto& wheel : car->wheels.colliders) EXPECT_EQ(wheel->motorTorque, 0);
}

// The drivers see the wreck from 60 m and 90 m away at 25 m/s. That is enough to stop in their
// lane, so they must stay on their line, queue up, and drive on when the lane is free.
TEST_F(RoadTraffic, drivers_brake_for_a_wreck_and_drive_on_when_it_is_gone) {
  OpenEmpty();
  PutPlayer(8, 100);
  Run(0.1);
  const auto wreck = Put({1.5f, 0, 190});
  Run(0.1);
  wreck->KillTrafficCar(engine::Zero, wreck->body->WorldCenterOfMass());
  std::vector<Ref<CarEnemy>> queue{Put({1.5f, 0, 130}), Put({1.5f, 0, 100})};
  Run(6);
  for (const auto& car : queue) {
    EXPECT_LT(car->Speed(), 0.1f);
    EXPECT_TRUE(car->IsOnRails());
    EXPECT_GT(car->look->material.Strength(PaintSlot::BrakeLight), 1);
    EXPECT_GT(car->look->material.Get(PaintSlot::BrakeLight).r, 0.9f) << "dark glass";
  }
  // Takes the distance from the rear of the first car to the middle of the second and subtracts
  // half the length of the second. More than 3 m must be free between them.
  EXPECT_GT(queue[0]->CarBoundMinZ() - queue[1]->CarPosition().z, queue[1]->Length() / 2 + 3);
  wreck->object.SetActive(false);
  Run(6);
  for (const auto& car : queue) {
    EXPECT_GT(car->Speed(), 20);
    EXPECT_EQ(car->look->material.Strength(PaintSlot::BrakeLight), 0);
  }
}

TEST_F(RoadTraffic, a_driver_too_close_to_brake_swerves_around_a_wreck) {
  OpenEmpty();
  PutPlayer(8, 100);
  Run(0.1);
  const auto wreck = Put({1.9f, 0, 190});
  // The first driver is 22 m from the wreck, less than a second at 25 m/s, and has to swerve. The
  // second is 80 m away and can brake.
  const auto near = Put({1.5f, 0, 168}), late = Put({1.5f, 0, 110});
  wreck->KillTrafficCar(engine::Zero, wreck->body->WorldCenterOfMass());
  // The car was driving when it was knocked out. Its speed is taken away so that the wreck stays
  // at 190 m and the distances hold.
  wreck->body->velocity = engine::Zero;
  Run(1);
  EXPECT_FALSE(near->IsOnRails());
  EXPECT_GT(near->CarPosition().x, 2.5f) << "to the edge: the other lane stays free";
  EXPECT_NEAR(near->CarPosition().y, 0, 0.2f) << "on the road";
  EXPECT_TRUE(late->IsOnRails()) << "the driver has time to brake";

  // Drivers who hear a siren behind them must make room within their lane, and drive on.
  OpenEmpty();
  PutPlayer(8, 100);
  const auto right = Put({1.5f, 0, 190}), left = Put({-1.5f, 0, 190});
  // Both drivers are told of something 20 m behind them. They start 3 m apart and must end more
  // than 5.5 m apart, each still on its own side.
  for (const auto& car : {right, left}) car->driver.ReactOnObstacle({1.5f, 0, 170}, 0);
  Run(3);
  EXPECT_GT(right->CarPosition().x - left->CarPosition().x, 5.5f);
  EXPECT_GT(right->Speed(), 20);
}

TEST_F(RoadTraffic, a_ramp_car_carries_a_bike_that_lands_on_it_but_a_hit_from_the_side_wrecks_it) {
  auto level = Level("city");
  level.SpecialTraffic = "ramps";  // adds trucks with ramps to the traffic
  level.StartDistance = 0;
  level.NewTrafficSettings.Options.clear();
  Open(level);
  const auto ramp = Put({1.5f, 0, 200});
  ASSERT_TRUE(ramp->IsRampCar());
  Run(0.1);
  // The bike has the same forward speed as the truck, so the two meet only from above: 3 m at 8
  // m/s take about 0.4 s. The later throw starts 4 m to the side and moves sideways at 15 m/s,
  // which takes less than 0.3 s.
  const auto lands = Throw(ramp->CarPosition() + Up * 3.f, {0, -8, 25});
  Run(0.5);
  EXPECT_GT(lands->impulse, 250);
  EXPECT_FALSE(ramp->IsKilled());
  lands->object.Destroy();
  Throw(ramp->CarPosition() + Vector3(4, 0.5f, 2), {-15, 0, 25});
  Run(0.5);
  EXPECT_TRUE(ramp->IsKilled());
}

// The oncoming driver must flash if the player or a rival is in his lane, and pull over if there
// is room at his edge. Player and car close in at 60 + 25 = 85 m/s, so the 220 m between them are
// used up in 2.6 s, within the four seconds of the loop.
TEST_F(RoadTraffic, an_oncoming_driver_flashes_and_moves_over_for_a_rider_in_his_lane) {
  OpenEmpty();
  struct Case {
    float playerX, rivalX;
    bool isWarned, isLetPast;
    float leftEdge = -4;
  };
  const auto rival = Throw({0, 0, 0}, engine::Zero);
  // Physics must not move the rival, because the loop puts him beside the player in each frame.
  rival->Get<RigidBody>()->isKinematic = true;
  race->rivals.push_back(rival->object);
  for (const auto& [x, rivalX, isWarned, isLetPast, leftEdge] :
       {Case{-1.5f, 6, true, true}, Case{2.5f, 6, false, false}, Case{2.5f, -1.5f, true, true},
        // The driver cannot make room, because the player is on that side.
        Case{-3.3f, 6, true, false}, Case{-3.3f, -1.5f, true, false},
        Case{-1.5f, 6, true, false, -8}}) {  // the driver may not move into the next lane
    PutPlayer(x, 100);
    Run(0.1);
    const auto car = Put({-1.5f, 0, 320}, Direction::Backward);
    car->driver.leftEdge = leftEdge;
    bool hasFlashed = false, hasBlinked = false;
    // Stays 0 if the car never leaves its line. The check below then expects 0, and otherwise a
    // distance of about 29 m.
    float pulledOver = 0;  // distance to the player when the car began to make room, m
    for (int frame = 0; frame < 60 * 4; ++frame) {
      Ride(60);
      const Vector3 place = player->transform.Position();
      rival->Get<RigidBody>()->Teleport({{rivalX, place.y, place.z}});
      const float ahead = car->CarPosition().z - place.z;
      hasFlashed |= car->look->material.Strength(PaintSlot::HeadLamp) > 1.5f;
      // The car faces the player, so its right side is the one with smaller x, where the edge of
      // the road is. The left indicator would announce a move towards the player's lanes and must
      // stay dark.
      hasBlinked |= car->look->material.Strength(PaintSlot::RightIndicator) > 0;
      ASSERT_EQ(car->look->material.Strength(PaintSlot::LeftIndicator), 0);
      if (!car->IsOnRails() && pulledOver == 0) pulledOver = ahead;
      if (ahead < 3) break;
    }
    EXPECT_EQ(hasFlashed, isWarned) << x << ", a rival at " << rivalX;
    EXPECT_NEAR(pulledOver, isLetPast ? 29 : 0, 2) << x;
    EXPECT_EQ(hasBlinked, isLetPast) << x;
    if (isLetPast) EXPECT_LT(car->CarPosition().x, -1.7f) << "to the edge, not into the next lane";
    // Takes this car off the road before the next case puts a new one in the same place.
    car->Leave();
    Run(0.5);
  }
}

TEST_F(RoadTraffic, a_car_that_pulls_over_stops_along_the_edge_of_the_road) {
  for (const float x : {-1.f, -2.f, -2.9f, 1.5f}) {
    OpenEmpty();
    PutPlayer(x, 100);
    Run(0.1);
    const auto car = Put({x, 0, 300}, Direction::Backward);
    float leastForward = 1;  // cosine of the largest angle between car and road
    const auto watch = [&] {
      // An oncoming car faces along negative z, so the absolute value is needed to get the cosine
      // of its angle to the road. The smallest cosine belongs to the largest angle, which may be
      // 15 degrees.
      leastForward = std::min(leastForward, std::abs(car->transform.Forward().z));
      const Bounds bounds = car->Get<Collider>()->WorldBounds();
      ASSERT_GT(bounds.min.x, -game::LaneWidth - 0.2f);
      ASSERT_LT(bounds.max.x, game::LaneWidth + 0.2f);
    };
    while (car->IsOnRails()) Ride(20);
    for (int frame = 0; frame < 60 * 4; ++frame) Ride(0), watch();
    EXPECT_TRUE(car->driver.HasPulledOver());
    EXPECT_LT(Length(car->body->velocity), 0.1f);
    EXPECT_GT(std::abs(car->CarPosition().x), std::abs(x)) << "it has made room";
    EXPECT_GT(leastForward, std::cos(15 * DegreesToRadians)) << x;
  }
}

// The driver begins to make room towards the edge, and then the player moves to that same edge.
// The car has to give up the move and stay to the right of -1.7 until it has been passed.
TEST_F(RoadTraffic, a_car_that_pulls_over_keeps_away_from_a_player_who_passes_on_that_side) {
  OpenEmpty();
  PutPlayer(-1.5f, 100);
  Run(0.1);
  const auto car = Put({-1.5f, 0, 200}, Direction::Backward);
  while (car->IsOnRails()) Ride(10);
  PutPlayer(-3.3f, player->transform.Position().z);
  while (car->CarPosition().z > player->transform.Position().z + 2) Ride(10);
  EXPECT_GT(car->CarPosition().x, -1.7f);
}

TEST_F(RoadTraffic, drivers_signal_check_for_bikes_and_then_change_lanes) {
  // By the first rule the driver waits 1 s, signals for 1 s and then moves. At 1.9 s the car must
  // still be in its lane with the light on, and at 3.9 s in the other lane. The second rule has
  // brought it back by 7.9 s.
  const std::vector<SwitchLineRule> rules{{.Delay = 1, .LightTime = 1},
                                          {.Delay = 3, .LightTime = 1}};
  const auto putSwitcher = [&](float x) {
    return spawner->CreateCar({x, 0, 200}, Direction::Forward, 25, 0, rules).Result();
  };
  for (const float x : {1.5f, -1.5f, -6.5f}) {
    OpenEmpty();
    PutPlayer(12, 100);
    // Mirrors the place within its half of the road. The near lanes lie around 0, so 1.5 becomes
    // -1.5. The far lanes lie around -8, so -6.5 becomes -9.5.
    const float other = x > -4 ? -x : -16 - x;
    const auto car = putSwitcher(x);
    const PaintSlot light = other > x ? PaintSlot::RightIndicator : PaintSlot::LeftIndicator;
    Run(1.9);
    EXPECT_NEAR(car->CarPosition().x, x, 0.01f);
    EXPECT_GT(car->look->material.Strength(light), 0);
    Run(2);
    EXPECT_NEAR(car->CarPosition().x, other, 0.01f);
    Run(4);
    EXPECT_NEAR(car->CarPosition().x, x, 0.01f) << "and back";
  }

  OpenEmpty();
  PutPlayer(12, 100);
  const auto waits = putSwitcher(1.5f);
  const auto neighbour = Put({-1.5f, 0, 205});
  Run(4);
  EXPECT_NEAR(waits->CarPosition().x, 1.5f, 0.01f);
  // The bike starts 70 m behind and gains 60 - 25 = 35 m/s, so it passes after 2 s. At 1.5 s it is
  // still 17.5 m behind, and the driver has to wait. Three seconds later it is far ahead and the
  // lane is free.
  const auto bike = Throw(waits->CarPosition() - Vector3(1.5f, -0.5f, 70), Forward * 60.f);
  // The neighbour has to leave now. Otherwise the car would stay in its lane because of him, and
  // the check would say nothing about the bike.
  neighbour->Leave();
  Run(1.5);
  EXPECT_NEAR(waits->CarPosition().x, 1.5f, 0.01f) << "a bike comes from behind";
  Run(3);
  EXPECT_GT(bike->transform.Position().z, waits->CarPosition().z);
  EXPECT_NEAR(waits->CarPosition().x, -1.5f, 0.01f);

  const auto calm = putSwitcher(1.5f);
  Run(0.5);
  // The order comes after 0.5 s, before the driver has begun to signal. It must also reach cars
  // that already have rules for changing lanes.
  game.services.Get<TrafficFactory>().KeepLanes();
  Run(4);
  EXPECT_NEAR(calm->CarPosition().x, 1.5f, 0.01f) << "the race is over";
}

TEST_F(RoadTraffic, cars_change_lanes_only_if_two_lanes_lead_the_same_way) {
  // The rules tell the drivers to change lanes on all three roads. A car less than 0.5 m from the
  // middle is between the lanes, which may happen only where both lead forward.
  for (const auto& [type, isChanging] : {std::pair(TrafficType::Forward, true),
                                         {TrafficType::TwoSide, false},
                                         {TrafficType::Backward, false}}) {
    auto level = Level("city");
    level.TrafficType = type;
    for (SpawnOptions& option : level.NewTrafficSettings.Options) option.SwitchLineRules = {{1, 1}};
    Open(level, 12);
    bool hasCrossed = false;
    for (int frame = 0; frame < 60 * 15; ++frame) {
      Ride(40);
      for (const auto& car : spawner->ActiveUnits())
        hasCrossed |= std::abs(car->CarPosition().x) < 0.5f;
    }
    EXPECT_EQ(hasCrossed, isChanging) << NameOf(type);
  }

  // The far half of this road has a single lane.
  auto level = Level("coast_three_lanes");
  // The rules alone would send cars of the far half into a second lane that does not exist there.
  for (SpawnOptions& option : level.NewTrafficSettings.Options) option.SwitchLineRules = {{1, 1}};
  Open(level, 12);
  for (int frame = 0; frame < 60 * 15; ++frame) {
    Ride(40);
    for (const auto& car : spawner->ActiveUnits())
      ASSERT_GT(car->CarPosition().x, LeftEdge(LineCount::Three)) << "in the wall";
  }
}

TEST_F(RoadTraffic, no_car_begins_to_cross_the_players_way_shortly_before_the_player_comes) {
  struct Case {
    const char* what;
    float from;       // z of the car at first, m
    float seconds;    // time until the player passes the car
    float expectedX;  // x of the car when the player passes
    std::vector<SwitchLineRule> rules = {};
  };
  constexpr float Speed = 100;      // speed of the player, m/s
  constexpr float FreeTime = 1.2f;  // the car must not move to the side for this time, s
  auto level = Level("coast");
  level.NewTrafficSettings.Options.clear();
  level.LevelLength = 2000;
  level.TrafficSettings = {{.IsObstacle = true, .probability = {1, 1}, .Start = 500}};
  Open(level, 12);
  // Works can be moved away from the place that the level names, so the test asks for their real
  // place and measures from there.
  const float works = spawner->closedLanes->All().at(0).works->transform.Position().z;
  auto& boxes = *game.world.Find<CarEnemyTriggers>();
  // Cars must not leave over slip roads or park, because each of them has to be on the road when
  // the player comes by.
  boxes.SlipRoads.clear();
  boxes.Triggers.clear();
  for (const auto& [what, from, seconds, expectedX, rules] :
       {Case{"changes lanes in time", 900, 4, -1.5f, {{1, 1}}},
        Case{"changes lanes later", 900, 2.5f, 1.5f, {{0.5f, 0.5f}}},
        Case{"leaves the closed lane in time", works - 130, 3.2f, -2.1f},
        Case{"does not return behind the closed lane", works, 2, -2.1f}}) {
    SCOPED_TRACE(what);
    const auto car = spawner->CreateCar({1.5f, 0, from}, Direction::Forward, 25, 0, rules).Result();
    // The player gains 100 - 25 = 75 m/s. For a meeting after 4 s he starts 300 m behind the car,
    // and for one after 2.5 s he starts 187.5 m behind.
    PutPlayer(12, from - (Speed - 25) * seconds);
    std::vector<float> xs;
    while (player->transform.Position().z < car->CarPosition().z) {
      Ride(Speed);
      xs.push_back(car->CarPosition().x);
    }
    EXPECT_NEAR(xs.back(), expectedX, 0.05f);
    // Compares the last place with the one 72 frames earlier. If they differ, the car was still
    // moving sideways in the last 1.2 s. The shortest case lasts about 120 frames, so there are
    // enough entries.
    EXPECT_NEAR(xs.back(), xs.at(xs.size() - size_t(FreeTime * 60)), 0.05f);
    spawner->RemoveBehindPlayer();
  }
  PutPlayer(12, works - 300);
  for (int frame = 0; frame < 3; ++frame) Ride(Speed);
  // This car appears only 100 m before the works. A lane change in front of the player would come
  // too late, so it must be in the free lane from the start.
  const auto late = Put({1.5f, 0, works - 100});
  for (int frame = 0; frame < 3; ++frame) Ride(Speed);
  EXPECT_NEAR(late->CarPosition().x, -2.1f, 0.05f) << "appears in the closed lane";
}

TEST_F(RoadTraffic, cars_without_a_seed_get_a_random_one_from_the_levels_seed) {
  const auto cars = [&](int seed) {
    auto level = Level("city");
    level.NewTrafficSettings.TrafficSeed = seed;
    // Seed 0 makes each car draw its seed from a sequence that begins with the level's own seed.
    // The same level seed must give the same cars in the same places, and another seed must give
    // others.
    for (SpawnOptions& option : level.NewTrafficSettings.Options) option.Seed = 0;
    Open(level, 12);
    for (int frame = 0; frame < 60 * 5; ++frame) Ride(90);
    std::vector<std::pair<std::string, float>> cars;
    for (const auto& car : spawner->ActiveUnits())
      cars.push_back({car->object.name, car->CarPosition().x});
    return cars;
  };
  const auto seen = cars(7);
  EXPECT_GT(std::set(seen.begin(), seen.end()).size(), 4u) << "twins";
  EXPECT_EQ(seen, cars(7));
  EXPECT_NE(seen, cars(8));
}

/// Without these cars, players could ride close to the middle strip all the time and never meet a
/// car.
TEST_F(RoadTraffic, some_small_cars_drive_close_to_the_middle_strip_of_a_wide_road) {
  constexpr float Strip = -4;              // x of the middle strip, m
  constexpr float DistanceToStrip = 1.3f;  // cars less than this from the strip count as close, m
  Open(Level("city_wide"), 12);
  std::set<CarEnemy*> close;
  for (int frame = 0; frame < 60 * 15; ++frame) {
    Ride(75);
    for (const auto& car : spawner->ActiveUnits())
      if (std::abs(car->CarPosition().x - Strip) < DistanceToStrip) close.insert(&*car);
  }
  // The test needs at least two such cars, and all of them must be small: a wide one this close to
  // the strip would reach over it.
  EXPECT_GE(close.size(), 2u);
  for (const CarEnemy* car : close) EXPECT_EQ(car->category, CarCategoryId::SmallCar);
}

// A rider who crosses the finish keeps rolling. No car may be 10 to 80 m behind the gate at that
// moment, but a second later there must be cars again, so the road is not simply switched off.
TEST_F(RoadTraffic, the_road_behind_the_finish_is_free_for_bikes_that_roll_out) {
  for (const char* own : {"coast", "coast_two_ways", "city_wide", "coast_three_lanes"}) {
    for (const float speed : {85.f, 110.f}) {
      const float gate = Level(own).FinishDistance();
      Open(Level(own), 12);
      PutPlayer(12, gate - 900);
      while (player->transform.Position().z < gate) Ride(speed);
      for (const auto& car : spawner->ActiveUnits()) {
        const float way = car->CarPosition().z - gate;
        EXPECT_FALSE(way > 10 && way < 80) << way << " m, " << own << " at " << speed;
      }
      for (int frame = 0; frame < 60; ++frame) Ride(speed);
      EXPECT_FALSE(spawner->ActiveUnits().empty()) << "farther on there is normal traffic";
    }
  }
}

TEST_F(RoadTraffic, no_ramp_car_is_close_enough_to_throw_a_bike_over_the_finish) {
  const auto& level = Level(22);
  const float gate = level.FinishDistance();
  int ramps = 0;
  // The three starting places shift the traffic against the finish, so that other ramp cars come
  // near it in each ride.
  for (const float way : {2700.f, 2800.f, 2900.f}) {
    Open(level, 12);
    PutPlayer(12, gate - way);
    while (player->transform.Position().z < gate) {
      Ride(110);
      const float z = player->transform.Position().z;
      for (const auto& car : spawner->ActiveUnits()) {
        // Looks at ramp cars while the player is level with them. One car can match in several
        // frames, so `ramps` proves that there were some, but is not the number of cars.
        if (!car->IsRampCar() || std::abs(car->CarPosition().z - z) > 2) continue;
        ++ramps;
        EXPECT_LT(z, gate - 200);
      }
    }
  }
  EXPECT_GT(ramps, 0);
}

TEST_F(RoadTraffic, stretches_of_a_road_can_have_more_cars_or_none) {
  auto level = Level("city");
  for (SpawnOptions& option : level.NewTrafficSettings.Options) option.SpaceAfter = 100;
  /// Returns the number of cars that appeared on each part of the road, on the player's side.
  const auto ride = [&] {
    Open(level, 12);
    std::map<CarEnemy*, int> seen;
    std::array<int, 3> cars{};
    while (player->transform.Position().z < 1900) {
      Ride(70);
      for (const auto& car : spawner->ActiveUnits()) {
        const Vector3 place = car->CarPosition();
        // The exchange must run for each car, so it stands first. A car is then counted once, by
        // the place where it was first seen.
        if (std::exchange(seen[&*car], car->Generation()) == car->Generation() || place.x < -4)
          continue;
        cars[0] += place.z > 600 && place.z < 1200;
        cars[1] += place.z > 1201 && place.z < 1499;
        cars[2] += place.z > 1501;
      }
    }
    return cars;
  };
  const auto before = ride();
  EXPECT_GT(before[1], 0);
  using Stretch = legacy::TrafficSettings;
  // There are two ways to get a stretch without cars: one that is kept for coins, and one with a
  // spawn rate of zero.
  for (const Stretch& empty : {Stretch{.IsCoin = true, .Start = 1200},
                               Stretch{.Start = 1200, .SpawnRateCoefficient = 0}}) {
    // The stretches are not listed in order of their start, and the result must not depend on
    // that. Cars are doubled from 600 m, absent from 1200 m and normal again from 1500 m. The last
    // part must match the first ride to within one car.
    level.TrafficSettings = {{.Start = 1500}, empty, {.Start = 600, .SpawnRateCoefficient = 2}};
    const auto after = ride();
    EXPECT_GT(after[0], before[0] * 3 / 2);
    EXPECT_EQ(after[1], 0);
    EXPECT_NEAR(after[2], before[2], 1);
  }
}

TEST_F(RoadTraffic, a_stretch_or_a_tester_can_change_the_number_and_speed_of_cars) {
  auto level = Level("city");
  struct Seen {
    size_t left = 0, right = 0;
    float speed = 0;  // highest speed of a car, m/s
  };
  const auto ride = [&](const TrafficToggle& toggle) {
    Open(level);
    game.services.Get<TrafficFactory>().Toggle(toggle);
    std::set<std::pair<const CarEnemy*, int>> left, right;
    Seen seen;
    for (int frame = 0; frame < 60 * 25; ++frame) {
      Ride(60);
      for (const auto& car : spawner->ActiveUnits()) {
        const float x = car->CarPosition().x;
        if (std::abs(x) > LaneWidth || car->route.HasJoined() || !car->IsOnRails())
          continue;  // this car came from a side street, or it was hit
        (x < 0 ? left : right).insert({car.Get(), car->Generation()});
        seen.speed = std::max(seen.speed, car->Speed());
      }
    }
    seen.left = left.size();
    seen.right = right.size();
    return seen;
  };
  // Without lane changes, the side on which a car is seen is the side on which it appeared, so
  // left and right can be counted apart.
  for (SpawnOptions& car : level.NewTrafficSettings.Options) car.SwitchLineRules.clear();
  level.TrafficSettings.clear();
  const float usual = level.NewTrafficSettings.ForwardTrafficSpeed;
  TrafficToggle toggle;
  const Seen normal = ride(toggle);
  EXPECT_GT(std::min(normal.left, normal.right), 2u);
  toggle.speed = 1.5f;
  EXPECT_NEAR(ride(toggle).speed, usual * 1.5f, 0.1f);
  // The toggle keeps the changed speed from above. Only the number of cars is compared from here
  // on.
  toggle.RedudeSpawnRateCoefficient();
  const Seen thin = ride(toggle);
  EXPECT_LE(thin.left + thin.right, 3u);
  toggle.SetZero();
  EXPECT_EQ(ride(toggle).left + ride(toggle).right, 0u);

  // All cars go to the right side, none to the left, and they drive at half speed.
  level.TrafficSettings = {{.probability = {0, 1}, .RightSpeedCoefficient = 0.5f}};
  const Seen stretch = ride({});
  EXPECT_EQ(stretch.left, 0u);
  EXPECT_GT(stretch.right, 2u);
  EXPECT_NEAR(stretch.speed, usual / 2, 0.1f);
}

TEST_F(RoadTraffic, a_closed_side_stays_empty_until_enough_cars_were_skipped) {
  const auto carsOnTheLeft = [&](int closedFor) {
    auto level = Level("coast");
    for (SpawnOptions& car : level.NewTrafficSettings.Options) car.SwitchLineRules.clear();
    // Removes the road works, because they also let cars change lanes.
    level.TrafficSettings.clear();
    Open(level);
    // The left side is closed until the given number of cars has been skipped. With 0 it opens at
    // once, with 4 during the ride, and with 1000 not within this minute.
    game.services.Get<TrafficFactory>().Toggle({.left = false, .cars = closedFor});
    std::set<const CarEnemy*> seen;
    for (int frame = 0; frame < 60 * 60; ++frame) {
      Ride(40);
      for (const auto& car : spawner->ActiveUnits())
        if (const float x = car->CarPosition().x; x < 0 && x > -LaneWidth && car->IsOnRails())
          seen.insert(car.Get());
    }
    return seen.size();
  };
  EXPECT_GT(carsOnTheLeft(0), 0u);
  EXPECT_EQ(carsOnTheLeft(1000), 0u);
  EXPECT_GT(carsOnTheLeft(4), 0u);
}

TEST_F(RoadTraffic, a_pattern_of_cars_repeats_or_ends_as_the_level_says) {
  for (const Tailing tailing : {Tailing::End, Tailing::Cycle}) {
    auto level = Level("city");
    // The pattern has three entries, which are soon used up on a ride of 1350 m. With End the
    // stream then has nothing to create, and its last car has been taken back. With Cycle it
    // starts over.
    level.NewTrafficSettings.Options.resize(3);
    level.NewTrafficSettings.Tailing = tailing;
    Open(level, 12);
    auto& stream = *game.services.Get<TrafficFactory>().Traffic().front();
    for (int frame = 0; frame < 60 * 15; ++frame) Ride(90);
    EXPECT_EQ(stream.CanSpawn(), tailing == Tailing::Cycle);
    EXPECT_EQ(bool(stream.LastSpawnedCar()), tailing == Tailing::Cycle);
  }
}

TEST_F(RoadTraffic, a_horn_goes_on_after_its_car_is_gone_but_not_after_a_crash) {
  OpenEmpty();
  PutPlayer(8, 100);
  for (const bool isHit : {false, true}) {
    const auto car = Put({-1.5f, 0, 150}, Direction::Backward);
    Run(0.1);
    const auto& horn = spawner->horns->sources.front();
    // A honk must outlast a car that is merely taken off the road, or it would break off while the
    // player can still hear it. A crash has to silence it at once.
    spawner->horns->Honk(*car, 4);
    ASSERT_TRUE(horn->IsPlaying());
    if (isHit)
      Throw(car->CarPosition() + Vector3(0, 0.5f, -4), Forward * 40.f);
    else
      car->object.SetActive(false);
    Run(0.5);
    EXPECT_EQ(horn->IsPlaying(), !isHit);
    // Lets the first horn finish, so that the second pass starts with a quiet source.
    Run(10);
  }
}

TEST_F(RoadTraffic, long_cars_honk_lower_than_short_ones) {
  OpenEmpty();
  PutPlayer(8, 100);
  std::map<float, float> pitches;  // by the length of the car
  for (int i = 0; i < 8; ++i) {
    // The seeds are 25 apart to get different models. The map sorts them by length, so each pitch
    // below has to be lower than the one before it. Cars of equal length share an entry.
    const auto car = Put({-1.5f, 0, 150}, Direction::Backward, 25, 25 * i);
    spawner->horns->Honk(*car, 0);
    pitches[car->Length()] = spawner->horns->sources.front()->pitch;
    car->object.SetActive(false);
    Run(4);
  }
  ASSERT_GT(pitches.size(), 1u);
  for (auto car = std::next(pitches.begin()); car != pitches.end(); ++car)
    EXPECT_LT(car->second, std::prev(car)->second) << car->first << " m long";
}

TEST_F(RoadTraffic, drivers_park_one_behind_another_until_a_lay_by_is_full) {
  OpenEmpty();
  PutPlayer(-2, 60);
  const auto layBys = game.world.Find<CarEnemyTriggers>();
  // There is room for two. The first car takes the place at 300 m and the second stops 7 m behind
  // it. The third must drive on, and so must the car in the left lane.
  layBys->Triggers = {{.At = 300, .Parking = DirectionParking::Right, .Room = 2}};
  const auto first = Put({1.5f, 0, 180}), second = Put({1.5f, 0, 130}), third = Put({1.5f, 0, 80}),
             other = Put({-1.5f, 0, 200});
  Run(12);
  EXPECT_NEAR(Distance(first->CarPosition(), {4.9f, first->CarPosition().y, 300}), 0, 0.3f);
  EXPECT_NEAR(Distance(second->CarPosition(), {4.9f, second->CarPosition().y, 293}), 0, 0.3f);
  EXPECT_EQ(first->Speed(), 0);
  EXPECT_NEAR(first->transform.Forward().z, 1, 0.001f) << "stands along the road";
  for (const auto& car : {third, other}) EXPECT_GT(car->CarPosition().z, 350) << "drives on";

  Ref<CarEnemy> wide;
  // Tries seeds until a car wider than 2.9 m appears, and sends the others away. A wide car in
  // this lane passes closest to the parked ones, and must not take them for obstacles.
  for (int seed = 0; seed < 300 && !wide; ++seed)
    if (const auto car = Put({2.7f, 0, 210}, Direction::Forward, 25, seed);
        car->look->BodyBounds().Size().x > 2.9f)
      wide = car;
    else
      car->Leave();
  ASSERT_TRUE(wide);
  PutPlayer(-2, 200);
  while (wide->CarPosition().z < 310) {
    game.world.Frame(false);
    ASSERT_EQ(wide->Speed(), 25) << "brakes for the cars beside the road";
  }

  PutPlayer(-2, 60);
  layBys->Revert();
  const auto late = Put({1.5f, 0, 222});
  Run(0.1);
  EXPECT_FALSE(late->CanPark()) << "there is room again";

  layBys->Revert();
  // This car is near enough to park, but it is changing to the left lane. It has to finish that
  // change and not cut back across the road to the lay-by.
  const auto changing = Put({1.5f, 0, 205});
  changing->route.ChangeLine(-1.5f);
  Run(4);
  EXPECT_NEAR(changing->CarPosition().x, -1.5f, 0.1f) << "turns back across the road";
}

TEST_F(RoadTraffic, drivers_stop_in_the_places_that_the_road_marks_and_others_pass) {
  using enum DirectionParking;
  struct Case {
    const char* what;
    CarEnemyTrigger box;
    const char* level;  // file in tests/support/levels
    float from;         // x of the cars before they come to the box, m
    float x, height;    // where the cars stop, m; x is NAN if they drive on
  };
  constexpr auto TwoSide = "coast_two_ways", OneWay = "coast", LeftHalfFree = "pier";
  constexpr float StopPlace = 355;  // place on the road where the drivers should stop, m
  const Case cases[] = {
      {"in their lane", {.Parking = Stay}, OneWay, 1.5f, 1.5f, 0},
      {"in the left lane", {.Parking = Stay, .Lane = RoadSide::Left}, OneWay, -1.5f, -1.5f, 0},
      {"not where the other lane is oncoming", {.Parking = Stay}, TwoSide, 1.5f, NAN, 0},
      {"at the left edge", {.Parking = Left, .Lane = RoadSide::Left}, LeftHalfFree, -1.5f, -12.9f},
      {"not across oncoming cars", {.Parking = Left}, OneWay, 1.5f, NAN, 0},
      {"up on a deck",
       {.Length = 30, .Parking = Right, .LaneShift = 13, .Height = 0.8f},
       TwoSide,
       1.5f,
       14.5f,
       0.8f},
  };
  for (const Case& wanted : cases) {
    SCOPED_TRACE(wanted.what);
    auto level = Level(wanted.level);
    level.StartDistance = 0;
    level.NewTrafficSettings.Options.clear();
    level.TrafficSettings.clear();
    game.catalogue.Load(level.SceneName);
    Open(level, 12);
    auto& boxes = *game.world.Find<CarEnemyTriggers>();
    boxes.SlipRoads.clear();
    boxes.Triggers = {wanted.box};
    // Place and room are the same for all cases, so the table leaves them out and they are filled
    // in here.
    boxes.Triggers[0].At = StopPlace;
    boxes.Triggers[0].Room = 2;
    spawner->SpawnObstacles({}, 0, 1000).Result();
    PutPlayer(12, 60);
    // Three cars follow each other in the lane of the case, and the fourth drives in the mirrored
    // lane. If the place is open, the first two stop and the others pass. If it is not, all four
    // pass.
    const Ref<CarEnemy> cars[] = {Put({wanted.from, 0, 190}), Put({wanted.from, 0, 130}),
                                  Put({wanted.from, 0, 70}), Put({-wanted.from, 0, 100})};
    Vector3 places[4];
    for (int i = 0; i < 4; ++i) places[i] = cars[i]->CarPosition();
    for (int frame = 0; frame < 60 * 18; ++frame) {
      game.world.Frame(false);
      for (int i = 0; i < 4; ++i) {
        const Vector3 before = std::exchange(places[i], cars[i]->CarPosition());
        // At 25 m/s a car moves 0.42 m in a frame, so a step of 0.6 m means that it was moved by
        // force instead of driving. The same limit serves in the tests below.
        ASSERT_LT(Distance(before, places[i]), 0.6f) << "jumps at " << before.z;
        for (int k = 0; k < i; ++k)
          ASSERT_FALSE(cars[i]->Get<Collider>()->WorldBounds().Touches(
              cars[k]->Get<Collider>()->WorldBounds()))
              << "at " << places[i].z;
      }
    }
    const bool isOpen = !std::isnan(wanted.x);
    for (int i = 0; i < 2 && isOpen; ++i) {
      const float z = StopPlace - CarEnemyTrigger::PlaceLength * float(i);
      const float height = road->PointOnDistance(z).y + wanted.height;
      EXPECT_NEAR(Distance(places[i], {wanted.x, height, z}), 0, 0.6f) << places[i].x;
      EXPECT_EQ(cars[i]->Speed(), 0);
      EXPECT_NEAR(cars[i]->transform.Forward().z, 1, 0.001f);
    }
    for (int i = isOpen ? 2 : 0; i < 4; ++i) EXPECT_GT(places[i].z, 460) << "drives on";
  }
}

TEST_F(RoadTraffic, a_car_that_waits_in_a_closed_lane_leaves_the_other_lane_free) {
  constexpr int StopPlace = 655;  // m along the road; also the seed of the car that waits there
  OpenEmpty("coast");
  auto& boxes = *game.world.Find<CarEnemyTriggers>();
  boxes.SlipRoads.clear();
  boxes.Triggers = {{.At = StopPlace, .Parking = DirectionParking::Stay}};
  spawner->SpawnObstacles({}, 0, 1000).Result();
  // The pool gets the one car that this place asks for in advance, so it can appear without
  // waiting for a load.
  spawner->pool->Fill({StopPlace}, 1).Result();
  PutPlayer(12, 100);
  for (int frame = 0; frame < 60; ++frame) Ride(90);
  ASSERT_EQ(spawner->ActiveUnits().size(), 1);
  EXPECT_NEAR(spawner->ActiveUnits().front()->CarPosition().x, 1.5f, 0.1f);
}

TEST_F(RoadTraffic, marked_places_can_lead_cars_aside_and_up_or_keep_the_road_clear) {
  OpenEmpty("coast_two_ways");
  auto& boxes = *game.world.Find<CarEnemyTriggers>();
  boxes.SlipRoads.clear();
  boxes.Triggers = {{.At = 400, .Length = 60, .LaneShift = -0.8f, .Height = 0.5f},
                    {.At = 900, .ClearsFarAhead = true}};
  spawner->SpawnObstacles({}, 0, 1000).Result();
  PutPlayer(12, 200);
  // The first car tests the shift at 400 m. The other two reach the mark at 900 m at different
  // times: the early one while the player is still far away, the late one when he is near enough
  // to see it.
  const auto passes = Put({1.5f, 0, 250}), early = Put({1.5f, 0, 760}), late = Put({1.5f, 0, 480});
  const float own = passes->CarPosition().x, ground = road->PointOnDistance(370).y;
  while (passes->CarPosition().z < 370) game.world.Frame(false);
  EXPECT_NEAR(passes->CarPosition().x, own - 0.8f, 0.02f);
  EXPECT_NEAR(passes->CarPosition().y, ground + 0.5f, 0.05f);
  Run(5);
  EXPECT_NEAR(passes->CarPosition().x, own, 0.02f);
  // The early car needs (900 - 760) / 25 = 5.6 s to the mark. By now almost 10 s have passed and
  // the player is still at 200 m, so the car can go unseen.
  EXPECT_FALSE(early->object.IsActive()) << "no car may be there when the player comes";
  PutPlayer(12, 620);
  Run(9);
  EXPECT_TRUE(late->object.IsActive()) << "the player would see the car vanish";
}

TEST_F(RoadTraffic, a_car_leaves_over_the_slip_road_and_the_bridge_without_a_jump) {
  OpenEmpty("coast");
  const auto& slipRoads = game.world.Find<CarEnemyTriggers>()->SlipRoads;
  // Takes the first slip road that leads off the road, not one that joins it.
  const auto& slipRoad = *std::ranges::find(slipRoads, false, &game::SlipRoad::joins);
  const float start = slipRoad.overpass - game::SlipRoad::Length;
  PutPlayer(-2, start - 60);
  // One car is in the lane next to the exit and one in the other lane. The third is just changing
  // to the lane of the exit, which must not lead to a sudden jump onto the slip road.
  const auto leaves = Put({1.9f, 0, start - 30}), stays = Put({-1.5f, 0, start - 30}),
             changesLanes = Put({-1.5f, 0, start - 22});
  changesLanes->route.ChangeLine(1.5f);
  const float ground = leaves->CarPosition().y;
  Vector3 place = leaves->CarPosition(), farthest = place;
  float yaw = 0;
  for (int frame = 0; frame < 60 * 40 && leaves->object.IsActive(); ++frame) {
    game.world.Frame(false);
    const Vector3 before = std::exchange(place, leaves->CarPosition());
    ASSERT_LT(Distance(before, place), 0.6f) << "jumps at " << place.z - slipRoad.overpass;
    // Limits the turn to less than 4 degrees in a frame. DeltaAngle compares across the full
    // circle, so a change from 359 to 1 degree counts as 2.
    const float turned = std::exchange(yaw, leaves->transform.Euler().y);
    ASSERT_LT(std::abs(DeltaAngle(turned, yaw)), 4) << "at " << place.z - slipRoad.overpass;
    const float way = slipRoad.overpass - place.z;
    if (way > 20 && way < 130) {
      ASSERT_NEAR(place.x, 8.6f, 0.5f) << "between its walls";
    }
    farthest = place;
  }
  // The car disappears only far from the road, more than 100 m to the side and 7.8 m up on the
  // bridge.
  EXPECT_GT(farthest.x, 100);
  EXPECT_NEAR(farthest.y, ground + 7.8f, 0.1f);
  for (const auto& car : {stays, changesLanes})
    EXPECT_TRUE(!car->object.IsActive() || std::abs(car->CarPosition().x) < 2);
}

TEST_F(RoadTraffic, a_car_on_a_slip_road_waits_until_the_road_is_free) {
  OpenEmpty("coast");
  auto& layBys = *game.world.Find<CarEnemyTriggers>();
  const auto slipRoad = std::ranges::find_if(layBys.SlipRoads, &game::SlipRoad::joins);
  ASSERT_NE(slipRoad, layBys.SlipRoads.end());
  // The place where a joining car has to stop and wait for a gap.
  const float line = slipRoad->overpass + 128;
  PutPlayer(-2, line - 138);
  const auto car = Put({1.5f, 0, 0}), next = Put({1.5f, 0, 0});
  // JoinFrom moves both cars from their first place onto the slip road. The second is put farther
  // back, so it has to queue behind the first.
  car->JoinFrom(*slipRoad, 100);
  next->JoinFrom(*slipRoad, 60);
  Vector3 place = car->CarPosition();
  const auto run = [&](float seconds) {
    for (int frame = 0; frame < seconds * 60; ++frame) {
      game.world.Frame(false);
      const Vector3 before = std::exchange(place, car->CarPosition());
      ASSERT_LT(Distance(before, place), 0.6f) << "jumps at " << place.z - slipRoad->overpass;
    }
  };
  // The player stands still 138 m before the line for the whole time. A bike that near must hold
  // the car back, however long it takes.
  run(25);
  EXPECT_NEAR(place.z, line, 3) << "a bike is coming";
  EXPECT_GT(place.x, 7);
  EXPECT_LT(next->CarPosition().z, place.z - car->Length()) << "waits behind the first car";
  // The player is now far enough away, but a car in the lane passes instead. From 30 m before the
  // line it needs a little over a second, so the first look finds the waiting car still in place.
  PutPlayer(-2, line - 320);
  game.world.Frame(false);
  const auto passing = Put({1.5f, 0, line - 30});
  run(0.5f);
  EXPECT_NEAR(place.z, line, 3) << "so is a car";
  EXPECT_FALSE(spawner->IsValidPosition({1.5f, 0, line}))
      << "no car appears beside the waiting one";
  run(5);
  EXPECT_GT(place.z, line + 10) << "now the car goes";
  EXPECT_GT(passing->CarPosition().z, place.z + 20);
  run(4);
  EXPECT_NEAR(place.x, 1.5f, 0.1f);
  EXPECT_FALSE(car->route.IsJoining());
  EXPECT_EQ(car->Speed(), 25);
}

TEST_F(RoadTraffic, cars_turn_in_from_a_side_street_when_no_bike_is_near) {
  OpenEmpty("city_wide");
  auto& layBys = *game.world.Find<CarEnemyTriggers>();
  const auto street =
      std::ranges::find_if(layBys.SlipRoads, [](const auto& way) { return way.line > 0; });
  ASSERT_NE(street, layBys.SlipRoads.end());
  // The cars are loaded in advance, and the spawn probability of 1 leaves nothing to chance.
  // Otherwise the number of waiting cars would differ from run to run.
  spawner->pool->Fill({1, 2, 3, 4, 5, 6, 7, 8}, 8).Result();
  street->spawnProbability = 1;
  PutPlayer(-2, street->overpass - 205);
  Run(12);
  // This is a copy, because the spawner's own list changes when more cars turn in. The test
  // follows these four to the end.
  const std::vector<Ref<CarEnemy>> cars = spawner->ActiveUnits();
  ASSERT_EQ(cars.size(), 4u) << "one car waits, then one comes each second while there is room";
  for (const auto& car : cars) {
    EXPECT_GT(car->CarPosition().x, 8) << "the car must not be in the way";
    EXPECT_EQ(car->Speed(), 0);
  }
  PutPlayer(-2, street->overpass - 400);
  // The player is far away now, but this car approaches in the other lane. If a car turned in
  // beside it, both lanes would be taken.
  Put({-1.5f, 0, street->overpass - 70});
  Run(1);
  EXPECT_EQ(cars[0]->Speed(), 0) << "two cars would block the bike side by side";
  std::vector<Vector3> places;
  for (const auto& car : cars) places.push_back(car->CarPosition());
  const float turned = street->overpass + 40;
  for (int frame = 0; places.back().z < turned; ++frame) {
    ASSERT_LT(frame, 60 * 30) << "the last one never turns in";
    game.world.Frame(false);
    for (size_t i = 0; i < cars.size(); ++i) {
      const Vector3 before = std::exchange(places[i], cars[i]->CarPosition());
      ASSERT_LT(Distance(before, places[i]), 0.6f) << "jumps at " << before.z - street->overpass;
      // Looks at a car in the very frame in which it crosses this place. By then it must have
      // settled in the lane.
      if (before.z < turned && places[i].z >= turned) {
        EXPECT_NEAR(places[i].x, 1.5f, 0.1f);
      }
      if (i > 0) {
        ASSERT_GT(Distance(places[i - 1], places[i]), 5) << i << " touches the one before";
      }
    }
  }
}

TEST_F(RoadTraffic, oncoming_cars_use_lay_bys_and_slip_roads_in_the_other_direction) {
  auto level = Level("coast");
  level.StartDistance = 0;
  level.TrafficType = TrafficType::Backward;
  level.NewTrafficSettings.Options.clear();
  Open(level, -2);
  auto& layBys = *game.world.Find<CarEnemyTriggers>();
  // For oncoming cars the order of the places is turned round. The first car drives on to 593 m
  // and the second stops behind it at 600 m, so the first does not block the way in.
  layBys.Triggers = {{.At = 600, .Parking = DirectionParking::Right, .Room = 2}};
  PutPlayer(12, 400);
  const auto first = Put({1.5f, 0, 700}, Direction::Backward),
             second = Put({1.5f, 0, 750}, Direction::Backward);
  Run(12);
  EXPECT_NEAR(Distance(first->CarPosition(), {4.9f, first->CarPosition().y, 593}), 0, 0.3f);
  EXPECT_NEAR(Distance(second->CarPosition(), {4.9f, second->CarPosition().y, 600}), 0, 0.3f);

  // Follows a car until it disappears. It must never jump or turn sharply.
  const auto drive = [&](const Ref<CarEnemy>& car) {
    Vector3 place = car->CarPosition(), last = place;
    for (int frame = 0; frame < 60 * 30 && car->object.IsActive(); ++frame) {
      game.world.Frame(false);
      const Vector3 before = std::exchange(place, car->CarPosition());
      EXPECT_LT(Distance(before, place), 0.6f) << "jumps at " << place.z;
      // A car that stands has no direction of travel, so only moving cars are checked. A product
      // above 0.9 means that the car faces within about 26 degrees of the way it moves, and so
      // does not drive sideways or backwards.
      if (before != place) {
        EXPECT_GT(glm::dot(Normalized(place - before), car->transform.Forward()), 0.9f);
      }
      last = place;
    }
    return last;
  };
  const auto wayOf = [&](bool joins) {
    return std::ranges::find(layBys.SlipRoads, joins, &game::SlipRoad::joins);
  };
  const auto wayIn = wayOf(true), wayOut = wayOf(false);
  ASSERT_TRUE(wayIn != layBys.SlipRoads.end() && wayOut != layBys.SlipRoads.end());
  PutPlayer(12, wayOut->overpass - 100);
  const auto leaves = Put({1.5f, 0, wayOut->overpass + 230}, Direction::Backward);
  EXPECT_GT(drive(leaves).x, 100);
  PutPlayer(12, wayIn->overpass - 600);
  const auto comes = Put({1.5f, 0, wayIn->overpass}, Direction::Backward);
  comes->JoinFrom(*wayIn, 100);
  const Vector3 end = drive(comes);
  EXPECT_LT(end.z, wayIn->overpass - 300);
  EXPECT_NEAR(end.x, 1.5f, 0.1f);
}

TEST_F(RoadTraffic, cars_change_lanes_for_road_works_and_return_behind_them) {
  auto level = Level("coast");
  level.NewTrafficSettings.Options.clear();
  level.LevelLength = 600;
  for (const float side : {-1.f, 1.f}) {
    // Equal limits leave no chance: -1 closes the left lane and 1 the right one. The second works
    // lie 49 m before the end of this 600 m level and must not be set up.
    level.TrafficSettings = {{.IsObstacle = true, .probability = {side, side}, .Start = 300},
                             {.IsObstacle = true, .probability = {side, side}, .Start = 551}};
    Open(level);
    ASSERT_EQ(spawner->closedLanes->All().size(), 1u)
        << "the other works are too close to the finish";
    const auto works = spawner->closedLanes->All().front().works;
    const char* cross = side < 0 ? "LaneSignal/Second" : "LaneSignal/First";
    const auto signal = std::ranges::find(works->object.Children(), cross, &SceneObject::name);
    ASSERT_TRUE(signal != works->object.Children().end())
        << "a signal over the lane must announce the works";
    EXPECT_NEAR((*signal)->transform.Position().z, 150, 0.1f);
    PutPlayer(1.5f, 150);
    // One car is in each lane, so one has to change lanes for the works while the other already
    // drives in the free one.
    const auto left = Put({-1.5f, 0, 160}), right = Put({1.5f, 0, 205});
    // An oncoming car, close to the middle of the road.
    const auto beyond = Put({-5, 0, 400}, Direction::Backward);
    using enum PaintSlot;
    const PaintSlot away = side < 0 ? RightIndicator : LeftIndicator,
                    toward = side < 0 ? LeftIndicator : RightIndicator;
    bool hasPassed = false, hasBlinked = false;
    for (int frame = 0; frame < 60 * 10; ++frame) {
      game.world.Frame(false);
      if (beyond->CarPosition().z > 250) ASSERT_GT(beyond->Speed(), 20) << "its lane is free";
      for (const auto& car : {left, right}) {
        ASSERT_FALSE(car->Get<Collider>()->WorldBounds().Touches(works->Blocked()));
        hasBlinked |= car->look->material.Strength(away) > 0;
        if (car->CarPosition().z < 290) ASSERT_EQ(car->look->material.Strength(toward), 0);
        // Looks at each car while it passes the works. The window is 4 m long and a car moves 0.42
        // m in a frame, so it cannot be missed. Both cars keep 2.1 m from the middle, on the side
        // away from the works.
        if (std::abs(car->CarPosition().z - 300) > 2) continue;
        hasPassed = true;
        EXPECT_NEAR(car->CarPosition().x, -2.1f * side, 0.01f);
      }
    }
    EXPECT_TRUE(hasPassed && hasBlinked);
    EXPECT_NEAR(left->CarPosition().x, -1.5f, 0.01f);
    EXPECT_NEAR(right->CarPosition().x, 1.5f, 0.01f);

    // The player can push the cones away, but not the barrier behind them.
    const auto cone = works->object.GetInChildren<NewCollisionObstacle>();
    const Vector3 stood = cone->transform.Position();
    // The bike covers the 9 m to the cone in 0.3 s. It must feel no blow, while the cone flies
    // more than 1 m. The second bike is aimed past the cones at the barrier and must be stopped
    // hard.
    const auto bike = Throw(stood + Vector3(0, 0.5f, -9), Forward * 30.f);
    Run(0.4);
    EXPECT_EQ(bike->impulse, 0);
    EXPECT_GT(cone->transform.Position().z, stood.z + 1);
    bike->object.Destroy();
    const auto unlucky = Throw({2.9f * side, 0.6f, 290}, Forward * 30.f);
    Run(0.6);
    EXPECT_GT(unlucky->impulse, 8000);

    // After a crash and a revive, the road works are gone. Cars then keep their lane.
    PutPlayer(2.9f * side, 260);
    game.services.Get<TrafficFactory>().ClearAfterRevive();
    EXPECT_TRUE(spawner->closedLanes->All().empty());
    // If the spawner still remembered the closed lane, this car would move over for works that are
    // no longer there.
    const auto next = Put({1.5f * side, 0, 270});
    while (next->CarPosition().z < 300) game.world.Frame(false);
    EXPECT_NEAR(next->CarPosition().x, 1.5f * side, 0.01f);
  }
}

// The oncoming car enters the works from the other end, so the stretch where it changes lanes must
// be mirrored. It starts at 450 m and must be back in its lane when it gets to 200 m.
TEST_F(RoadTraffic, oncoming_cars_also_change_lanes_for_road_works) {
  auto level = Level("coast");
  level.NewTrafficSettings.Options.clear();
  level.LevelLength = 600;
  level.TrafficType = TrafficType::Backward;
  level.TrafficSettings = {{.IsObstacle = true, .probability = {1, 1}, .Start = 300}};
  Open(level, 12);
  const auto works = spawner->closedLanes->All().at(0).works;
  const auto car = Put({1.5f, 0, 450}, Direction::Backward);
  while (car->CarPosition().z > 200) {
    game.world.Frame(false);
    ASSERT_FALSE(car->Get<Collider>()->WorldBounds().Touches(works->Blocked()));
  }
  EXPECT_NEAR(car->CarPosition().x, 1.5f, 0.01f);
}

/// A closed gate over the right lane.
struct ShutGate : RoadHazard {
  // The blocked box begins at the object's own place and reaches 4 m to the right, 1.5 m up and
  // half a metre to each side along the road. Placed at x 0, it covers the right lane and leaves
  // the left one open.
  std::optional<RoadHazards::Blocked> WhereBlocked() const override {
    const Vector3 foot = transform.Position();
    return RoadHazards::Blocked{{foot + Vector3(0, 0, -0.5f), foot + Vector3(4, 1.5f, 0.5f)}};
  }
};

TEST_F(RoadTraffic, cars_wait_at_a_closed_gate_near_and_far_from_the_player) {
  // The player is first far behind the cars, then near them. Both times, the cars must stop.
  for (const float player : {100.f, 245.f}) {
    OpenEmpty();
    PutPlayer(12, player);
    constexpr float Gate = 450;
    auto& gate = game.world.Create(
        "Gate", [](SceneObject& object) { object.Add<ShutGate>(); }, nullptr, Pose{{0, 0, Gate}});
    std::vector<Ref<CarEnemy>> cars;
    for (int i = 0; i < 7; ++i)  // the cars start at different distances from the gate
      cars.push_back(Put({1.5f, 0, 250 + 20.3f * float(i)}));
    // This driver is in the open lane but has a rule to change into the closed one. He must get
    // past the gate and not end up in the queue.
    const auto changes =
        spawner->CreateCar({-1.5f, 0, 300}, Direction::Forward, 25, 0, {{2, 1}}).Result();
    Run(15);
    for (const auto& car : cars) {
      EXPECT_LT(car->CarPosition().z + car->Length() / 2, Gate) << player;
      EXPECT_EQ(car->Speed(), 0);
    }
    EXPECT_GT(changes->CarPosition().z, Gate);
    EXPECT_FALSE(spawner->IsValidPosition({1.5f, 0, Gate - 20}))
        << "a car placed here could not stop";
    // The hazard goes with its object, so the drivers must notice by themselves that the way is
    // free.
    gate.Destroy();
    Run(12);
    for (const auto& car : cars) EXPECT_GT(car->CarPosition().z, Gate) << "the gate is open again";
  }
}

TEST_F(RoadTraffic, parked_cars_are_back_after_a_restart) {
  const auto level = Level("coast");
  Open(level);
  auto& boxes = *game.world.Find<CarEnemyTriggers>();
  // Taking the places uses them up, so the second call finds none. Begin has to put them back.
  // Otherwise the parked cars would be missing in each race after the first.
  const size_t cars = boxes.TakeFirstPlaces(0, 6000).size();
  ASSERT_GT(cars, 0u);
  ASSERT_TRUE(boxes.TakeFirstPlaces(0, 6000).empty());
  spawner->Begin(level);
  EXPECT_EQ(boxes.TakeFirstPlaces(0, 6000).size(), cars);
}

TEST_F(RoadTraffic, road_works_are_set_up_on_level_ground) {
  constexpr int WantedPlace = 640;  // the level wants the road works here, where the road climbs, m
  auto level = Level("coast");
  // The two works ask for places 60 m apart on a climb, and for different lanes. Moved to the
  // nearest level ground, they would meet there, so only one may remain.
  level.TrafficSettings = {
      {.IsObstacle = true, .Start = WantedPlace},
      {.IsObstacle = true, .probability = {-1, -1}, .Start = WantedPlace + 60}};
  Open(level);
  ASSERT_EQ(spawner->closedLanes->All().size(), 1u)
      << "works that moved to the same place would close both lanes";
  const Vector3 place = spawner->closedLanes->All().front().works->transform.Position();
  EXPECT_GT(place.z, WantedPlace);
  for (const float way : {-40.f, 40.f})
    EXPECT_NEAR(road->PointOnDistance(place.z + way).y, place.y, 0.2f);
}

TEST_F(RoadTraffic, after_a_crash_new_cars_come_at_a_fair_distance) {
  for (const int number : {15, 24}) {
    Open(Level(number));
    for (int frame = 0; frame < 60 * 8; ++frame) Ride(80);
    // Run does not ask the streams, so the cars that exist drive away and their distance to the
    // player grows. The streams must not carry on from those far places after the revive.
    Run(40);  // time passes, but no cars appear, because the player does not move
    const auto wreck = Put({1.5f, 0, player->transform.Position().z + 30});
    wreck->KillTrafficCar(engine::Zero, wreck->body->WorldCenterOfMass());
    game.services.Get<TrafficFactory>().ClearAfterRevive();
    const float place = player->transform.Position().z;
    EXPECT_FALSE(wreck->IsActive()) << "the player would ride through it";
    for (const auto& car : spawner->ActiveUnits()) EXPECT_GE(car->CarPosition().z, place + 5);
    // Asks for cars once, without a frame in between. The distances below are those at which the
    // new cars appear.
    AskStreams();
    for (const auto& stream : game.services.Get<TrafficFactory>().Traffic()) {
      ASSERT_TRUE(stream->LastSpawnedCar());
      const float ahead = stream->LastSpawnedCar()->transform.Position().z - place;
      EXPECT_GT(ahead, 100) << "the player has only just got up";
      EXPECT_LT(ahead, 215) << "the road would be empty for too long";
    }
  }
}

TEST_F(RoadTraffic, does_not_pile_up_while_the_player_waits_at_the_start) {
  struct Start {
    const char* own;
    int distance;
    LineCount lines;  // lanes that the player can use; a wall separates them from the others
  };
  for (const auto& [own, start, lines] :
       {Start{"coast", 6800, LineCount::Three}, Start{"coast", 0, LineCount::Two},
        Start{"coast_two_ways", 3400, LineCount::Two},
        Start{"pier_night_with_lighthouses", 0, LineCount::FourAndTrafficLeft}}) {
    auto level = Level(own);
    level.StartDistance = start;
    level.LineCount = lines;
    Open(level);
    // Ride(0) still asks the streams for cars during these five minutes. The limit fails if cars
    // gather around a player who does not move.
    for (int frame = 0; frame < 60 * 300; ++frame) {
      Ride(0);
      ASSERT_LE(spawner->ActiveUnits().size(), 25u);
    }
    int withoutCars = 0;
    for (int frame = 0; frame < 60 * 10; ++frame) {
      Ride(70);
      const float z = player->transform.Position().z;
      const bool isAhead = std::ranges::any_of(spawner->ActiveUnits(), [&](const auto& car) {
        return car->CarPosition().z > z && car->CarPosition().z < z + 400;
      });
      // Counts frames without a car in the next 400 m. Of the 600 frames of this ride, fewer than
      // 60, or one second, may be like that.
      withoutCars += !isAhead;
    }
    EXPECT_LT(withoutCars, 60) << own << " from " << start;
  }
}

TEST_F(RoadTraffic, cars_behind_the_wall_of_light_never_touch_others) {
  for (const auto [own, least] :
       // Roads with two, three and four lanes.
       {std::pair("coast", 5), {"coast_three_lanes", 4}, {"city_wide", 0}}) {
    const auto level = Level(own);
    Open(level);
    const float wall = game::LeftSteerBorder(level.LineCount) - 1.65f;
    size_t most = 0;
    for (int frame = 0; frame < 60 * 15; ++frame) {
      Ride(70);
      Shot shot;
      // These cars have no objects in the world. Their places follow from the time and the view of
      // the shot, so the time has to advance together with the frames.
      shot.time = 100 + frame / 60.0;
      shot.view.eye.position = player->transform.Position();
      spawner->passingCars->Gather(shot);
      // The parts of one car share a material, so its address serves as the car's identity.
      std::map<const Material*, Vector3> cars;
      for (const DrawnMesh& part : shot.meshes) {
        const Vector3 place(part.pose[3]);
        if (part.shade == Shade::Cast) {
          // Cars less than 1 m apart across the road are in the same lane. There they must keep
          // more than 8 m between their middles, and more than 2.5 m to the middle of a real car.
          for (const auto& [paint, other] : cars)
            if (std::abs(other.x - place.x) < 1) {
              ASSERT_GT(std::abs(other.z - place.z), 8) << own;
            }
          cars[part.material] = place;
        }
        ASSERT_LT(place.x, wall) << own;
        for (const auto& car : spawner->ActiveUnits())
          if (std::abs(car->CarPosition().x - place.x) < 1) {
            ASSERT_GT(std::abs(car->CarPosition().z - place.z), 2.5f) << own;
          }
      }
      most = std::max(most, cars.size());
    }
    EXPECT_GE(most, size_t(least)) << own;
    // On the widest road the far lanes carry real traffic, so no such cars may be drawn at all.
    if (least == 0) EXPECT_EQ(most, 0u);
  }
}

TEST_F(RoadTraffic, cars_behind_the_wall_of_light_never_change_or_vanish_in_view) {
  struct Seen {
    Vector3 place, size;
    float share;
  };
  Open(Level("coast"));
  std::map<const Material*, Seen> last;
  for (int frame = 0; frame < 60 * 20; ++frame) {
    // For the last five seconds the player rolls slowly and the camera looks back. What counts as
    // in view changes with it: the 200 m behind the player instead of the 200 m ahead.
    const bool isOver = frame > 60 * 15;
    Ride(isOver ? 10 : 70);
    Shot shot;
    shot.time = 100 + frame / 60.0;
    shot.view.eye.position = player->transform.Position();
    if (isOver) shot.view.eye.rotation = FromEuler(0, 180, 0);  // the winner's camera
    spawner->passingCars->Gather(shot);
    std::map<const Material*, Seen> now;
    for (const DrawnMesh& part : shot.meshes)
      if (part.shade == Shade::Cast) {
        const Bounds bounds = part.mesh->GetBounds().Moved(part.pose);
        now[part.material] = {Vector3(part.pose[3]), bounds.Size(), part.share};
      }
    for (const auto& [car, before] : last) {
      const float ahead = before.place.z - shot.view.eye.position.z;
      if (isOver ? ahead > 0 || ahead < -200 : ahead < 0 || ahead > 200) continue;
      // A car that is drawn with less than a fifth of its share is almost faded out and may
      // disappear. A clearer one must still be there in the next frame, close to its place and of
      // the same size.
      if (before.share < 0.2f) continue;
      ASSERT_TRUE(now.contains(car)) << ahead;
      ASSERT_LT(Distance(now[car].place, before.place), 2) << ahead;
      ASSERT_LT(Distance(now[car].size, before.size), 0.1f) << ahead;
    }
    last = std::move(now);
  }
}

TEST_F(RoadTraffic, cars_behind_the_wall_of_light_are_there_when_a_fallen_player_returns) {
  Open(Level("coast"));
  const auto distanceToFirst = [&](float time) {
    Shot shot;
    shot.time = time;
    shot.view.eye.position = player->transform.Position();
    spawner->passingCars->Gather(shot);
    float first = INFINITY;
    for (const DrawnMesh& part : shot.meshes)
      first = std::min(first, part.pose[3].z - shot.view.eye.position.z);
    return first;
  };
  float now = 100;
  // The cars are gathered in each frame, as in a real ride, so that they have followed the player
  // forwards before he is put back by 75 m.
  for (; now < 105; now += engine::Time::RealDelta()) {
    Ride(70);
    distanceToFirst(now);
  }
  PutPlayer(1.5f, player->transform.Position().z - 75);
  // The stretch that the player returns to was already behind him. There must be cars on it again
  // at once, at the same moment in time.
  EXPECT_LT(distanceToFirst(now), 25);
}

TEST_F(RoadTraffic, a_distant_car_fills_its_lane_and_never_shrinks_as_the_player_comes_near) {
  OpenEmpty();
  const auto car = Put({1.5f, 0, 300});
  struct Seen {
    float low, high;  // x of the left and the right side of the drawn car, m
  };
  // Moves the car and the camera directly and runs no frame, so each look depends only on these
  // two places.
  const auto look = [&](float x, float way) {
    Shot shot;
    car->transform.SetPosition({x, 0, 300});
    shot.view.eye.position = {1.5f, 2, 300 - way};
    car->look->Gather(shot);
    const DrawnMesh& body = shot.meshes.front();
    const Bounds bounds = body.mesh->GetBounds().Moved(body.pose);
    return Seen{bounds.min.x, bounds.max.x};
  };
  const auto width = [&](float way) {
    const Seen seen = look(1.5f, way);
    return seen.high - seen.low;
  };
  EXPECT_NEAR(width(30), car->look->BodyBounds().Size().x, 0.01f)
      << "a near car has its real width";
  // Width divided by distance is the size on the screen. It has to grow with each metre that the
  // player comes nearer, even where the drawn car goes from its widened shape back to its real
  // one.
  for (float way = 400; way > 10; way -= 1)
    ASSERT_GT(width(way - 1) / (way - 1), width(way) / way) << way << " m ahead";
  const Seen far = look(1.5f, 200);
  EXPECT_GT(far.high - far.low, 3);
  EXPECT_GT(far.low, 0);
  EXPECT_LT(far.high, game::LaneWidth);
  // Moves the car across the road in steps of 5 cm. The drawn side may move up to 20 cm in a step,
  // so the car can slide from lane to lane but not switch suddenly.
  for (float x = 2; x > -2; x -= 0.05f)
    ASSERT_NEAR(look(x, 200).low, look(x - 0.05f, 200).low, 0.2f) << "the car jumps at " << x;
}

TEST_F(RoadTraffic, lights_show_distant_traffic_where_no_cars_exist_yet) {
  auto level = Level("city");
  level.TrafficType = TrafficType::TwoSide;
  level.StartDistance = 300;
  Open(level);
  const auto lights = [&](double time) {
    Shot shot;
    shot.time = time;
    shot.view.eye.position = {0, 2, 300};
    spawner->distantLights->Gather(shot);
    return shot.specks;
  };
  const auto now = lights(1000), later = lights(1001);
  EXPECT_GT(now.size(), 8u);
  for (const Speck& light : now) {
    EXPECT_GT(light.place.z, 650) << "here real cars drive";
    // The green part tells white headlamps from red tail lamps. Headlamps must be on the left,
    // where cars come towards the player.
    const bool isOncoming = light.color.g > 0.5f;
    EXPECT_EQ(isOncoming, light.place.x < 0);
    if (light.place.z < 700 || light.place.z > 1200) continue;
    // A second lies between the two looks, so the lamp must have moved 25 m in the direction of
    // its lane. Lamps near the ends of the lit stretch are skipped, because they may have left it
    // by then.
    const Vector3 moved = light.place + Forward * (isOncoming ? -25.f : 25.f);
    EXPECT_TRUE(std::ranges::any_of(later, [&](const Speck& other) {
      return std::abs(other.place.z - moved.z) < 0.1f && other.place.x == moved.x;
    }));
  }
}

TEST_F(RoadTraffic, cars_have_labels_if_the_settings_ask_for_them) {
  game.services.Get<game::StaticDataService>().Tables().gameConfig->TrafficInfo =
      game::OptionActivityStatus::Both;
  OpenEmpty();
  const auto label = [&](int seed) {
    const auto car =
        spawner->CreateCar({1.5f, 0, 200}, Direction::Forward, 25, seed, {{10, 1}}).Result();
    Run(2);
    const auto isLabel = [](SceneObject* child) { return child->name == "CarInfo"; };
    // A car from the pool already has a label from its last use. That label must be written anew,
    // with the next number, and no second one may be added.
    EXPECT_EQ(std::ranges::count_if(car->object.Children(), isLabel), 1);
    const std::string text = car->object.GetInChildren<WorldText>()->text;
    car->Leave();
    Run(1);
    return text;
  };
  EXPECT_EQ(label(40), "1  seed 40  200m");
  EXPECT_EQ(label(40), "2  seed 40  200m") << "out of the pool";
}

TEST_F(RoadTraffic, riders_can_ask_where_the_cars_are) {
  OpenEmpty();
  Put({1.5f, 0, 200});
  Run(0.5);
  const auto& cars = game.services.Get<RoadTrafficService>().cars;
  ASSERT_EQ(cars.size(), 1u);
  // The car has driven 25 × 0.5 = 12.5 m since it was put at 200 m.
  EXPECT_NEAR(cars[0].position.z, 212, 1);
  EXPECT_NEAR(cars[0].position.z - cars[0].rear, spawner->ActiveUnits()[0]->Length() / 2, 0.1f);
  race->traffic->Destroy();
  Run(0.1);
  EXPECT_TRUE(game.services.Get<RoadTrafficService>().cars.empty());
  EXPECT_FALSE(game.world.Find<CarEnemy>()) << "the cars must go with the traffic";

  // After RESTART, the new traffic exists before the old traffic is removed. This must cause no
  // trouble.
  const auto begin = [&] {
    factory->CreateEnemySpawner(game.world.FindByName("MainScripts")).Result();
    auto level = Level("pier");
    level.RightLineSpeed = 40;
    race->traffic->Get<CarEnemySpawner>()->Begin(level);
  };
  begin();
  // No frame runs between removing the old traffic and beginning the new one. When the old traffic
  // goes, it must not clear the speed that the new one has set.
  race->traffic->Destroy();
  begin();
  Run(0.1);
  EXPECT_EQ(game.services.Get<RoadTrafficService>().speed, 40);
}

TEST_F(RoadTraffic, a_level_can_set_the_speed_of_the_far_half) {
  auto level = Level("city_fast");
  level.LeftLineSpeed = 41;
  Open(level, 12);
  game.services.Get<TrafficFactory>().Toggle({.speed = 0.5f});
  // The toggle scales the level's speed, not the current one. An empty toggle therefore restores
  // it exactly.
  EXPECT_EQ(game.services.Get<RoadTrafficService>().speed, level.RightLineSpeed / 2);
  game.services.Get<TrafficFactory>().Toggle({});
  EXPECT_EQ(game.services.Get<RoadTrafficService>().speed, level.RightLineSpeed);
  float near = 0, far = 0;  // highest speed of a car in the right lanes and in the left lanes, m/s
  for (int frame = 0; frame < 60 * 10; ++frame) {
    Ride(60);
    for (const auto& car : spawner->ActiveUnits())
      (car->CarPosition().x < -LaneWidth ? far : near) =
          std::max(car->CarPosition().x < -LaneWidth ? far : near, car->Speed());
  }
  EXPECT_NEAR(near, level.NewTrafficSettings.ForwardTrafficSpeed, 0.1f);
  EXPECT_NEAR(far, 41, 0.1f);
}

TEST_F(RoadTraffic, a_tester_can_make_all_cars_oncoming) {
  auto& streams = game.services.Get<TrafficFactory>();
  const auto isOncoming = [&](TrafficMode mode) {
    // The mode has to be set before Open, which creates the streams.
    streams.DebugTrafficMode = mode;
    Open(Level("coast_two_ways"));  // on this road, there are cars in both directions
    std::set<Direction> seen;
    for (int frame = 0; frame < 60 * 12; ++frame) {
      Ride(60);
      for (const auto& car : spawner->ActiveUnits())
        if (std::abs(car->CarPosition().x) < LaneWidth && !car->route.HasJoined())
          seen.insert(car->MoveDirection());
    }
    return seen;
  };
  using enum Direction;
  EXPECT_EQ(isOncoming(TrafficMode::Normal), (std::set{Forward, Backward}));
  EXPECT_EQ(isOncoming(TrafficMode::Highway), std::set{Forward});
  EXPECT_EQ(isOncoming(TrafficMode::WrongWay), std::set{Backward});
  EXPECT_TRUE(game.services.Get<RoadTrafficService>().isWrongWay);
}

TEST_F(RoadTraffic, cars_move_aside_for_a_driver_who_comes_against_them) {
  auto level = Level("city");
  for (SpawnOptions& car : level.NewTrafficSettings.Options) car.SwitchLineRules.clear();
  // The driver is placed at 900 m and wakes when the player is 420 m away, at 480 m. So he must
  // have appeared by 500 m. From there on, the level's own traffic keeps to the right side, and he
  // has the left lane.
  level.LevelActivities = {
      {.Type = LevelActivityTypeId::Kamikaze, .Position = {-2, 0, 900}, .ActivationDistance = 420}};
  level.TrafficSettings = {{.probability = {0, 1}, .Start = 500}};
  Open(level);
  Ref<CarEnemy> ghost;  // the car that drives against the traffic
  float nearest = 10;   // smallest distance to the side between `ghost` and a car that it passes, m
  while (player->transform.Position().z < 900) {
    Ride(60);
    // Finds the driver by his direction and by his place near x -2, since nothing else on this
    // side comes towards the player.
    for (const auto& car : spawner->ActiveUnits())
      if (car->MoveDirection() == Direction::Backward && std::abs(car->CarPosition().x + 2) < 1)
        ghost = car;
    if (!ghost) {
      EXPECT_LT(player->transform.Position().z, 500) << "the oncoming driver has not appeared";
      continue;
    }
    for (const auto& car : spawner->ActiveUnits())
      if (car != ghost && std::abs(car->CarPosition().z - ghost->CarPosition().z) < 4)
        nearest = std::min(nearest, std::abs(car->CarPosition().x - ghost->CarPosition().x));
  }
  EXPECT_GT(nearest, 2.4f);
}

TEST_F(RoadTraffic, wrecks_stay_between_the_guard_rails) {
  const struct {
    const char* level;
    float left, right;  // places of the guard rails across the road, m
  } roads[] = {{"city", -13.9f, 5.9f}, {"pier", -12.8f, 4.8f}};
  for (const auto& where : roads) {
    OpenEmpty(where.level);
    for (const float side : {-1.f, 1.f}) {
      const auto car = Put({side > 0 ? 1.5f : -9.5f, 0, 200});
      // The push goes mainly sideways and a little upwards, from a lane next to the rail. The car
      // must neither break through the rail nor be lifted over it.
      car->KillTrafficCar(Vector3(side * 16'000, 3000, 0), car->body->WorldCenterOfMass());
      Run(4);
      const Bounds bounds = car->Get<Collider>()->WorldBounds();
      EXPECT_GT(bounds.min.x, where.left - 0.2f) << "level " << where.level;
      EXPECT_LT(bounds.max.x, where.right + 0.2f) << "level " << where.level;
    }
  }
}

}  // namespace
