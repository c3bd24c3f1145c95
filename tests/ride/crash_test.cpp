// Tests crashes. The thrown rider must always come to a stop, and then ride on.
#include <set>

#include "bike/bounce_impulse_corrector.h"
#include "bike/level_player_path_recorder.h"
#include "bike/odometer.h"
#include "bike/steer_target_setter.h"
#include "crash/crash.h"
#include "crash/moto_revive.h"
#include "crash/safe_return.h"
#include "engine/render/mesh_renderer.h"
#include "race_fixture.h"
#include "riders/personage_control.h"
#include "riders/ragdoll.h"
#include "road/road_hazards.h"

namespace {

using namespace engine;
using game::MotoDeath;

// Drives one crash from start to end. Died() reacts to the death and ends the session,
// RiderStopped() counts each thrown rider who has come to rest, and GoOn() restarts the session
// before it revives the player. The tests wait for the stop before they call GoOn().
class Crash : public ride::Race {
 protected:
  Crash() {
    Put();
    // Needs the bike that Put() has just made, because Seat() works on `moto`.
    Seat();
    moto->Get<game::LevelPlayerPathRecorder>()->Enable();
    death = moto->Get<MotoDeath>();
    moto->Get<game::CameraAlongRagDoll>()->Stoped.Add(this, &Crash::RiderStopped);
    death->Died.Add(this, &Crash::Died);
  }
  // The count is not reset after a revival. Tests with several crashes therefore compare it with
  // DeathCount(), and tests with a single crash compare it with 1.
  void RiderStopped() { ++stopped; }
  /// Ends the ride, as the game does after a crash.
  void Died() { session.EndGame(); }
  void GoOn() {
    session.StartGame();
    moto->Get<game::MotoRevive>()->Revive().Result();
  }
  /// Runs until the condition is true. Returns false if that takes longer than `longest` seconds.
  template <class Test>
  bool WaitFor(double longest, Test test) {
    // One step is one frame, since Pass(1 / 60.) rounds to exactly 1 frame. A limit of 8 s gives
    // up to 480 frames. The condition is tested before each of them, so a test may also count
    // frames inside it.
    for (int frame = 0; frame < longest * 60; ++frame) {
      if (test()) return true;
      Pass(1 / 60.);
    }
    // Tests once more, because the last frame may have made the condition true.
    return test();
  }

  /// True if the rider's hip, chest or head is inside a car.
  bool IsInsideCar() {
    auto& physics = game.services.Get<Physics>();
    const auto& bones =
        moto->Get<game::PersonageOnGameMotoSpawner>()->Personage()->Ragdoll->ragDollBones;
    // Looks at the first three bones, so the ragdoll must have at least that many. The tiny sphere
    // of 2 cm around the centre of mass means that a body which merely leans against a car from
    // outside does not count.
    return std::any_of(bones.begin(), bones.begin() + 3, [&](const auto& bone) {
      return !physics
                  .OverlapSphere(
                      bone.body->WorldCenterOfMass(), 0.02f,
                      LayerBit(game::Layer::Traffic) | LayerBit(game::Layer::KnockedOutCars))
                  .empty();
    });
  }

