/*
 * Tests how a body turns forces, torques and direct writes to its state into motion. A test puts
 * bodies and colliders into a `PhysicsWorld`, changes them between calls of `Step` and compares
 * the outcome with values worked out by hand. Pushes take effect in the step that follows them, so
 * motion is checked after a step. The first tests use a bare world, the later ones the `RaceTrack`
 * fixture with its road.
 */
#include "engine/log.h"
#include "race_track.h"

namespace engine {
namespace {

constexpr float Step = PhysicsWorld::StepTime;

TEST(Bodies, the_forces_of_a_step_add_up_before_drag_slows_the_body) {
  PhysicsWorld world;
  PhysicsBody body(world);
  body.mass = 10;
  body.drag = 2;
  body.useGravity = false;
  body.velocity = {1, 0, 0};
  body.AddForce({100, 0, 0});
  body.AddForce({0, 30, 0}, ForceMode::Impulse);
  body.AddForce({0, 0, 4}, ForceMode::VelocityChange);
  body.AddForce({0, 0, 5}, ForceMode::Acceleration);
  world.Step();
  // With a step of 0.02 s, drag leaves 1 - 2 * 0.02 = 0.96 of the speed. Along x, 100 N on 10 kg
  // add 0.2 m/s to the first 1 m/s, which leaves 1.152. The impulse is divided by the mass but not
  // multiplied by the step time, and a velocity change uses neither.
  const float left = 1 - 2 * Step;
  EXPECT_NEAR(body.velocity.x, (1 + 100 / 10.f * Step) * left, 1e-5);
  EXPECT_NEAR(body.velocity.y, 3 * left, 1e-5);
  EXPECT_NEAR(body.velocity.z, (4 + 5 * Step) * left, 1e-5);
  EXPECT_NEAR(body.Position().z, body.velocity.z * Step, 1e-5) << "it moves with the new velocity";

  // The factor would be 1 - 80 * 0.02 = -0.6. It has to stop at zero, or drag would throw the body
  // backwards.
  body.drag = 80;  // strong enough to stop the body within one step
  world.Step();
  EXPECT_EQ(body.velocity, Zero);
}

TEST(Bodies, torque_turns_a_body_by_its_inertia_up_to_a_speed_limit) {
  PhysicsWorld world;
  PhysicsBody body(world, {Zero, FromEuler(0, 90, 0)});
  body.mass = 1250;
  body.angularDrag = 10;
  body.useGravity = false;
  body.SetInertia({1000, 500, 120});
  // Turns the body around its own forward axis. This is the world's x axis, because the body is
  // turned by 90 degrees.
  body.AddRelativeTorque({0, 0, 600});
  world.Step();
  EXPECT_NEAR(body.angularVelocity.x, 600 / 120.f * Step * (1 - 10 * Step), 1e-5);
  EXPECT_NEAR(body.angularVelocity.z, 0, 1e-5);

  body.angularVelocity = Zero;
  body.AddTorque({0, -100, 0}, ForceMode::Impulse);
  world.Step();
  EXPECT_NEAR(body.angularVelocity.y, -100 * 1 / 500.f * (1 - 10 * Step), 1e-4);

  // Even after drag this would leave about 72 rad/s. The limit of 7 applies although the test sets
  // none.
  body.AddTorque({0, 90, 0}, ForceMode::VelocityChange);
  world.Step();
  EXPECT_NEAR(Length(body.angularVelocity), 7, 1e-4);
}

TEST(Bodies, a_new_position_keeps_the_velocity_and_a_far_one_is_shown_at_once) {
  PhysicsWorld world;
  PhysicsBody body(world);
  body.useGravity = false;
  body.velocity = {0, 0, 100};
  body.angularVelocity = {0, 1, 0};
  world.Step();
  EXPECT_NEAR(body.DrawnPose(0.5f).position.z, 1, 1e-4);

  body.SetPosition({1, 0, 2});
  world.Step();
  EXPECT_NEAR(body.velocity.z, 100, 1e-3);
  EXPECT_GT(body.angularVelocity.y, 0.9f);
  EXPECT_NEAR(body.PreviousPose().position.z, 2, 1e-4);

  // Blending from the last pose at z = 2 would draw the body near z = 150. A jump this far must
  // skip the blend.
  body.SetPosition({0, 0, 500});
  EXPECT_EQ(body.DrawnPose(0.3f).position.z, 500);
  EXPECT_THROW(body.SetPosition({NAN, 0, 0}), std::invalid_argument);
}

TEST(Bodies, a_force_that_is_not_a_number_stops_only_its_own_body) {
  log::Capture log;
  PhysicsWorld world;
  PhysicsBody broken(world), other(world);
  broken.AddForce({NAN, 0, 0});
  world.Step();
  EXPECT_TRUE(IsFinite(broken.Position()));
  EXPECT_NE(log.Errors().find("not a number"), std::string::npos);
  broken.velocity.x = 1;
  world.Step();
  EXPECT_NEAR(broken.Position().x, 0.02f, 1e-4) << "the body can move again";
  EXPECT_LT(other.velocity.y, 0);
}

TEST(Bodies, mass_and_inertia_come_from_the_colliders_unless_they_are_set) {
  PhysicsWorld world;
  PhysicsBody body(world);
  body.mass = 12;
  PhysicsCollider box(body, ColliderShape::Box({2, 1, 4}, {0, 0.5f, 0}));
  EXPECT_NEAR(body.CenterOfMass().y, 0.5f, 1e-5);
  EXPECT_NEAR(body.Inertia().y, 12 / 12.f * (2 * 2 + 4 * 4), 1e-3);
  body.mass = 24;
  EXPECT_NEAR(body.Inertia().y, 40, 1e-3);

  body.SetCenterOfMass({0, 0.1f, 0});
  body.SetInertia({1, 2, 3});
  // Three metres to the side, this sphere would shift both values if they still came from the
  // colliders.
  PhysicsCollider another(body, ColliderShape::Sphere(1, {3, 0, 0}));
  world.Step();
  EXPECT_EQ(body.CenterOfMass(), Vector3(0, 0.1f, 0));
  EXPECT_EQ(body.Inertia(), Vector3(1, 2, 3));
}

TEST_F(RaceTrack, a_resting_body_falls_asleep_and_wakes_up_when_the_game_changes_it) {
  PhysicsBody cone(world, {{0, 0.5f, 0}, NoRotation});
  PhysicsCollider box(cone, ColliderShape::Box({1, 1, 1}));
  // Each change has to wake the body by itself, as no `WakeUp` is called for it. The lift leaves
  // the least motion: one step of gravity gives 9.81 * 0.02 = 0.2 m/s, not far above the 0.1 that
  // is required below.
  const std::vector<std::function<void()>> touches{
      [&] { cone.velocity.z = 3; },
      [&] {
        cone.AddForce({0, 0, 3}, ForceMode::VelocityChange);
      },
      [&] {
        cone.SetPosition({0, 1.5f, 0});
      },
      [&] {
        cone.SetInertia({1, 1, 1}), cone.AddTorque({0, 9, 0}, ForceMode::VelocityChange);
      },
  };
  for (size_t i = 0; i < touches.size(); ++i) {
    Steps(400);
    ASSERT_TRUE(cone.IsSleeping()) << i;
    touches[i]();
    world.Step();
    EXPECT_FALSE(cone.IsSleeping()) << i;
    EXPECT_GT(Length(cone.velocity) + Length(cone.angularVelocity), 0.1f) << i;
  }
  Steps(400);
  ASSERT_TRUE(cone.IsSleeping());
  road.SetEnabled(false);
  cone.WakeUp();
  Steps(10);
  EXPECT_LT(cone.velocity.y, -1) << "nothing holds it any more";
}

TEST_F(RaceTrack, a_body_never_moves_along_its_frozen_axes) {
  PhysicsBody gate(world, {{0, 3, 0}, NoRotation});
  gate.constraints = FreezePositionY | FreezeRotation;
  PhysicsCollider box(gate, ColliderShape::Box({1, 1, 1}));
  gate.AddForce({50, 0, 0});
  gate.AddTorque({0, 0, -25});
  Steps(50);
  EXPECT_EQ(gate.Position().y, 3);
  EXPECT_GT(gate.Position().x, 0.1f);
  EXPECT_EQ(gate.angularVelocity, Zero);
}

TEST_F(RaceTrack, a_bike_that_grazes_a_car_never_turns_faster_than_it_can) {
  // The sides touch at 0.9 + 0.27 = 1.17 m, so the bike overlaps the car by 0.12, 0.07 and 0.02 m.
  for (const float aside : {1.05f, 1.1f, 1.15f}) {
    TestBike bike(world, {{aside, 0, -6}, NoRotation});
    bike.body.velocity = {0, 0, 100};
    TestCar car(world, {}, 20);
    float fastest = 0;  // rad/s
    // Measures the turn between two poses instead of reading `angularVelocity`, so that a turn
    // which doesn't show in the velocity counts too.
    for (int i = 0; i < 20; ++i) {
      const Quaternion before = bike.body.Rotation();
      car.Drive();
      world.Step();
      fastest = std::max(fastest, Angle(before, bike.body.Rotation()) * DegreesToRadians / Step);
    }
    EXPECT_GT(fastest, 1) << "it must touch the car";
    EXPECT_LT(fastest, bike.body.maxAngularVelocity + 0.1f) << aside;
  }
}

TEST_F(RaceTrack, a_reused_car_is_hit_like_a_new_one) {
  // Returns the impulse of the first contact, or 0 if there is none within 60 steps. The car must
  // start at the origin. The bike gains 35 m/s on it from 30 m behind, so it arrives within about
  // 40 steps.
  const auto hit = [&](TestCar& car) {
    TestBike bike(world, {{0, 0, -30}, NoRotation});
    bike.body.velocity = {0, 0, 60};
    for (int i = 0; i < 60; ++i) {
      car.Drive();
      world.Step();
      if (const Contact* contact = ContactOf(bike.body)) return Length(contact->impulse);
    }
    return 0.f;
  };
  TestCar fresh(world, {}, 25);
  const float expected = hit(fresh);
  EXPECT_GT(expected, 10000);
  // This car stays in the world, so it must stop colliding before the second bike rides along the
  // same line.
  fresh.box.SetEnabled(false);

  // Hits this car, throws it, turns it and makes it lighter. Then uses it again as a new car in
  // another place. The next hit must be as strong as with a new car.
  TestCar used(world, {{50, 0, 900}, NoRotation}, 25);
  const Vector3 inertia = used.body.Inertia();
  used.body.isKinematic = false;
  used.body.mass = 300;
  used.body.SetInertia(inertia * 0.2f);
  used.box.SetLayer(16);
  used.body.AddForce({3000, 2000, 9000}, ForceMode::Impulse);
  used.body.AddTorque({0, 5, 3}, ForceMode::VelocityChange);
  Steps(100);
  used.body.isKinematic = true;
  used.body.mass = 1500;
  used.body.SetInertia(inertia);
  used.box.SetLayer(CarLayer);
  used.body.SetPose({});
  used.body.velocity = {0, 0, 25};
  used.body.angularVelocity = Zero;
  EXPECT_NEAR(hit(used), expected, expected * 0.01f);
}

}  // namespace
}  // namespace engine
