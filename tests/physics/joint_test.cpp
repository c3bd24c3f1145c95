/*
 * Tests joints between bodies, first one by one and then in a whole ragdoll. `Limb` pairs a body
 * with its collider, and `Rider` links 11 of them into a `JointedFigure`. The tests push or throw
 * the limbs for many steps. Then they check that the angles stay within the limits and that the
 * two sides of a joint don't drift apart, which `Gap` and `WidestGap` measure.
 */
#include "engine/physics/jointed_figure.h"
#include "race_track.h"

namespace engine {
namespace {

enum { RiderLayer = 17 };

struct Limb {
  Limb(PhysicsWorld& world, const ColliderShape& shape, float mass, Vector3 place,
       Quaternion turn = NoRotation)
      : body(world, {place, turn}), collider(body, shape) {
    body.mass = mass;
  }
  // Must stay above `collider`, which is built from it.
  PhysicsBody body;
  PhysicsCollider collider;
};

TEST(Joints, a_hinge_turns_around_its_axis_within_its_limits) {
  PhysicsWorld world;
  world.gravity = Zero;
  for (float push : {1.f, -1.f}) {
    Limb post(world, ColliderShape::Box({1, 1, 1}), 1000, {0, 0, 0});
    post.body.isKinematic = true;
    Limb door(world, ColliderShape::Box({1, 1, 0.1f}), 5, {1, 0, 0});
    // The anchor is in the door's own space. The door's middle is at x = 1, so the hinge sits at x
    // = 0.5, on the face of the post.
    PhysicsJoint hinge(door.body, &post.body, JointSettings::Hinge({-0.5f, 0, 0}, Up, -10, 60));
    for (int i = 0; i < 200; ++i) {
      door.body.AddTorque({0, push * 10, 0});
      world.Step();
    }
    // Brings the angle into the range around zero, so that a door at 350 degrees compares as -10.
    const float angle = DeltaAngle(0, ToEuler(door.body.Rotation()).y);
    EXPECT_NEAR(angle, push > 0 ? 60 : -10, 3);
    EXPECT_LT(Length(hinge.Gap()), 0.01f);
  }
}

TEST(Joints, a_cone_limits_how_far_a_limb_bends_and_twists) {
  PhysicsWorld world;
  world.gravity = Zero;
  Limb trunk(world, ColliderShape::Box({1, 1, 1}), 1000, {0, 0, 0});
  trunk.body.isKinematic = true;
  Limb arm(world, ColliderShape::Capsule(0.1f, 1, Zero, Axis::X), 3, {1, 0, 0});
  JointedFigure::CalmInertia(arm.body);
  PhysicsJoint shoulder(arm.body, &trunk.body,
                        JointSettings::Cone({-0.5f, 0, 0}, Right, Right, 40, 20));
  // Pushes for four seconds, so that the arm comes to lie against the limit, and returns its whole
  // bend in degrees, whatever the direction. The second push starts from where the first one left
  // the arm.
  const auto pushed = [&](Vector3 torque) {
    for (int i = 0; i < 200; ++i) arm.body.AddTorque(torque), world.Step();
    return Angle(arm.body.Rotation() * Right, Right);
  };
  EXPECT_NEAR(pushed({0, 5, 0}), 40, 4);
  EXPECT_NEAR(pushed({0, 0, -5}), 40, 4);
  arm.body.SetPose({{1, 0, 0}, NoRotation});
  arm.body.velocity = arm.body.angularVelocity = Zero;
  for (int i = 0; i < 200; ++i) arm.body.AddTorque({2, 0, 0}), world.Step();
  // A twist around the arm's own length leaves its `Right` axis in place, so it is measured on
  // `Up`.
  EXPECT_NEAR(Angle(arm.body.Rotation() * Up, Up), 20, 4);
}

TEST(Joints, fixed_and_ball_joints_hold_until_they_are_removed) {
  PhysicsWorld world;
  Limb hook(world, ColliderShape::Box({1, 1, 1}), 100, {0, 10, 0});
  hook.body.isKinematic = true;
  Limb lamp(world, ColliderShape::Box({0.2f, 0.2f, 0.2f}), 5, {0, 9, 1});
  Limb swing(world, ColliderShape::Capsule(0.2f, 2), 5, {0, 9, -1});
  PhysicsJoint fixed(lamp.body, &hook.body, JointSettings::Fixed());
  PhysicsJoint ball(swing.body, &hook.body, JointSettings::Ball({0, 0, 1}));
  PhysicsJoint pin(hook.body, nullptr, JointSettings::Fixed());
  for (int i = 0; i < 30; ++i) world.Step();
  EXPECT_NEAR(Distance(lamp.body.Position(), {0, 9, 1}), 0, 0.02f);
  EXPECT_GT(Distance(swing.body.Position(), {0, 9, -1}), 0.3f);
  EXPECT_LT(Length(ball.Gap()), 0.02f);
  swing.body.SetCenterOfMass({0, 0.05f, 0});  // moves only the centre of mass, not the joint
  world.Step();
  EXPECT_LT(Length(ball.Gap()), 0.02f);
  fixed.Disconnect();
  for (int i = 0; i < 50; ++i) world.Step();
  // One second of free fall is about 4.9 m, which takes the lamp from 9 m to about 4.
  EXPECT_LT(lamp.body.Position().y, 7);
}

/// A ragdoll of 80 kg that stands upright with lowered arms.
struct Rider {
  Rider(PhysicsWorld& world, Vector3 place, Quaternion turn)
      : pelvis(world, ColliderShape::Box({0.30f, 0.22f, 0.20f}), 8, place, turn),
        figure(world, pelvis.body, LayerBit(RoadLayer)) {
    // Adds a limb below `above`. `joint` and `center` are both in the space of the pelvis. The
    // limb gets the rotation of the pelvis, so their difference is the anchor in its own space.
    // For an upper arm this is 0.44 - 0.30 = 0.14, the top end of a bone of 0.28 m.
    const auto add = [&](Limb& above, const ColliderShape& shape, float mass, Vector3 joint,
                         Vector3 center, JointSettings settings) {
      const Pose& root = pelvis.body.GetPose();
      limbs.push_back(
          std::make_unique<Limb>(world, shape, mass, root.PointToWorld(center), root.rotation));
      settings.anchor = joint - center;
      figure.Add(limbs.back()->body, above.body, settings);
      // A plain `auto` return would drop the reference. The limb stays at its address while
      // `limbs` grows, because the vector holds pointers.
      return std::ref(*limbs.back());
    };
    const auto bone = [](float radius, float length) {
      return ColliderShape::Capsule(radius, length, Zero, Axis::Y);
    };
    Limb& chest = add(pelvis, ColliderShape::Box({0.36f, 0.32f, 0.22f}), 28.8f, {0, 0.12f, 0},
                      {0, 0.32f, 0}, JointSettings::Cone({}, Up, Up, 30, 25));
    add(chest, ColliderShape::Sphere(0.135f), 7.2f, {0, 0.5f, 0}, {0, 0.64f, 0},
        JointSettings::Cone({}, Up, Up, 40, 40));
    for (float side : {-1.f, 1.f}) {
      Limb& upper =
          add(chest, bone(0.05f, 0.28f), 2.4f, {side * 0.2f, 0.44f, 0}, {side * 0.2f, 0.30f, 0},
              JointSettings::Cone({}, -Up, Vector3(side * 0.6f, -0.25f, 0.76f), 95, 50));
      add(upper, bone(0.045f, 0.28f), 2, {side * 0.2f, 0.16f, 0}, {side * 0.2f, 0.02f, 0},
          JointSettings::Hinge({}, -Right, 0, 140));
      Limb& thigh =
          add(pelvis, bone(0.075f, 0.44f), 8.8f, {side * 0.1f, -0.05f, 0}, {side * 0.1f, -0.27f, 0},
              JointSettings::Cone({}, -Up, Vector3(side * 0.25f, -0.6f, 0.75f), 85, 30));
      // Knees turn around `Right` and elbows around `-Right`, so they bend in opposite directions.
      // Both limits start at 0, which keeps them from bending the wrong way.
      add(thigh, bone(0.058f, 0.44f), 4.8f, {side * 0.1f, -0.49f, 0}, {side * 0.1f, -0.71f, 0},
          JointSettings::Hinge({}, Right, 0, 145));
    }
    for (PhysicsBody* body : figure.Bodies()) {
      body->maxAngularVelocity = 20;
      body->angularDrag = 0.6f;
      body->drag = 0.3f;
      body->Colliders().front()->SetLayer(RiderLayer);
      body->Colliders().front()->SetMaterial({.friction = 0.8f});
      JointedFigure::CalmInertia(*body);
    }
  }

