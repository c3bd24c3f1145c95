// Tests tricks, such as overtakes and jumps. Each pays, and tricks in quick succession pay more.
#include "bike/moto_jump.h"
#include "bike/steer_target_setter.h"
#include "data/balance_static_data.h"
#include "money/game_reward_counter.h"
#include "race_fixture.h"
#include "riders/rig_transforms.h"
#include "traffic/car_catalogue.h"

namespace {

using namespace engine;
using game::Direction;

class Tricks : public ride::Race {
 protected:
  Tricks() {
    Put();
    counter = moto->Get<game::GameRewardCounter>();
  }
  int Money() { return game.services.Get<game::IRaceRewardService>().Money(); }
  const game::balance::RewardsData& Pay() {
    return game.services.Get<game::StaticDataService>().Balance().Rewards;
  }
  /// Rides past some cars in one direction. They are `gap` metres away from each other.
  void RidePast(int cars, float x, float gap, Direction direction) {
    for (int i = 0; i < cars; ++i) PutCar(x, 150 + gap * static_cast<float>(i), direction);
    Pass((150 + gap * static_cast<float>(cars)) / (Speed() - 25) + 1);
  }

  Ref<game::GameRewardCounter> counter;
};

TEST_F(Tricks, overtakes_in_a_row_pay_more_and_more_up_to_the_tenth) {
  RideUpTo(100);
  RidePast(11, -2, 80, Direction::Forward);
  EXPECT_EQ(counter->Overtakes(), 11);
  const auto [reward, more] = Pay().Overtake;
  // The second pays `more` on top, the tenth 9 times `more`: 0 + 1 + … + 9 = 45. The eleventh
  // starts a new streak and pays nothing on top.
  EXPECT_EQ(Money(), 11 * reward + 45 * more);
}

TEST_F(Tricks, overtakes_far_apart_pay_the_first_price_each) {
  RideUpTo(60);
  bike->SetMaxSpeed(60);
  RidePast(2, -2, 250, Direction::Forward);
  EXPECT_EQ(Money(), 2 * Pay().Overtake.Reward);
}

TEST_F(Tricks, the_sum_that_players_see_begins_anew_with_each_streak) {
  std::vector<int> sums;
  for (auto* added : {&counter->OvertakeRewardAdded, &counter->NearMissRewardAdded,
                      &counter->TouchDownRewardAdded})
    added->Add(this, [&](int sum, int, float) { sums.push_back(sum); });
  for (int streak = 0; streak < 2; ++streak) {
    counter->overtakeChain->registrar->Overtake({});
    counter->nearMissChain->registrar->NearMissed();
    counter->touchDownChain->registrar->TouchDown();
    Pass(7);
  }
  const int overtake = Pay().Overtake.Reward, nearMiss = Pay().NearMiss.Reward,
            touchDown = Pay().TouchDown.Reward;
  EXPECT_EQ(sums, (std::vector{overtake, nearMiss, touchDown, overtake, nearMiss, touchDown}));
}

TEST_F(Tricks, an_overtake_is_reported_with_its_car) {
  RideUpTo(60);
  std::vector<Ref<SceneObject>> overtaken;
  race.Overtaken.Add(this, [&](auto who, auto car) {
    EXPECT_EQ(who, moto);
    overtaken.push_back(car);
  });
  const auto near = PutCar(-2, 60, Direction::Forward), far = PutCar(-2, 140, Direction::Forward);
  for (int i = 0; i < 300 && overtaken.empty(); ++i) Pass(1 / 60.);
  bike->body->SetPosition({-2, bike->body->Position().y, near->CarPosition().z - 20});
  Pass(6);
  EXPECT_EQ(overtaken, (std::vector<Ref<SceneObject>>{near->object, far->object}))
      << "a car counts only the first time";
}

TEST_F(Tricks, an_overtake_pushes_the_bike_except_above_its_top_speed) {
  // For each case: the top speed of the bike, and the speed that the overtake adds, m/s.
  const std::pair<float, float> cases[] = {{75, 2.5f}, {60, 0}};
  for (const auto& [limit, push] : cases) {
    bike->SetMaxSpeed(75);
    RideUpTo(75);
    bike->SetMaxSpeed(limit);
    PutCar(-2, 100, Direction::Forward);
    const int passed = counter->Overtakes();
    float before = 0;
    for (int i = 0; i < 300 && counter->Overtakes() == passed; ++i) {
      before = Speed();
      Pass(1 / 60.);
    }
    Pass(0.2);
    EXPECT_NEAR(Speed() - before, push, 0.7f) << "with a limit of " << limit;
  }
}

TEST_F(Tricks, only_a_close_oncoming_car_counts_as_a_near_miss) {
  RideUpTo(90);
  PutCar(0, 300, Direction::Backward);
  PutCar(-1, 330, Direction::Backward);
  Pass(4);
  EXPECT_EQ(counter->NearMisses(), 1);
  EXPECT_EQ(counter->Overtakes(), 0);
  EXPECT_EQ(Money(), Pay().NearMiss.Reward);

  PutCar(0, 100, Direction::Forward);
  Pass(3);
  EXPECT_EQ(counter->NearMisses(), 1) << "an overtaken car is no near miss";
  EXPECT_EQ(counter->Overtakes(), 1);

  // A car that the bike passes slowly does not count as a near miss.
  const auto slow = PutCar(0, 40, Direction::Backward, 5);
  const auto look = moto->GetInChildren<game::MotoBikerSitPosition>()->Points.Head;
  float left = 0;  // x of the point at which the rider looks, m
  while (slow->CarPosition().z > bike->body->Position().z - 10) {
    bike->body->velocity = Forward * 8.f;
    Pass(1 / 60.);
    left = std::min(left, look->transform.LocalPosition().x);
  }
  EXPECT_LT(left, -9) << "the rider looks at the car";
  EXPECT_EQ(counter->NearMisses(), 1);
}

TEST_F(Tricks, a_landing_counts_on_the_roof_of_a_van_but_not_of_a_lorry) {
  RideUpTo(40);
  // The first PutCar() also creates the traffic, which this test needs.
  PutCar(-9, 400, Direction::Forward);
  spawner->Begin(test::OwnLevel("city"));
  const game::CarCatalogue cars(
      game.services.Get<game::StaticDataService>().ForTrafficAsset("mixed"));
  using enum game::TrafficTypeId;
  for (const auto& [type, counts] : {std::pair(Ichor, true), {Minotaurus, false}}) {
    int seed = 0;
    while (cars.Pick(seed) != type) ++seed;
    const float ahead = bike->body->Position().z + 20;
    const auto car = spawner->CreateCar({2, 0, ahead}, Direction::Forward, 40, seed).Result();
    const float roof = car->look->BodyBounds().max.y;
    const int before = counter->TouchDowns();
    bike->body->SetPosition(car->CarPosition() + Vector3(0, roof + 1, -1));
    bike->body->velocity = {0, -3, 40};
    Pass(1);
    EXPECT_EQ(counter->TouchDowns() - before, counts ? 1 : 0) << "a roof at " << roof << " m";
    Pass(4);
  }
}

TEST_F(Tricks, ramp_trucks_and_cars_hit_with_nitro_throw_a_bike_far) {
  using enum game::TrafficTypeId;
  constexpr int LevelWithNitroRamps = 48;
  struct Case {
    game::TrafficTypeId car;
    float speed;  // speed of the bike, m/s
    float least;  // shortest allowed jump, m
  };
  for (const auto& [type, speed, least] :
       {Case{Mimas, 70, 100}, {Mimas, 125, 270}, {Luna, 70, 90}, {Luna, 125, 170}}) {
    SCOPED_TRACE(testing::Message() << engine::NameOf(type) << " at " << speed);
    Put();
    const float lane = type == Luna ? -2 : 2;
    moto->Get<game::SteerTargetSetter>()->Set(lane);
    // The first PutCar() also creates the traffic, which this test needs.
    PutCar(-30, 400, Direction::Forward);
    auto level = test::OwnLevel("city");
    level.SpecialTraffic = "ramps";
    spawner->Begin(level);
    race.level = LevelWithNitroRamps;
    const game::CarCatalogue cars(
        game.services.Get<game::StaticDataService>().ForTrafficAsset(level.SpecialTraffic));
    int seed = 0;
    while (cars.Pick(seed) != type) ++seed;
    bike->body->SetPosition({lane, 0.05f, 0});
    bike->nitro->CanUseNitro = true;
    bike->nitro->Enable();
    input.Press(Vector2{720, 600});
    spawner->CreateCar({lane, 0, 90}, Direction::Forward, 22, seed).Result();
    float from = 0, to = 0;
    for (int frame = 0; frame < 60 * 6 && to == 0; ++frame) {
      constexpr float JumpStartHeight = 0.8f;  // a jump begins above this height, m
      constexpr float JumpEndHeight = 0.3f;    // a jump ends below this height, m
      if (type == Luna && frame % 30 == 0) {
        bike->nitro->FillMax();
        bike->nitro->Begin();
      }
      if (from == 0) bike->body->velocity.z = speed;
      Pass(1 / 60.);
      const Vector3 place = bike->body->Position();
      if (from == 0 && place.y > JumpStartHeight) from = place.z;
      if (from > 0 && place.y < JumpEndHeight) to = place.z;
    }
    EXPECT_GT(to - from, least);
    moto->Destroy();
  }
}

TEST_F(Tricks, a_bike_bounces_off_a_roof) {
  random::Seed(3);  // always the same bounce, because some bounces are too low to measure
  RideUpTo(40);
  const auto car = PutCar(2, 20, Direction::Forward, 40);
  bike->body->SetPosition(car->CarPosition() + Vector3(0, 3.5f, -2));
  bike->body->velocity = {0, -3, 40};
  float highest = 0;
  bool hasTouched = false;
  for (int i = 0; i < 180; ++i) {
    Pass(1 / 60.);
    hasTouched = hasTouched || counter->TouchDowns() > 0;
    if (hasTouched) highest = std::max(highest, bike->body->velocity.y);
  }
  EXPECT_EQ(counter->TouchDowns(), 1);
  EXPECT_GT(highest, 2);
  EXPECT_EQ(Money(), Pay().TouchDown.Reward);
}

}  // namespace
