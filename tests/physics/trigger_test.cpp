/*
 * Sends bodies through triggers on the race track and counts how often a touch begins, stays and
 * ends. The world lists the touches of its last step only, so the tests call `Add` after each step
 * that shall count. One test is about speed, where a body could jump over a thin trigger between
 * two steps; the other follows slow touches through all phases.
 */
#include "race_track.h"

namespace engine {
namespace {

struct Count {
  int begin = 0, stay = 0, end = 0;
};

// Sums up the touches of the last step as `trigger` sees them. A touch is listed once for each
// side, so the check of `collider` keeps it from counting twice. Without a `visitor`, all visitors
// count.
void Add(Count& count, const PhysicsWorld& world, const PhysicsCollider& trigger,
         const PhysicsCollider* visitor = nullptr) {
  for (const TriggerTouch& touch : world.TriggerTouches()) {
    if (touch.collider != &trigger || (visitor && touch.other != visitor)) continue;
    count.begin += touch.phase == TouchPhase::Begin;
    count.stay += touch.phase == TouchPhase::Stay;
    count.end += touch.phase == TouchPhase::End;
  }
}

TEST_F(RaceTrack, a_thin_trigger_notices_every_bike_at_130_metres_a_second) {
  random::Seed(3);
  Count still, moving;
  for (int i = 0; i < 200; ++i) {
    // In a step the bike goes 2.1 m, but ball and gate overlap along only 0.3 m. The random start
    // lets the crossing fall on different moments of a step.
    TestBike bike(world, {{0, 0, random::Range(-3.f, 0.f)}, NoRotation});
    bike.capsule.SetShape(ColliderShape::Sphere(0.1f, {0, 0.5f, 0}));
    bike.body.drag = 0;
    bike.body.velocity = {0, 0, 105};
    PhysicsCollider gate(world, ColliderShape::Box({4, 2, 0.1f}, {0, 1, 10}));
    gate.SetTrigger(true);
    // This trigger is part of a car that comes toward the bike.
    TestCar car(world, {{0, 0, 25}, NoRotation});
    car.box.SetShape(ColliderShape::Box({4, 2, 0.1f}, {0, 1, 0}));
    car.box.SetTrigger(true);
    for (int step = 0; step < 20; ++step) {
      // 0.5 m in a step of 0.02 s is 25 m/s, which together with the bike's 105 makes 130.
      car.body.SetPosition({0, 0, car.body.Position().z - 0.5f});
      world.Step();
      Add(still, world, gate, &bike.capsule);
      Add(moving, world, car.box, &bike.capsule);
    }
  }
  // Once for each bike: none missed and none told twice.
  EXPECT_EQ(still.begin, 200);
  EXPECT_EQ(still.end, 200);
  EXPECT_EQ(moving.begin, 200);
  EXPECT_EQ(moving.end, 200);
}

TEST_F(RaceTrack, a_trigger_and_its_visitor_are_told_of_entering_staying_and_leaving) {
  TestBike bike(world);
  // Reaches from z = 2 to 8, so the post is inside from the first step and the car, at 20, is not.
  PhysicsCollider sensor(bike.body, ColliderShape::Box({2, 1, 6}, {0, 1, 5}));
  sensor.SetTrigger(true);
  TestCar car(world, {{0, 0, 20}, NoRotation});
  PhysicsCollider post(world, ColliderShape::Box({0.2f, 2, 0.2f}, {0.5f, 1, 6}));

  world.Step();
  ASSERT_EQ(world.TriggerTouches().size(), 2u) << "both objects learn of the touch";
  EXPECT_EQ(world.TriggerTouches()[0].other, world.TriggerTouches()[1].collider);
  EXPECT_EQ(world.TriggerTouches()[0].phase, TouchPhase::Begin);
  Count count;
  car.body.SetPosition({0, 0, 9});
  for (int i = 0; i < 5; ++i) world.Step(), Add(count, world, sensor);
  EXPECT_EQ(count.begin, 1);
  // The post stays for 5 steps. The car enters in the first of them and stays for the other 4.
  EXPECT_EQ(count.stay, 5 + 4);
  car.box.SetEnabled(false);
  world.Step(), Add(count, world, sensor);
  EXPECT_EQ(count.end, 1);
  // Ends the touch with the post, though nothing has moved.
  world.layers.SetMeeting(0, 0, false);
  world.Step(), Add(count, world, sensor);
  EXPECT_EQ(count.end, 2);
  EXPECT_EQ(bike.body.velocity.z, 0) << "a trigger must not push";
}

}  // namespace
}  // namespace engine
