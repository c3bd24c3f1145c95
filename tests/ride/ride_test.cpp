// Tests how a bike rides. The numbers in these tests describe how riding should feel.
#include <fmt/format.h>
#include "bike/double_tap.h"
#include "bike/moto_death.h"
#include "bike/moto_wheelie.h"
#include "bike/steer_target_setter.h"
#include "data/level_static_data.h"
#include "race_fixture.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_mind.h"

namespace {

using namespace engine;

// Each test starts with a well upgraded bike at x 2 with a top speed of 105 m/s. It has no rider
// unless the test calls Seat().
class Riding : public ride::Race {
 protected:
  Riding() { Put(); }
};

TEST_F(Riding, full_throttle_gives_30_m_s_after_1_5_s_and_105_at_last) {
  input.Press(Vector2{720, 600});
  const struct {
    double at;
    float speed;
  } marks[] = {{1.5, 30}, {2.6, 60}, {4.6, 90}, {5.7, 100}, {11, 105}, {20, 105}};
  double now = 0;
  for (const auto& mark : marks) {
    // The marks are times since the start, so only the difference is ridden, for example 2.6 - 1.5
    // = 1.1 s. They must be in ascending order.
    Pass(mark.at - now);
    now = mark.at;
    EXPECT_NEAR(Speed(), mark.speed, 4) << "after " << mark.at << " s";
    EXPECT_TRUE(bike->wheelGrounded);
  }
  EXPECT_NEAR(X(), 2, 0.3f);
}

TEST_F(Riding, a_bike_without_throttle_slows_down_to_a_little_above_the_traffic) {
  RideUpTo(90);
  input.Release();
  Pass(3.5);
  EXPECT_NEAR(Speed(), 35, 4);
  // A second look 5 s later shows that the bike settles at this speed and does not keep slowing
  // down.
  Pass(5);
  EXPECT_NEAR(Speed(), 34, 3);
}

TEST_F(Riding, a_bike_without_throttle_brakes_for_a_car_ahead_in_its_own_direction) {
  struct Case {
    game::TrafficType traffic;
    float x, carX, ahead;
    bool brakes;
  };
  constexpr auto OneWay = game::TrafficType::Forward, TwoWay = game::TrafficType::TwoSide;
  // The fifth and the last case differ only in the kind of traffic. In the left lane of a two-way
  // road the bike does not brake, although the car put there drives forward.
  const Case cases[] = {
      {OneWay, 2, 2, 60, true},   {OneWay, 2, 2, 120, true},   {OneWay, -2, -2, 60, true},
      {OneWay, -2, -2, 80, true}, {OneWay, -2, -2, 120, true}, {OneWay, 2, -2, 80, false},
      {OneWay, -2, 2, 80, false}, {TwoWay, 2, 2, 80, true},    {TwoWay, -2, -2, 120, false}};
  auto level = test::OwnLevel("desert_sunset_with_balloons");
  for (const auto& [traffic, x, carX, ahead, brakes] : cases) {
    SCOPED_TRACE(
        fmt::format("{}, at {}, a car at {}, {} m ahead", NameOf(traffic), x, carX, ahead));
    // Creates the spawner in the first round, which Begin() needs. The car is so far away that it
    // does not matter, and it is removed before the measurement.
    PutCar(carX, 1000, game::Direction::Forward);
    level.TrafficType = traffic;
    spawner->Begin(level);
    moto->Get<game::SteerTargetSetter>()->Set(x);
    Pass(1);
    RideUpTo(60);
    input.Release();
    // Clears the road, so that only the car of this case can make the bike brake.
    spawner->RemoveNearPlayer(5000);
    const auto car = PutCar(carX, ahead, game::Direction::Forward);
    int frames = 0;
    float room = ahead;  // smallest distance between bike and car, m
    for (int frame = 0; frame < 480; ++frame) {
      // Measures from the rear of the car to the bike's centre and takes off 1 m for the front
      // half of the bike.
      Pass(1 / 60.);
      frames += bike->brake > 0;
      room = std::min(room, car->CarBoundMinZ() - bike->body->Position().z - 1);
    }
    // Up to 10 frames of braking are tolerated, so a short touch of the brakes does not count as
    // braking for the car.
    EXPECT_EQ(frames > 10, brakes) << frames;
    if (brakes) EXPECT_GT(room, 1);
    spawner->RemoveNearPlayer(5000);
  }
}

TEST_F(Riding, the_fastest_bike_also_stops_in_time_behind_a_car) {
  // Keeps the model's own top speed. Put() would limit it to 105 by default, and RideUpTo(108)
  // could not get there.
  PutAsItIs(game::MotoTypeId::SiFiMoto);
  for (const float ahead : {110.f, 120.f, 130.f}) {
    RideUpTo(108);
    const auto car = PutCar(2, ahead, game::Direction::Forward);
    input.Release();
    float room = ahead;  // smallest distance between bike and car, m
    for (int frame = 0; frame < 480; ++frame) {
      Pass(1 / 60.);
      room = std::min(room, car->CarBoundMinZ() - bike->body->Position().z - 1);
    }
    EXPECT_GT(room, 1) << ahead;
    spawner->RemoveNearPlayer(5000);
  }
}

TEST_F(Riding, lifting_the_thumb_briefly_for_nitro_does_not_brake) {
  for (const bool isTap : {true, false}) {
    RideUpTo(100);
    PutCar(2, 35, game::Direction::Forward);
    input.Release();
    int braked = 0;
    // 8 frames are about 0.13 s and 20 frames are 0.33 s. The car is near and much slower, so the
    // longer lift must brake, while the short one must pass without it.
    for (int frame = 0; frame < (isTap ? 8 : 20); ++frame) {
      Pass(1 / 60.);
      braked += bike->brake > 0;
    }
    EXPECT_EQ(braked > 0, !isTap) << braked;
    spawner->RemoveNearPlayer(5000);
  }
}

TEST_F(Riding, nitro_at_top_speed_gives_about_123_m_s) {
  RideUpTo(104.5f);
  auto nitro = bike->nitro;
  nitro->Enable();
  nitro->FillMax();
  nitro->Begin();
  float top = 0;
  // Watches for 2.5 s, in which a full tank must burn out. The peak is recorded because the speed
  // may fall again before the end.
  for (int i = 0; i < 150; ++i) {
    Pass(1 / 60.);
    top = std::max(top, Speed());
  }
  EXPECT_NEAR(top, 123, 4);
  EXPECT_FALSE(nitro->IsActive());
}

TEST_F(Riding, nitro_ends_when_the_finger_is_lifted) {
  RideUpTo(60);
  bike->nitro->Enable();
  bike->nitro->FillMax();
  bike->nitro->Begin();
  Pass(0.3);
  EXPECT_TRUE(bike->nitro->IsActive());
  input.Release();
  Pass(0.1);
  EXPECT_FALSE(bike->nitro->IsActive());
}

TEST_F(Riding, nitro_raises_the_bike_to_its_own_angle_at_every_speed) {
  const float angle = moto->Get<game::MotoWheelie>()->wheelieAngle;
  for (const float speed : {20.f, 100.f}) {
    RideUpTo(speed);
    bike->nitro->Enable();
    bike->nitro->FillMax();
    bike->nitro->Begin();
    Pass(1.2);
    // The wheelie turns a child of the bike, so its local rotation is measured. The height of the
    // turned forward vector is the sine of the angle.
    const Vector3 ahead = moto->Find("RotationPoint")->transform.LocalRotation() * Forward;
    EXPECT_NEAR(std::asin(ahead.y) * RadiansToDegrees, angle, 2) << speed << " m/s";
    bike->nitro->Stop();
    // Gives the bike time to come down before the next speed is tested.
    Pass(1);
  }
}

TEST_F(Riding, the_bike_waits_upright_and_leans_into_each_lane_change) {
  Seat();
  const Transform& model =
      moto->Get<game::PersonageOnGameMotoSpawner>()->spawnTransform->Parent()->transform;
  // Leaning left turns the up vector towards negative x, and the minus sign makes this positive.
  // An up vector of (-0.5, 0.87) gives about 30 degrees.
  const auto lean = [&] {  // returns the bike's lean to the left, degrees
    const Vector3 up = model.Rotation() * Up;
    return -std::atan2(up.x, up.y) * RadiansToDegrees;
  };
  auto& game = this->game.services.Get<game::GameService>();
  // Represents the wait before the start. The bike must stay upright even while stabilization is
  // not allowed.
  game.StabilizationAllowed = false;
  for (int frame = 0; frame < 60; ++frame) {
    Pass(1 / 60.);
    EXPECT_NEAR(lean(), 0, 4) << "frame " << frame;
  }
  game.StabilizationAllowed = true;
  RideUpTo(80);
  constexpr float AllowedLean = 5.5f;  // while the player does not steer, degrees
  for (const float way : {-3.5f, 3.5f}) {
    const float from = X();
    float most = 0;
    for (int frame = 0; frame < 90; ++frame) {
      // The target crosses the 3.5 m in 9 frames, 0.15 s, like a quick swipe.
      bike->steer->TriggerPosition = Lerp(from, from + way, static_cast<float>(frame) / 9);
      Pass(1 / 60.);
      // The sign makes a lean into the curve positive for both ways, so a bike that leans outwards
      // fails the lower limit.
      most = std::max(most, -Sign(way) * lean());
    }
    EXPECT_GT(most, 18) << way;
    EXPECT_LT(most, 32) << way;
    EXPECT_NEAR(lean(), 0, AllowedLean) << way;
  }
}

TEST_F(Riding, a_swipe_moves_the_bike_into_the_next_lane_without_overshooting) {
  const struct {
    float speed;
    double most;      // time in which the bike must have moved 90% of the way, s
    float overshoot;  // distance by which the bike may go too far, m
  } cases[] = {
      {30, 1.15, 0.1f}, {50, 0.8, 0.1f}, {70, 0.6, 0.1f}, {90, 0.5, 0.1f}, {104.5f, 0.45, 0.25f}};
  for (const auto& test : cases) {
    RideUpTo(test.speed);
    const float from = X(), to = from - 3.5f;
    double reached = 0;
    float farthest = from;
    for (int frame = 0; frame < 180; ++frame) {
      bike->steer->TriggerPosition = Lerp(from, to, static_cast<float>(frame) / 9);
      Pass(1 / 60.);
      farthest = std::min(farthest, X());
      // Keeps the first moment at which 3.15 m of the 3.5 m are covered. The value stays 0 if the
      // bike never gets there, which the first check below catches.
      if (reached == 0 && X() < from - 0.9f * 3.5f) reached = frame / 60.;
    }
    EXPECT_GT(reached, 0) << test.speed;
    EXPECT_LT(reached, test.most) << test.speed;
    EXPECT_GT(farthest, to - test.overshoot) << test.speed;
    // The next speed needs a new bike at x 2. From the present place at about -1.5, another swipe
    // to the left would lead to -5, off the road.
    moto->Destroy();
    input.Release();
    Pass(0.1);
    Put();
  }
}

TEST_F(Riding, a_bike_that_keeps_its_start_lane_remembers_where_the_last_touch_went) {
  constexpr float UnitsPerMetre = 58;
  using Swipes = std::vector<float>;  // of one touch, m to the right
  // Each touch starts from the lane that the bike keeps, at x 2. In {{-4}, {4}} the second touch
  // therefore aims at 6, which is cut to 3, and not back from -2 to 2. Within one touch the swipes
  // add up, so {{-7, 7}} returns to 2. A second touch of only 0.3 m does not change the goal.
  const struct {
    std::vector<Swipes> touches;
    float x;  // where the bike must ride after the line
  } cases[] = {{{}, 2},           {{{-4}}, -2},        {{{-7}}, -2},   {{{-4, 4}}, 2},
               {{{4, -4}}, 2},    {{{-7, 7}}, 2},      {{{7, -7}}, 2}, {{{-4}, {4}}, 3},
               {{{4}, {-4}}, -2}, {{{-4}, {0.3f}}, -2}};
  const auto target = moto->Get<game::SteerTargetSetter>();
  // Brings the bike to x 2 and lifts the finger before the line starts, so that the throttle touch
  // is not taken for the first swipe.
  const auto begin = [&] {
    target->Set(2);
    RideUpTo(60);
    Pass(1);
    input.Release();
    bike->steer->KeepLine();
  };
  // The bike must still be in its start lane here, whatever the touches asked for. It may go to
  // the remembered place only after ReleaseLine().
  const auto end = [&](float x) {
    EXPECT_NEAR(X(), 2, 0.5f) << "before the line";
    bike->steer->ReleaseLine();
    Pass(1.5);
    EXPECT_NEAR(X(), x, 0.3f);
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(testing::PrintToString(test.touches));
    begin();
    for (const Swipes& swipes : test.touches) {
      input.Release();
      Vector2 finger{720, 600};
      input.Press(finger);
      for (const float swipe : swipes) {
        for (int frame = 0; frame < 8; ++frame) {
          // Spreads the swipe over 8 frames. A swipe of 4 m is 232 units, or 29 per frame.
          input.Drag(finger += Vector2{swipe * UnitsPerMetre / 8, 0});
          Pass(1 / 60.);
        }
        Pass(0.3);
      }
    }
    end(test.x);
    input.Release();
    Pass(0.1);
  }
  // The same rule with keys. Right and then left cancel each other, and a tap leaves the goal of
  // the earlier key as it was.
  const struct {
    std::vector<Key> keys;
    double pause;  // between two keys, s
    float x;
  } pressed[] = {{{Key::Right, Key::Left}, 0.3, 2}, {{Key::Left, Key::Tap}, 0.1, -2}};
  for (const auto& test : pressed) {
    SCOPED_TRACE(testing::PrintToString(test.keys));
    begin();
    for (const Key key : test.keys) {
      input.Press(key);
      Pass(test.pause);
      input.Release(key);
    }
    Pass(1);
    end(test.x);
  }
}

TEST_F(Riding, only_a_second_tap_lights_nitro_and_not_a_change_of_thumbs) {
  constexpr Input::Finger Left = 1, Right = 2;
  int lit = 0;
  const auto taps = moto->Get<game::DoubleTap>();
  taps->Activate();
  taps->Happend.Add(this, [&] { ++lit; });
  // In a change of thumbs the second finger lands before the first is lifted, which must not count
  // as a second tap. This case comes first because `lit` is not reset between the rounds.
  for (const bool isChange : {true, false}) {
    Pass(1);
    input.Press(Vector2{300, 600}, Left);
    Pass(0.1);
    if (!isChange) input.Release(Left);
    Pass(0.1);
    input.Press(Vector2{1100, 600}, Right);
    Pass(0.1);
    if (isChange) input.Release(Left);
    Pass(0.1);
    input.Release(Right);
    EXPECT_EQ(lit, isChange ? 0 : 1);
  }
}

TEST_F(Riding, changing_lanes_costs_no_speed) {
  const auto target = moto->Get<game::SteerTargetSetter>();
  RideUpTo(104);
  for (int change = 0; change < 6; ++change) {
    target->Set(change % 2 ? 2 : -2);
    Pass(1);
    EXPECT_NEAR(Speed(), 104, 2) << (change % 2 ? "to the right" : "to the left");
  }
}

TEST_F(Riding, the_slowest_rival_reaches_95_m_s) {
  moto->Destroy();
  // The limit of 100 lies above the expected 95, so the weak engine decides the speed and not the
  // limit.
  Put({1, 1, 1}, 100);
  input.Press(Vector2{720, 600});
  Pass(25);
  EXPECT_NEAR(Speed(), 95, 2);
}

TEST_F(Riding, the_nearest_car_ahead_is_found_whatever_appeared_first) {
  // The farther car is created first, so a search that simply takes the first car in the list
  // would fail.
  PutCar(2, 300, game::Direction::Forward);
  PutCar(2, 60, game::Direction::Forward);
  Pass(0.1);
  EXPECT_NEAR(bike->steer->dist2nearest_r, 60, 5);
}

TEST_F(Riding, a_push_from_the_side_ends_at_once) {
  RideUpTo(100);
  const float line = X();
  // A single impulse, given once. The bike may move between 8 and 35 cm and must be back within 6
  // cm of its line after half a second.
  bike->body->AddForce(Right * 8100.f, ForceMode::Impulse);
  float farthest = 0;
  for (int frame = 0; frame < 30; ++frame) {
    Pass(1 / 60.);
    farthest = std::max(farthest, std::abs(X() - line));
  }
  EXPECT_GT(farthest, 0.08f);  // far enough that the player notices it
  EXPECT_LT(farthest, 0.35f);
  EXPECT_NEAR(X(), line, 0.06f);
}

TEST_F(Riding, full_brakes_lower_the_nose_but_keep_all_wheels_on_the_road) {
  RideUpTo(104.5f);
  input.Release();
  bike->mind->SetBrakes(true);
  float dip = 0;
  int lifted = 0;
  for (int frame = 0; frame < 108; ++frame) {
    Pass(1 / 60.);
    // Turns the angle into a signed one. A nose raised by 1 degree may read as 359 and would
    // otherwise look like a huge dip.
    dip = std::max(dip, DeltaAngle(0, bike->transform.Euler().x));
    // Adds up over all wheels and frames, so one wheel in the air for one frame already fails the
    // test.
    for (const auto& wheel : bike->wheels) lifted += !wheel->IsGrounded();
  }
  EXPECT_GT(dip, 0.5f);
  EXPECT_LT(dip, 3);
  EXPECT_EQ(lifted, 0);
  EXPECT_LT(Speed(), 15);
}

TEST_F(Riding, a_tilted_landing_is_corrected_at_once) {
  RideUpTo(60);
  const Vector3 place = bike->body->Position();
  bike->body->SetPose({place + Up * 3.f, FromEuler(0, 0, 15)});
  const auto isDown = [&] {
    return std::ranges::any_of(bike->wheels, [](const auto& wheel) { return wheel->IsGrounded(); });
  };
  // Ignores the first 10 frames, in which the wheels may still report the ground from before the
  // bike was lifted. Then it waits for the first wheel to touch, at most 2 s in all.
  for (int frame = 0; frame < 120 && (frame < 10 || !isDown()); ++frame) Pass(1 / 60.);
  Pass(0.25);
  // A quarter of a second after the touch, at most 3 of the 15 degrees may be left.
  EXPECT_GT(bike->transform.Up().y, std::cos(3 * DegreesToRadians));
  float highest = 0;
  for (int frame = 0; frame < 60; ++frame) {
    Pass(1 / 60.);
    highest = std::max(highest, bike->body->Position().y);
  }
  EXPECT_LT(highest, 0.15f) << "the bike bounces";
}

TEST_F(Riding, a_swipe_across_the_whole_road_ends_at_its_edge) {
  for (const float speed : {50.f, 80.f, 104.5f}) {
    moto->Get<game::SteerTargetSetter>()->Set(3);
    RideUpTo(speed);
    Pass(1);
    moto->Get<game::SteerTargetSetter>()->Set(-2.85f);
    double reached = 0;
    float farthest = 0;
    for (int frame = 0; frame < 120; ++frame) {
      Pass(1 / 60.);
      farthest = std::min(farthest, X());
      if (reached == 0 && X() < -2.4f) reached = frame / 60.;
    }
    EXPECT_LT(reached, 0.9) << speed;
    EXPECT_GT(farthest, -3.25f) << speed;
    // Also catches a bike that never crosses the road, for which `reached` would stay 0 and pass
    // the time limit.
    EXPECT_NEAR(X(), -2.85f, 0.1f) << speed;
  }
}

TEST_F(Riding, developer_keys_work_only_in_debug_mode) {
  const auto press = [this](Key key) {
    input.Press(key);
    Pass(0.1);
    input.Release(key);
    Pass(0.1);
  };
  // The normal mode comes first, because in debug mode the damage key kills the bike. For the same
  // reason that key is the last one in each round.
  for (const bool isDebug : {false, true}) {
    input.isDebugMode = isDebug;
    const float start = bike->body->Position().z;
    press(Key::Jump);
    EXPECT_EQ(bike->body->Position().z > start + 800, isDebug);
    press(Key::SlowMotion);
    EXPECT_EQ(Time::Scale() < 1, isDebug);
    // The second press switches slow motion off again. The scale must be 1 afterwards in both
    // modes.
    press(Key::SlowMotion);
    EXPECT_EQ(Time::Scale(), 1);
    press(Key::Damage);
    EXPECT_EQ(bike->IsDead(), isDebug);
  }
}

TEST_F(Riding, a_key_released_in_a_pause_is_not_held_afterwards) {
  input.isDebugMode = true;
  input.Press(Key::Brake);
  Pass(0.1);
  EXPECT_TRUE(bike->mind->Brakes());
  // Stops the game time while frames still pass. The release must be noticed in these frames, or
  // the brake would stay on after the pause.
  Time::SetScale(0);
  Pass(0.1);
  input.Release(Key::Brake);
  Pass(0.1);
  Time::SetScale(1);
  Pass(0.1);
  EXPECT_FALSE(bike->mind->Brakes());
}

TEST_F(Riding, a_bike_turned_in_the_air_lands_on_its_wheels) {
  for (const Vector3 turn : {Vector3(-70, 0, 20), Vector3(0, 10, 80), Vector3(50, -15, -40)}) {
    RideUpTo(90);
    // Lifts the bike by 5 m and turns it while it keeps its speed. The turns are pitch, yaw and
    // roll, up to 80 degrees to the side.
    bike->body->SetPose({bike->body->Position() + Up * 5.f, FromEuler(turn)});
    Pass(2.5);
    EXPECT_GT(bike->transform.Up().y, 0.99f) << turn.x << " " << turn.z;
    EXPECT_TRUE(bike->wheelGrounded);
    EXPECT_GT(Speed(), 60);
  }
}

TEST_F(Riding, rivals_who_want_the_same_place_ride_side_by_side) {
  for (const float ahead : {6.f, 7.f}) {
    const auto rival = game.services.Get<game::BikeFactory>()
                           .CreateOpponent({.position = {-2, 0, ahead}})
                           .Result();
    // Keeps the rivals from fighting each other.
    rival->Get<game::RivalBehaviour>()->SetEnabled(false);
    // Gives both rivals the same habit, so that they want the same place on the road.
    rival->Get<game::RivalMind>()->habit = 0;
    race.rivals.push_back(rival);
  }
  RideUpTo(60);
  const auto between = [&] {
    return race.rivals[0]->transform.Position() - race.rivals[1]->transform.Position();
  };
  for (int frame = 0; frame < 300; ++frame) {
    // Keeps the two level, so that they cannot avoid each other by falling behind. The first
    // starts 1 m behind the second and is made 1 m/s faster, and this difference shrinks with the
    // gap.
    race.rivals[0]->Get<RigidBody>()->velocity.z =
        race.rivals[1]->Get<RigidBody>()->velocity.z - between().z;
    Pass(1 / 60.);
    // Allows 1.5 s to move apart. From then on they must keep more than 0.8 m between them
    // sideways.
    if (frame > 90) EXPECT_GT(std::abs(between().x), 0.8f) << "frame " << frame;
  }
  EXPECT_LT(std::abs(between().z), 0.5f);
}

}  // namespace