  Limb pelvis;
  JointedFigure figure;
  std::vector<std::unique_ptr<Limb>> limbs;
};

TEST_F(RaceTrack, two_hundred_thrown_riders_stay_in_one_piece_and_above_the_road) {
  road.SetEnabled(false);
  const auto mesh = std::make_shared<CollisionMesh>(
      std::vector<Vector3>{{-20, 0, 0}, {20, 0, 0}, {20, 0, 250}, {-20, 0, 250}},
      std::vector<int>{0, 2, 1, 0, 3, 2});
  std::vector<std::unique_ptr<PhysicsCollider>> ground;
  // The pieces reach from z = -250 to 1000. The fastest rider gets 120 * 5 = 600 m far at most, so
  // none can leave the ground.
  for (int piece = -1; piece < 4; ++piece) {
    ground.push_back(std::make_unique<PhysicsCollider>(world, ColliderShape::Mesh(mesh),
                                                       Pose{{0, 0, piece * 250.f}, NoRotation}));
    ground.back()->SetLayer(RoadLayer);
  }
  // Limbs overlap where they are joined. The chest reaches 0.18 m to the side and an upper arm
  // begins at 0.15 m, so they would push each other apart.
  world.layers.SetMeeting(RiderLayer, RiderLayer, false);
  random::Seed(11);
  int torn = 0, sunk = 0;
  for (int i = 0; i < 200; ++i) {
    const float speed = random::Range(14.f, 120.f);
    Rider rider(world, {0, 1.1f, 0}, FromEuler(random::Range(0.f, 50.f), 0, 0));
    rider.figure.SetVelocity({random::Range(-3.f, 3.f), 3, speed});
    for (PhysicsBody* body : rider.figure.Bodies())
      body->angularVelocity = {random::Range(2.f, 6.f), 0, 0};
    TestCar car(world, {{0.4f, 0, 4}, NoRotation}, random::Range(-25.f, 25.f));
    float widest = 0, lowest = 1;
    for (int step = 0; step < 250; ++step) {
      car.Drive();
      world.Step();
      widest = std::max(widest, rider.figure.WidestGap());
      for (PhysicsBody* body : rider.figure.Bodies()) {
        // `std::min` and `std::max` would skip a NaN here, because each comparison with it is
        // false. Without this check a broken rider could pass.
        ASSERT_TRUE(IsFinite(body->Position())) << "throw " << i;
        lowest = std::min(lowest, body->Position().y);
      }
    }
    torn += widest > 0.25f;
    sunk += lowest < 0.0f;
  }
  EXPECT_EQ(torn, 0);
  EXPECT_EQ(sunk, 0);
}

}  // namespace
}  // namespace engine
