/*
 * Puts whole bikes on wheels and checks how they stand, slide, land, climb and drive. The tests
 * set a pose, a velocity or values of the wheels, let the world make some steps and then look at
 * the body. Many first run some steps without checks, because the springs need time to settle. A
 * step lasts 0.02 s, so 100 steps are 2 s.
 */
#include "race_track.h"

namespace engine {
namespace {

TEST_F(RaceTrack, a_bike_on_four_wheels_stands_level_and_still) {
  TestBike bike(world);
  Steps(200);
  const Vector3 place = bike.body.Position();
  Steps(500);
  EXPECT_LT(Distance(bike.body.Position(), place), 0.001f);
  EXPECT_NEAR(place.y, 0, 0.01f);
  EXPECT_LT(Angle(bike.body.Rotation(), NoRotation), 0.3f);
  // The centre of mass is 0.2 m in front, so the front wheels carry 0.95 / 1.5 of the weight: 3883
  // N each, and 3883 / 38000 is 0.1 m. At the back it is 2248 / 22400, also 0.1 m. The different
  // springs thus keep the bike level.
  EXPECT_NEAR(bike.frontLeft.Compression(), 0.5f, 0.03f);
  EXPECT_NEAR(bike.rearLeft.Compression(), 0.5f, 0.03f);
  WheelHit hit;
  ASSERT_TRUE(bike.frontLeft.GetGroundHit(hit));
  EXPECT_EQ(hit.collider, &road);
  EXPECT_NEAR(hit.sidewaysSlip, 0, 1e-4);
}

TEST_F(RaceTrack, a_bike_stands_on_a_slope_even_with_a_huge_brake_force) {
  road.SetLocalPose({Zero, FromEuler(8, 0, 3)});
  TestBike bike(world, {Zero, FromEuler(8, 0, 3)});
  // A brake may only hold a wheel. If this torque acted as a plain force, it would throw the bike
  // up the slope.
  for (PhysicsWheel* wheel : bike.body.Wheels()) wheel->brakeTorque = 1e9f;
  Steps(100);
  const Vector3 place = bike.body.Position();
  Steps(500);
  EXPECT_LT(Distance(bike.body.Position(), place), 0.02f);
}

TEST_F(RaceTrack, tyres_stop_a_sideways_slide_without_reversing_it) {
  for (float forward : {0.f, 3.f, 30.f, 105.f}) {
    for (float sideways : {0.05f, 0.5f, 4.f, -12.f}) {
      TestBike bike(world);
      Steps(50);
      for (PhysicsWheel* wheel : bike.body.Wheels()) wheel->sidewaysFriction.stiffness = 8;
      bike.body.velocity = {sideways, 0, forward};
      float before = sideways;
      for (int i = 0; i < 50; ++i) {
        world.Step();
        const float now = bike.body.velocity.x;
        // The sign makes both directions alike: from -12, a speed of -3 counts as 3, but +0.5 as
        // -0.5, which fails.
        ASSERT_GE(now * Sign(sideways), -0.002f) << forward << " m/s, " << sideways << " aside";
        ASSERT_LE(std::abs(now), std::abs(before) + 0.002f);
        before = now;
      }
      EXPECT_LT(Angle(bike.body.Rotation() * Up, Up), 4) << "and the body hardly rolls";
    }
  }
}

TEST_F(RaceTrack, a_bike_lands_on_its_wheels_after_a_fall_of_three_metres) {
  TestBike bike(world, {{0, 3, 0}, FromEuler(0, 0, 15)});
  bike.body.velocity = {0, 0, 50};
  int steps = 0;
  while (!bike.IsGrounded() && ++steps < 100) world.Step();
  // A free fall of 3 m takes 0.78 s, about 39 steps. One wheel on the ground ends the wait, as the
  // bike comes down tilted by 15 degrees.
  EXPECT_NEAR(steps * PhysicsWorld::StepTime, std::sqrt(2 * 3 / 9.81f), 0.1f);
  float highest = 0;
  for (int i = 0; i < 100; ++i) {
    world.Step();
    highest = std::max(highest, bike.body.Position().y);
    // Contacts are those of the last step, so this must be asked after every single step.
    EXPECT_FALSE(ContactOf(bike.body)) << "the body struck the road";
    // About 0.3 s after landing, the bike must be upright again.
    if (i == 15) EXPECT_LT(Angle(bike.body.Rotation() * Up, Up), 4);
  }
  EXPECT_LT(highest, 0.15f);
}

TEST_F(RaceTrack, wheels_can_stand_on_a_moving_roof_but_not_climb_a_bumper) {
  TestCar lorry(world, {{0, 0, 0}, NoRotation}, 25);
  // The roof is at y = 2 and the rear end 6 m behind the middle.
  lorry.box.SetShape(ColliderShape::Box({2.5f, 2, 12}, {0, 1, 0}));
  TestBike rider(world, {{0, 2, 0}, NoRotation});
  rider.body.velocity = {0, 0, 25};
  // Nothing drives the rider, so with drag it would fall behind the lorry.
  rider.body.drag = 0;
  for (int i = 0; i < 100; ++i) lorry.Drive(), world.Step();
  EXPECT_NEAR(rider.body.Position().y, 2, 0.02f);
  EXPECT_NEAR(rider.body.Position().z - lorry.body.Position().z, 0, 0.1f);
  WheelHit hit;
  ASSERT_TRUE(rider.frontLeft.GetGroundHit(hit));
  EXPECT_EQ(hit.collider, &lorry.box);

  // The front axle starts 7.9 - 0.75 - 6 = 1.15 m behind the lorry. The bike is 8 m/s faster, so
  // it strikes within 0.15 s.
  TestBike below(world, {{0, 0, lorry.body.Position().z - 7.9f}, NoRotation});
  below.body.velocity = {0, 0, 33};
  for (int i = 0; i < 50; ++i) {
    lorry.Drive();
    world.Step();
    ASSERT_LT(below.body.Position().y, 0.5f);
    ASSERT_GT(below.body.velocity.z, 15);
  }
}

TEST_F(RaceTrack, a_wall_does_not_count_as_ground) {
  // A plane whose face is turned toward -x, at x = 2.
  PhysicsCollider wall(world, ColliderShape::Plane(), {{2, 0, 0}, FromToRotation(Up, -Right)});
  wall.SetLayer(RoadLayer);
  // The bike points up and toward the wall.
  TestBike bike(world, {{1.6f, 3, 0}, FromEuler(-45, 90, 0)});
  world.Step();
  EXPECT_FALSE(bike.IsGrounded());
}

TEST_F(RaceTrack, motor_steering_and_brakes_move_a_bike_as_expected) {
  TestBike car(world);
  // The usual 20 would resist the turn that is checked below.
  car.body.angularDrag = 1;
  for (PhysicsWheel* wheel : {&car.rearLeft, &car.rearRight}) wheel->motorTorque = 800;
  Steps(100);
  // Two wheels with 800 Nm at a radius of 0.33 m push 1250 kg for 2 s: about 7.8 m/s.
  EXPECT_NEAR(car.body.velocity.z, 2 * 800 / 0.33f / 1250 * 2, 1);
  for (PhysicsWheel* wheel : {&car.frontLeft, &car.frontRight}) wheel->steerAngle = 10;
  Steps(50);
  EXPECT_GT(car.body.angularVelocity.y, 0.2f) << "to the right";
  EXPECT_GT(car.body.Position().x, 0.3f);
  for (PhysicsWheel* wheel : car.body.Wheels()) wheel->motorTorque = 0, wheel->brakeTorque = 3000;
  Steps(100);
  // The length, not z, because the bike has turned by now.
  EXPECT_LT(Length(car.body.velocity), 0.05f);
}

}  // namespace
}  // namespace engine
