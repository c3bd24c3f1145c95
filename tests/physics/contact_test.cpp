/*
 * Tests what the world reports when colliders touch, and which of them touch at all. A test places
 * bikes, cars or boxes on the road of the `RaceTrack` fixture, steps the world and reads the
 * contacts after each step. Some tests check the numbers in a report, such as impulse, normal and
 * phase. Others check only the motion, to see whether layers, ignored pairs and materials have the
 * right effect.
 */
#include "race_track.h"

namespace engine {
namespace {

TEST_F(RaceTrack, both_sides_of_a_hit_get_its_whole_impulse) {
  TestBike bike(world);
  PhysicsBody car(world, {{0.3f, 0, 8}, NoRotation});
  car.mass = 1500;
  car.useGravity = false;
  PhysicsCollider box(car, ColliderShape::Box({1.8f, 1.3f, 4.2f}, {0, 0.9f, 0}));
  box.SetLayer(CarLayer);
  // Keeps the road from pushing the car. Together with zero drag and no gravity, this leaves the
  // bike as the only thing that changes the car's momentum, so mass times velocity must equal the
  // impulse.
  world.layers.SetMeeting(CarLayer, RoadLayer, false);
  bike.body.drag = car.drag = 0;
  bike.body.velocity = {0, 0, 80};
  for (int i = 0; i < 20 && !ContactOf(car); ++i) world.Step();

  const Contact* got = ContactOf(car);
  const Contact* gave = ContactOf(bike.body);
  ASSERT_TRUE(got && gave);
  EXPECT_NEAR(Distance(got->impulse, car.mass * car.velocity), 0, 50);
  EXPECT_GT(got->impulse.z, 40000);
  EXPECT_EQ(got->impulse, -gave->impulse);
  EXPECT_EQ(got->other, &bike.capsule);
  EXPECT_EQ(gave->otherBody, &car);
  EXPECT_NEAR(gave->relativeVelocity.z, -80, 1) << "the car came at the bike";
  ASSERT_GT(gave->pointCount, 0);
  EXPECT_LT(gave->points[0].normal.z, -0.9f) << "away from the car";
  EXPECT_NEAR(gave->points[0].position.z, 8 - 2.1f, 0.05f);
}

TEST_F(RaceTrack, a_crate_that_stands_on_four_corners_reports_its_whole_weight) {
  PhysicsBody crate(world, {{0, 1, 0}, NoRotation});
  crate.mass = 100;
  const PhysicsCollider box(crate, ColliderShape::Box({2, 2, 2}));
  Steps(20);
  const Contact* contact = ContactOf(crate, TouchPhase::Stay);
  ASSERT_TRUE(contact);
  // The weight over one step is 100 * 9.81 * 0.02 = 19.6 N s. A report of just one corner would
  // give about 4.9 and fail.
  EXPECT_NEAR(contact->impulse.y, crate.mass * 9.81f * PhysicsWorld::StepTime, 1);
}

TEST_F(RaceTrack, no_crash_is_missed_at_any_speed) {
  struct Case {
    const char* what;
    Vector3 size;
    // Speeds are in m/s along z, so a negative `otherSpeed` comes towards the bike. `aside` is the
    // distance in metres between the middle of the obstacle and the line of the bike.
    float leastSpeed, mostSpeed, otherSpeed, aside;
  };
  const Case cases[] = {
      {"an oncoming car", {1.8f, 1.3f, 4.2f}, 100, 105, -25, 0.5f},
      {"the corner of a car, 0.15 m of it", {1.8f, 1.3f, 4.2f}, 100, 125, 25, 0.9f + 0.27f - 0.15f},
      {"a barrier 0.3 m thick", {3, 1, 0.3f}, 100, 123, 0, 0},
      {"a post 0.2 m thick", {0.2f, 2, 0.2f}, 100, 105, 0, 0.1f},
  };
  random::Seed(7);
  for (const Case& test : cases) {
    int missed = 0;
    for (int i = 0; i < 100; ++i) {
      // The closing speed reaches 130 m/s, which is 2.6 m in one step and far more than a post is
      // thick. Starting anywhere within 3 m lets the steps end at every distance from the
      // obstacle.
      TestBike bike(world, {{0, 0, random::Range(-3.f, 0.f)}, NoRotation});
      bike.body.velocity = {0, 0, random::Range(test.leastSpeed, test.mostSpeed)};
      TestCar other(world, {{test.aside, 0, 15}, NoRotation}, test.otherSpeed);
      other.box.SetShape(ColliderShape::Box(test.size, {0, test.size.y / 2, 0}));
      bool isHit = false;
      for (int step = 0; step < 30 && !isHit; ++step) {
        other.Drive();
        world.Step();
        // A light touch is not enough. The crash must also be felt, so a weak impulse counts as
        // missed.
        isHit = ContactOf(bike.body) && Length(ContactOf(bike.body)->impulse) > 8000;
      }
      missed += !isHit;
    }
    EXPECT_EQ(missed, 0) << test.what;
  }
}

TEST_F(RaceTrack, a_bike_passes_through_a_gap_that_is_a_centimetre_wider) {
  for (float overlap : {-0.01f, 0.02f}) {
    TestBike bike(world);
    bike.body.velocity = {0, 0, 100};
    TestCar car(world, {{0.9f + 0.27f - overlap, 0, 15}, NoRotation});
    bool isHit = false;
    for (int i = 0; i < 20; ++i) {
      world.Step();
      isHit = isHit || ContactOf(bike.body);
    }
    EXPECT_EQ(isHit, overlap > 0);
  }
}

TEST_F(RaceTrack, a_kinematic_car_hits_as_hard_as_a_free_one) {
  // `closing` is how much faster than the car the bike is, m/s. `impulse` is how hard the hit would
  // be for a car that can move freely, N s.
  for (auto [closing, impulse] : {std::pair(8.f, 4870.f), {13.f, 7900.f}, {75.f, 45350.f}}) {
    TestBike bike(world, {{0, 0, 0}, NoRotation});
    TestCar car(world, {{0, 0, 6}, NoRotation}, 25);
    float got = 0;
    for (int i = 0; i < 100 && !got; ++i) {
      // Set anew before each step, so that nothing slows the bike on its way and it hits with
      // exactly the closing speed of the case.
      bike.body.velocity = {0, 0, 25 + closing};
      car.Drive();
      world.Step();
      if (const Contact* contact = ContactOf(bike.body)) got = Length(contact->impulse);
    }
    EXPECT_NEAR(got, impulse, impulse * 0.04f) << closing << " m/s";
    EXPECT_EQ(car.body.velocity.z, 25);
  }
}

TEST_F(RaceTrack, a_scrape_begins_once_and_ends_five_steps_after_the_last_touch) {
  // The turn by 90 degrees makes the plane a wall at x = 1 that faces the bike.
  PhysicsCollider wall(world, ColliderShape::Plane(), {{1, 0, 0}, FromEuler(0, 0, 90)});
  TestBike bike(world);
  for (PhysicsWheel* wheel : bike.body.Wheels()) wheel->sidewaysFriction.stiffness = 0;
  bike.body.velocity = {2, 0, 60};
  std::map<TouchPhase, int> reports;
  // For 100 steps, every third push pulls the bike away from the wall, yet this must not count as
  // a new touch. Then the bike leaves for good, and the last 50 steps give the contact time to
  // end.
  for (int i = 0; i < 150; ++i) {
    // Pushes the bike against the wall again and again.
    if (i < 100) bike.body.AddForce({i % 3 ? 9000.f : -3000.f, 0, 0});
    if (i == 100) bike.body.AddForce({-3, 0, 0}, ForceMode::VelocityChange);
    world.Step();
    for (const Contact& contact : world.Contacts()) {
      if (contact.body == &bike.body && contact.other == &wall) ++reports[contact.phase];
    }
  }
  EXPECT_EQ(reports[TouchPhase::Begin], 1);
  EXPECT_EQ(reports[TouchPhase::End], 1);
  EXPECT_GT(reports[TouchPhase::Stay], 5);
}

TEST_F(RaceTrack, layers_and_ignored_pairs_can_change_at_any_time) {
  PhysicsBody box(world, {{0, 0.5f, 0}, NoRotation});
  PhysicsCollider solid(box, ColliderShape::Box({1, 1, 1}));
  // Tells whether the road lets the box through. Free fall covers about 0.8 m in these 20 steps,
  // so the box gets from 0.5 m to below zero. The velocity is cleared because an earlier fall may
  // have left some.
  const auto falls = [&] {
    box.SetPosition({0, 0.5f, 0});
    box.velocity = Zero;
    Steps(20);
    return box.Position().y < 0;
  };
  EXPECT_FALSE(falls());
  world.layers.SetName(5, "ghosts");
  world.layers.SetName(RoadLayer, "level");
  world.layers.SetMeeting(world.layers.Number("ghosts"), world.layers.Number("level"), false);
  EXPECT_FALSE(falls());
  solid.SetLayer(5);
  EXPECT_TRUE(falls());
  world.layers.SetMeeting(5, RoadLayer, true);
  EXPECT_FALSE(falls());
  solid.Ignore(road);
  EXPECT_TRUE(falls());
  solid.Ignore(road, false);
  EXPECT_FALSE(falls());
  box.detectCollisions = false;
  EXPECT_TRUE(falls());
  EXPECT_THROW(world.layers.Number("gosts"), std::out_of_range);
}

TEST_F(RaceTrack, each_part_of_a_body_has_its_own_layer_and_friction) {
  // The road only stops `box`. The other part, `foot`, falls through it.
  PhysicsBody body(world, {{0, 1, 0}, NoRotation});
  PhysicsCollider foot(body, ColliderShape::Box({0.2f, 1, 0.2f}, {0, -0.5f, 0}));
  PhysicsCollider box(body, ColliderShape::Box({2, 1, 2}, {0, 0.5f, 0}));
  foot.SetLayer(5);
  world.layers.SetMeeting(5, RoadLayer, false);
  Steps(100);
  // The bottom of `box` is level with the body's origin, so the body comes to rest at 0. If the
  // road held `foot`, it would stay at 1.
  EXPECT_NEAR(body.Position().y, 0, 0.02f);

  const auto slide = [&](PhysicsMaterial material) {
    box.SetMaterial(material);
    body.SetPose({{0, 0, 0}, NoRotation});
    body.velocity = {0, 0, 5};
    Steps(25);
    return body.velocity.z;
  };
  EXPECT_NEAR(slide({.friction = 0.6f}), 5 - 0.6f * 9.81f * 0.5f, 0.35f);
  // The road's own friction is 0.6, so the pair gets (0.2 + 0.6) / 2 = 0.4. After half a second
  // about 3 m/s are left.
  EXPECT_NEAR(slide({.friction = 0.2f}), 5 - 0.4f * 9.81f * 0.5f, 0.35f) << "the average of both";
  EXPECT_NEAR(slide({.friction = 0.9f, .slidesOn = LayerBit(RoadLayer)}), 5, 0.02f);
}

TEST_F(RaceTrack, bikes_that_push_each_other_aside_do_not_lift_each_other) {
  for (const float behind : {0.f, 1.5f}) {
    TestBike bike(world), other(world, {{0.6f, -0.1f, -behind}, NoRotation});
    bike.capsule.SetMaterial({.pushesAside = LayerBit(BikeLayer)});
    other.capsule.SetMaterial({.pushesAside = LayerBit(BikeLayer)});
    Steps(50);
    const float height = bike.body.Position().y;
    for (int i = 0; i < 50; ++i) {
      // Set before each step, so that the push goes on although the contact slows this bike.
      other.body.velocity.x = -3;
      world.Step();
      EXPECT_NEAR((bike.body.Rotation() * Forward).y, 0, 0.03f) << behind;
      EXPECT_LT(bike.body.Position().y, height + 0.02f) << behind;
    }
    EXPECT_LT(bike.body.Position().x, -0.1f) << "pushed aside";
  }
}

}  // namespace
}  // namespace engine