  game::GameService& session = game.services.Get<game::GameService>();
  Ref<MotoDeath> death;
  int stopped = 0;
};

TEST_F(Crash, after_every_crash_the_rider_ends_up_on_the_road) {
  constexpr int Crashes = 200;
  // A fixed seed repeats the same series of speeds, places and cars in each run, so a failing
  // crash number can be found again.
  random::Seed(7);
  int thrownIntoCars = 0;
  for (int crash = 0; crash < Crashes; ++crash) {
    // Stays below the top speed of 105 that Put() sets. RideUpTo() would otherwise hold the
    // throttle for its full 40 s without reaching the speed.
    RideUpTo(random::Range(45.f, 104.f));
    const bool isOncoming = random::Range(0, 2) == 0;
    const float x = random::Range(-2.f, 2.5f);
    moto->Get<game::SteerTargetSetter>()->Set(x);
    // The car stands up to 0.9 m to the side of the line that the bike steers to, so the series
    // mixes full hits with grazing ones.
    PutCar(x + random::Range(-0.9f, 0.9f), random::Range(60.f, 120.f),
           isOncoming ? game::Direction::Backward : game::Direction::Forward,
           isOncoming ? 25.f : 15.f);
    if (!WaitFor(8, [&] { return death->IsDied(); })) {
      // Takes back the step of the loop, so that 200 real crashes are checked and the number in
      // the messages counts only those.
      --crash;  // was no crash, because the bike only scratched the car
      continue;
    }
    // The count starts at 0 with each stage and grows when the game enters the state after a
    // crash. Equal numbers mean that each death entered that state exactly once.
    EXPECT_EQ(ride::CrashNoted::count, death->DeathCount());
    // Must be kept now, because GoOn() moves the bike to the place where the ride continues.
    const float deathZ = death->DeathPosition().z;
    int framesInCar = 0;
    ASSERT_TRUE(WaitFor(8,
                        [&] {
                          // Adds 1 for each frame in which the rider is inside a car, as WaitFor()
                          // evaluates this once per frame.
                          framesInCar += IsInsideCar();
                          return stopped == death->DeathCount();
                        }))
        << "crash " << crash;
    constexpr int LongestTouch = 3;  // frames for which a flying rider may touch a car
    thrownIntoCars += framesInCar > LongestTouch;
    GoOn();
    const Vector3 place = bike->body->Position();
    ASSERT_FALSE(death->IsDied());
    // The revived bike must stand at road height and within 3.5 m of the middle. It may be at most
    // 1 m farther along the road than the death, so that a crash gains no distance.
    ASSERT_NEAR(place.y, 0, 0.3f) << "crash " << crash;
    ASSERT_GT(place.x, -3.5f) << "crash " << crash;
    ASSERT_LT(place.x, 3.5f) << "crash " << crash;
    ASSERT_LT(place.z, deathZ + 1) << "crash " << crash;
    spawner->RemoveNearPlayer(1000);
    Pass(0.5);
    // An upward part of 0.95 allows a tilt of about 18 degrees. The half second before it shows
    // that the bike stays up by itself after the revival.
    ASSERT_GT(bike->transform.Up().y, 0.95f) << "crash " << crash;
  }
  // The division gives 2, so the rider may be thrown into a car in at most 2 of the 200 crashes.
  EXPECT_LE(thrownIntoCars, Crashes / 100);
  EXPECT_EQ(log::ErrorCount(), 0);
}

TEST_F(Crash, metres_that_the_bike_slides_without_its_rider_do_not_count) {
  RideUpTo(80);
  const auto odometer = moto->Get<game::Odometr>();
  const float ridden = odometer->Distance;
  // Kills the rider without any car, so that nothing stops the empty bike and it slides far.
  death->Die();
  ASSERT_TRUE(WaitFor(8, [&] { return stopped == 1; }));
  // Proves first that the odometer did count the slide. Without this check, the comparison after
  // GoOn() would also pass if the bike had stopped at once.
  ASSERT_GT(odometer->Distance, ridden + 10);
  GoOn();
  EXPECT_NEAR(odometer->Distance, ridden, 3);
}

TEST_F(Crash, a_light_hit_is_forgiven_and_a_hard_one_is_not) {
  const struct {
    float closing;  // how much faster than the car the bike is, m/s
    bool kills;
  } cases[] = {{5, false}, {9, false}, {24, true}, {40, true}, {80, true}};
  for (const auto& test : cases) {
    RideUpTo(40);
    input.Release();
    const auto car = PutCar(2, 12, game::Direction::Forward, 25);
    Pass(0.1);
    // Puts the bike so close to the car that the player cannot brake.
    bike->body->SetPose({car->CarPosition() - Forward * 4.f});
    // Sets the speed relative to the car, which drives at 25 m/s. A closing speed of 5 gives 30
    // m/s. Even this slowest case closes 3.5 m in 0.7 s, while a distance of 4 m between the
    // centres leaves less than 1 m between the bumpers.
    bike->body->velocity = Forward * (25 + test.closing);
    Pass(0.7);
    EXPECT_EQ(death->IsDied(), test.kills) << test.closing << " m/s";
    if (death->IsDied()) GoOn();
    // Removes the car of this case, or the next ride up to 40 m/s could run into it.
    spawner->RemoveNearPlayer(1000);
  }
}

TEST_F(Crash, a_ramp_truck_carries_bikes_from_behind_and_hits_oncoming_ones) {
  // The first PutCar() also creates the traffic, which this test needs.
  PutCar(-30, 400, game::Direction::Forward);
  auto level = test::OwnLevel("city");
  level.SpecialTraffic = "ramps";  // adds a truck with a ramp
  spawner->Begin(level);
  // The oncoming truck must come last, because it kills the rider and the test does not revive
  // him.
  for (const auto way : {game::Direction::Forward, game::Direction::Backward}) {
    RideUpTo(70);
    const Vector3 ahead = bike->body->Position() + Forward * 80.f;
    const auto truck = spawner->CreateCar({2, 0, ahead.z}, way, 22, 0).Result();
    ASSERT_TRUE(truck->IsRampCar());
    // Long enough for both ways. At 70 m/s the bike gains 48 m/s on a truck that drives ahead at
    // 22 and needs about 1.7 s for the 80 m. An oncoming truck is met after about 0.9 s.
    Pass(3);
    EXPECT_EQ(death->IsDied(), way == game::Direction::Backward);
  }
}

TEST_F(Crash, a_revived_player_cannot_crash_for_two_seconds) {
  RideUpTo(40);
  death->Die();
  ASSERT_TRUE(WaitFor(8, [&] { return stopped == 1; }));
  GoOn();
  const Vector3 blow{0, 0, 60000};
  // The waits add up, so the blows fall 0, 1.8 and 2.2 s after the revival. The last one kills,
  // which proves that the blow is strong enough and that only the protection stopped the earlier
  // ones.
  for (const auto& [wait, isSpared] : {std::pair{0., true}, {1.8, true}, {0.4, false}}) {
    Pass(wait);
    death->TryDieFromKick(blow);
    death->TryDie(blow);
    EXPECT_EQ(death->IsDied(), !isSpared) << wait;
  }
}

/// A broken-down lorry in the right lane.
struct Lorry : game::RoadHazard {
  // Blocks a box 2.4 m wide, 3 m high and 12 m long around the lorry. With the lorry at x 2 and z
  // 510, this is x from 0.8 to 3.2 and z from 504 to 516.
  std::optional<game::RoadHazards::Blocked> WhereBlocked() const override {
    const Vector3 place = transform.Position();
    return game::RoadHazards::Blocked{{place - Vector3(1.2f, 0, 6), place + Vector3(1.2f, 3, 6)}};
  }
};

TEST_F(Crash, a_player_who_fell_at_a_closed_lane_returns_behind_it) {
  for (const auto& [x, isClosed] : {std::pair{2.f, true}, {-2.f, false}}) {
    const Vector3 place{x, 0, 500};
    auto& lorry = scene.Create(
        "Lorry", [](SceneObject& object) { object.Add<Lorry>(); }, nullptr, Pose{{2, 0, 510}});
    const Vector3 back = moto->Get<game::SafeReturn>()->MakeSafePlaceNear(place);
    EXPECT_NEAR(back.x, x, 0.1f);
    // The lorry's box ends at z 516. In the right lane the player must return beyond it, while in
    // the left lane, which the box does not touch, he must not be moved that far.
    EXPECT_EQ(back.z > 516, isClosed) << back.z;
    lorry.Destroy();
    Pass(0.1);
  }
}

TEST_F(Crash, a_revived_player_flickers_but_is_visible_in_every_frame) {
  RideUpTo(40);
  death->Die();
  ASSERT_TRUE(WaitFor(8, [&] { return stopped == 1; }));
  GoOn();
  // Collects the different values of `share` among all meshes drawn now. A set with one element
  // means that all parts of bike and rider are faded alike.
  const auto shares = [&] {
    Shot shot;
    for (const auto& part : moto->GetAllInChildren<MeshRenderer>())
      if (part->IsActive()) part->Gather(shot);
    std::set<float> all;
    for (const DrawnMesh& mesh : shot.meshes) all.insert(mesh.share);
    return all;
  };
  std::set<float> seen;
  // 150 frames are 2.5 s, a little longer than the two seconds of protection, so the end of the
  // flicker is seen too.
  for (int frame = 0; frame < 150; ++frame) {
    const auto now = shares();
    ASSERT_EQ(now.size(), 1u) << "all parts must fade alike, in frame " << frame;
    seen.merge(shares());
    Pass(1 / 60.);
  }
  // The flicker knows exactly two values. The set is sorted, so its first element is the fainter
  // one, and it must still be clearly visible.
  EXPECT_EQ(seen.size(), 2u);
  EXPECT_GT(*seen.begin(), 0.2f);
  EXPECT_EQ(shares(), std::set<float>{1});
}

TEST_F(Crash, a_bike_that_survives_a_hit_stays_on_the_road_and_below_ceilings) {
  random::Seed(3);
  float highest = 0;
  for (int i = 0; i < 20; ++i) {
    RideUpTo(90);
    death->SetInvulnerable(true);  // the rider survives each hit, as with a shield
    PutCar(2 + random::Range(-1.2f, 1.2f), random::Range(40.f, 70.f),
           i % 2 ? game::Direction::Backward : game::Direction::Forward, 25);
    // The comma operator makes the condition false each time. WaitFor() thus runs for the whole
    // time and serves only to record the greatest height.
    WaitFor(2, [&] { return highest = std::max(highest, bike->body->Position().y), false; });
    spawner->RemoveNearPlayer(1000);
  }
  RideUpTo(90);
  auto& rival = *PutRival();
  // Reports a touch with the rival directly, without a real collision. The upward speed set next
  // must then be taken away, or the bike would rise well above the limit of 1.5 m.
  moto->Get<game::CollisionObserver>()->ColliderEnter({.object = rival});
  bike->body->velocity.y = 8;  // pushes the bike up, as uneven ground could do
  WaitFor(1, [&] { return highest = std::max(highest, bike->body->Position().y), false; });
  EXPECT_LT(highest, 1.5f);

  constexpr float Height = 6;
  for (int i = 0; i < 6; ++i) {
    constexpr float Length = 90;
    SceneObject& ceiling = scene.Create("Ceiling");
    ceiling.layer = game::Layer::Ceilings;
    ceiling.Add<BoxCollider>().size = {40, 1, Length};
    // The box is 1 m thick and its centre is half a metre above Height, so its underside is at
    // exactly 6 m. Six boxes of 90 m form one roof from 45 m behind the bike to 495 m ahead,
    // enough for the 3 s that follow.
    ceiling.transform.SetPosition(
        {0, Height + 0.5f, bike->body->Position().z + Length * static_cast<float>(i)});
  }
  Pass(1);
  // Allows the bike to jump high, as after a ramp.
  moto->Get<game::BounceImpulseCorrector>()->LeaveAlone(1);
  bike->body->velocity.y = 20;
  highest = 0;
  WaitFor(2, [&] { return highest = std::max(highest, bike->body->Position().y), false; });
  // The lower bound proves that the jump really took place. Otherwise a bike that stayed on the
  // road would pass the test of the ceiling.
  EXPECT_GT(highest, 2);
  EXPECT_LT(highest, Height - 1);
}

TEST_F(Crash, no_speed_is_too_high_for_a_crash) {
  random::Seed(5);
  for (int i = 0; i < 50; ++i) {
    // With the oncoming car at 25 m/s, the two meet at 120 to 129 m/s. That is more than 2 m per
    // frame, so a hit must be noticed although the bike moves far between two frames.
    RideUpTo(random::Range(95.f, 104.f));
    PutCar(2 + random::Range(-0.4f, 0.4f), random::Range(30.f, 60.f), game::Direction::Backward,
           25);
    ASSERT_TRUE(WaitFor(2, [&] { return death->IsDied(); })) << "the " << i + 1 << "th car";
    ASSERT_TRUE(WaitFor(8, [&] { return stopped == death->DeathCount(); }));
    GoOn();
    // Steers back to the line around which the next car is placed, as the revival may have put the
    // bike elsewhere.
    moto->Get<game::SteerTargetSetter>()->Set(2);
    spawner->RemoveNearPlayer(1000);
  }
}

TEST_F(Crash, a_bike_without_its_rider_does_not_follow_the_finger) {
  RideUpTo(60);
  PutCar(2, 40, game::Direction::Forward);
  ASSERT_TRUE(WaitFor(5, [&] { return death->IsDied(); }));
  // The finger still presses since RideUpTo(), yet for 4 s the empty bike must not take the
  // throttle.
  for (int frame = 0; frame < 240; ++frame) {
    ASSERT_FALSE(bike->accelerate) << "frame " << frame;
    Pass(1 / 60.);
  }
  GoOn();
  Pass(0.1);
  EXPECT_TRUE(bike->accelerate) << "the thumb was held all the time";
}

TEST_F(Crash, a_bike_without_its_rider_comes_to_rest_on_its_side) {
  RideUpTo(60);
  PutCar(2, 40, game::Direction::Forward);
  ASSERT_TRUE(WaitFor(5, [&] { return death->IsDied(); }));
  Pass(10);
  // The upward part is 0 for a bike that lies flat on its side. The tolerance of 0.3 allows about
  // 17 degrees.
  EXPECT_NEAR((bike->body->Rotation() * Up).y, 0, 0.3) << "1 is upright";
  EXPECT_LT(Speed(), 0.1);
}

TEST_F(Crash, the_empty_bike_of_a_rival_lies_in_the_picture_even_if_it_still_rolls_on_its_wheels) {
  const auto rival =
      game.services.Get<game::BikeFactory>().CreateOpponent({.position = {2, 0, 12}}).Result();
  Seat(*rival, false);
  // Holds the body upright and in place. Only the model can then lie down, which is what the test
  // looks at.
  rival->Get<RigidBody>()->constraints = FreezeAll;
  Pass(0.1);
  rival->Get<MotoDeath>()->Die();
  Pass(1);
  const auto spawner = rival->Get<game::PersonageOnGameMotoSpawner>();
  // The parent of the rider's place is the visible model, which can turn independently of the
  // body.
  const Transform& model = spawner->spawnTransform->Parent()->transform;
  EXPECT_NEAR((model.Rotation() * Up).y, 0, 0.1f);
  rival->Get<game::MotoRevive>()->Revive().Result();
  Pass(0.1);
  EXPECT_GT((model.Rotation() * Up).y, 0.9f);
}

TEST_F(Crash, the_empty_bike_of_a_rival_slides_on_without_stopping_the_player) {
  const auto rival =
      game.services.Get<game::BikeFactory>().CreateOpponent({.position = {2, 0, 12}}).Result();
  Seat(*rival, false);
  RideUpTo(90);
  const auto body = rival->Get<RigidBody>();
  // Puts the rival directly in the player's way at the player's own speed. After its death it must
  // keep sliding at first, and then fall behind without costing the player more than 2 m/s.
  body->SetPosition(bike->body->Position() + Forward * 8.f);
  body->velocity = Forward * 90.f;
  rival->Get<MotoDeath>()->Die();
  Pass(0.1);
  EXPECT_GT(body->velocity.z, 60);
  Pass(2);
  EXPECT_LT(body->Position().z, bike->body->Position().z);
  EXPECT_GT(Speed(), 88);
}

TEST_F(Crash, a_slalom_between_cars_works_if_the_finger_moves_a_third_of_a_second_ahead) {
  constexpr int Cars = 12;
  constexpr float DistanceToMiddle = 1.5f;  // distance of the cars from the middle of the road, m
  constexpr float GapBetweenCars = 80;      // m
  constexpr float SteeringLead = 0.34f;     // how early the finger moves, s
  RideUpTo(100);
  std::vector<Ref<game::CarEnemy>> cars;
  for (int i = 0; i < Cars; ++i)
    cars.push_back(PutCar(i % 2 ? -DistanceToMiddle : DistanceToMiddle,
                          150 + GapBetweenCars * static_cast<float>(i), game::Direction::Forward));
  const auto target = moto->Get<game::SteerTargetSetter>();
  for (const auto& car : cars) {
    const float side = car->CarPosition().x > 0 ? -DistanceToMiddle : DistanceToMiddle;
    // Returns the seconds until the bumpers meet at the present speeds. The cars drive at 25 m/s,
    // so at 100 m/s the finger moves about 25 m before the bumper, and the next car follows after
    // roughly 1.1 s.
    const auto timeToBumper = [&] {
      constexpr float HalfLengths = 3.3f;  // half a car's length and half a bike's length, m
      return (car->CarPosition().z - bike->body->Position().z - HalfLengths) / (Speed() - 25);
    };
    ASSERT_TRUE(WaitFor(10, [&] { return timeToBumper() < SteeringLead; }));
    target->Set(side);
  }
  Pass(1);
  EXPECT_FALSE(death->IsDied());
  EXPECT_GT(Speed(), 95);
}

}  // namespace
