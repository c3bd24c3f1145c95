// Tests physics together with the scene: components, positions of objects, and callbacks.
#include <gtest/gtest.h>

#include "engine/animation/animation_system.h"
#include "engine/log.h"
#include "engine/physics/joint.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

// Writes down each touch as a word and the other object's name, in the order of arrival, so that a
// test can compare a whole sequence. `impulse` and `layerHit` keep only the latest hit.
class Witness : public Component, public TouchListener {
 public:
  std::vector<std::string> diary;
  Vector3 impulse{0, 0, 0};
  // No hit yet. 0 would not do, because it is a layer that objects really use.
  int layerHit = -1;

  void OnCollisionEnter(const Collision& collision) override {
    diary.push_back("hit " + collision.object.name);
    impulse = collision.impulse;
    // The layer is that of the collider that was struck. Its object can be a child of
    // `collision.object`, whose name goes into the diary, so the two can tell of different
    // objects.
    layerHit = collision.collider->object.layer;
  }
  void OnCollisionExit(const Collision& collision) override {
    diary.push_back("left " + collision.object.name);
  }
  void OnTriggerEnter(Collider& other) override { diary.push_back("in " + other.object.name); }
  void OnTriggerExit(Collider& other) override { diary.push_back("out " + other.object.name); }
};

class ScenePhysics : public testing::Test {
 protected:
  // The road is a plane without a body and its surface is at y = 0, so a box of size 1 stands on
  // it with its middle at 0.5.
  ScenePhysics() {
    services.AddInstance(world);
    services.Add<Physics>();
    world.Create("Road", [](SceneObject& road) { road.Add<PlaneCollider>(); });
  }

  // The box gets its pose from `Create`, so it is in its place from the start. It already has a
  // `Witness`; a test that adds another one finds its own at index 1.
  SceneObject& Box(std::string name, Vector3 place, Vector3 size = One) {
    return world.Create(
        name,
        [&](SceneObject& box) {
          box.Add<Witness>();
          box.Add<BoxCollider>().size = size;
          box.Add<RigidBody>().mass = 10;
        },
        nullptr, Pose{place, NoRotation});
  }

  // Must stand before `world`: members are constructed in this order and destroyed in reverse, and
  // the world holds the address of the container.
  Container services;
  World world{&services};
};

// Frames and physics steps do not coincide. With steps of 0.02 s, a position taken straight from
// the last step would jump by 1.8 m in some frames and by 0 in others. In between, the object must
// be shown at 90 / 60 = 1.5 m per frame.
TEST_F(ScenePhysics, objects_move_evenly_between_two_physics_steps) {
  SceneObject& bike = Box("Bike", {0, 5, 0});
  auto body = bike.Get<RigidBody>();
  body->useGravity = false;
  body->velocity = {0, 0, 90};
  world.Run(0.1);
  float last = bike.transform.Position().z;
  for (int frame = 0; frame < 30; ++frame) {
    world.Frame();
    const float now = bike.transform.Position().z;
    EXPECT_NEAR(now - last, 1.5f, 0.01f) << "the same way in every frame of 1/60 s";
    last = now;
  }
}

TEST_F(ScenePhysics, moving_an_object_moves_its_body_and_keeps_the_velocity) {
  SceneObject& bike = Box("Bike", {0, 5, 0});
  auto body = bike.Get<RigidBody>();
  body->useGravity = false;
  body->velocity = {0, 0, 10};
  world.Run(0.11);
  // The body has come about 1.1 m far by now, so a z of exactly 1 shows that it took over the new
  // position before any further step.
  bike.transform.SetPosition({0, 5, 1});
  // The ray ends at y = 5, inside the box and far above the road, so only the box can answer it.
  EXPECT_TRUE(services.Get<Physics>().Raycast({0, 10, 1}, -Up, 5)) << "at once";
  EXPECT_NEAR(body->Position().z, 1, 1e-5);
  world.Run(0.5);
  // 1 m from the move and 10 m/s * 0.5 s. The tolerance leaves room for about one frame of travel.
  EXPECT_NEAR(bike.transform.Position().z, 6, 0.2f);
  EXPECT_NEAR(body->velocity.z, 10, 1e-4);

  const float z = bike.transform.Position().z;
  bike.transform.SetEuler({0, 90, 0});  // a turn must not reset the position
  world.Run(0.5);
  // The velocity is in world space, so the turned object still goes along z. The tolerance is much
  // smaller than the 0.2 m of one step, so a turn that also wrote back a slightly older position
  // would be noticed.
  EXPECT_NEAR(bike.transform.Position().z - z, 5, 0.01f);
  EXPECT_NEAR(bike.transform.Euler().y, 90, 0.01f);

  // The other direction: a position set on the body shows in the transform at once, without a
  // frame in between.
  body->SetPosition({0, 5, 400});
  EXPECT_EQ(bike.transform.Position().z, 400);
}

/// Moves its object a little in each frame, or in each step of the physics. Like a lift.
class Lift : public Component {
 public:
  // Chooses which callback moves the object. Both rise by 1 m/s, because `Time::Delta()` is the
  // length of a frame in the one and of a physics step in the other.
  bool isInStep = false;
  void OnUpdate() override {
    if (!isInStep) transform.Translate(Up * Time::Delta());
  }
  void OnPhysicsStep() override {
    if (isInStep) transform.Translate(Up * Time::Delta());
  }
};

/// Moves an object for the picture. If `asks`, then looks for what is below the object.
class ShownHigher : public PoseSolver {
 public:
  // The only difference between the two runs that the test compares.
  bool asks = false;

 protected:
  void AddMotion() override {
    world.System<AnimationSystem>().MoveInPicture(object, {.position = Up});
    // The ray is cast while the picture of the object is shifted. A query takes notice of moved
    // transforms at once, so it could mistake this shift for a real move and lift the body.
    if (asks) world.Services()->Get<Physics>().Raycast(transform.Position(), -Up, 50);
  }
};

TEST(PictureQueries, change_nothing_that_happens_later) {
  const auto heightOfCrate = [](bool asks) {
    Container services;
    World world(&services);
    services.AddInstance(world);
    services.Add<Physics>();
    SceneObject& crate = world.Create("Crate", [&](SceneObject& made) {
      made.Add<RigidBody>();
      made.Add<ShownHigher>().asks = asks;
    });
    world.Run(0.5);
    return crate.Get<RigidBody>()->Position().y;
  };
  // Exactly equal, not nearly: both crates fall freely through the same steps, so any difference
  // would come from the ray.
  EXPECT_EQ(heightOfCrate(true), heightOfCrate(false));
}

// Covers the four pairs of frame or step, dynamic or kinematic. The boxes stay in the world until
// the end, so each gets its own corner of a 10 m square and cannot touch the others.
TEST_F(ScenePhysics, an_object_moved_in_small_steps_arrives_in_time) {
  for (bool isInStep : {false, true}) {
    for (bool isKinematic : {false, true}) {
      SceneObject& box = Box("Box", {isInStep * 10.f, 1, isKinematic * 10.f});
      box.Get<RigidBody>()->useGravity = false;
      box.Get<RigidBody>()->isKinematic = isKinematic;
      box.Add<Lift>().isInStep = isInStep;
      world.Run(2);
      // 1 m at the start and 1 m/s for 2 s. Transform and body are both checked, as one could lag
      // behind the other or lose some of the small moves.
      EXPECT_NEAR(box.transform.Position().y, 3, 0.05f) << isInStep << isKinematic;
      EXPECT_NEAR(box.Get<RigidBody>()->Position().y, 3, 0.05f) << isInStep << isKinematic;
    }
  }
}

TEST_F(ScenePhysics, both_sides_are_told_of_hits_and_triggers) {
  SceneObject& car = Box("Car", {0, 0.5f, 5});
  // So heavy that the bike hardly moves it. The bike then loses its whole speed, which makes the
  // impulse easy to foresee.
  car.Get<RigidBody>()->mass = 1e6f;
  SceneObject& bumper = car.Child("Bumper", [](SceneObject& bumper) {
    bumper.layer = 9;
    // The front of the bumper is at z = 5 - 1 - 0.4 = 3.6 and that of the car's own box at 4.5, so
    // the bike strikes the bumper first.
    bumper.transform.SetLocalPosition({0, 0, -1});
    bumper.Add<SphereCollider>().radius = 0.4f;
    bumper.Add<Witness>();
  });
  SceneObject& coin = world.Create("Coin", [](SceneObject& coin) {
    coin.transform.SetPosition({0, 0.5f, 1.5f});
    coin.Add<SphereCollider>().isTrigger = true;
    coin.Add<Witness>();
  });
  SceneObject& bike = Box("Bike", {0, 0.5f, 0});
  world.Run(0.1);
  auto& seen = *bike.Get<Witness>();
  // Removes what the bike noted while it settled on the road, so that the diary below starts with
  // the ride.
  seen.diary.clear();
  seen.SetEnabled(false);  // a disabled component still gets touches, but it is not updated
  auto body = bike.Get<RigidBody>();
  body->velocity = {0, 0, 20};
  world.Run(0.5);
  // Back through the coin. The contact with the car ends only now, so "left Car" comes before the
  // second "in Coin".
  body->velocity = {0, 0, -20};
  world.Run(0.5);
  EXPECT_EQ(seen.diary, (std::vector<std::string>{"in Coin", "out Coin", "hit Car", "left Car",
                                                  "in Coin", "out Coin"}));
  // 10 kg * 20 m/s, directed against the ride.
  EXPECT_NEAR(seen.impulse.z, -200, 30);
  EXPECT_EQ(seen.layerHit, 9) << "the bumper, though the car was hit";
  EXPECT_EQ(coin.Get<Witness>()->diary.front(), "in Bike");
  // Only the last entry, because the car may have noted the road before.
  EXPECT_EQ(car.Get<Witness>()->diary.back(), "left Bike");
  EXPECT_TRUE(bumper.Get<Witness>()->diary.empty()) << "collisions reach the body's object";
}

TEST_F(ScenePhysics, colliders_layers_and_scales_can_change_at_any_time) {
  SceneObject& box = Box("Box", {0, 5, 0});
  box.Get<RigidBody>()->isKinematic = true;
  auto& physics = services.Get<Physics>();
  // Returns the height of the first surface below y = 20. The run lets the change reach the
  // physics. The mask leaves out layer 7, and a ray of 50 m reaches the road, so there is a hit
  // even when the box is not found; the result is then 0.
  const auto height = [&] {
    world.Run(0.05);
    const auto hit = physics.Raycast({0, 20, 0}, -Up, 50, ~LayerBit(7));
    return 20 - hit->distance;
  };
  auto collider = box.Get<BoxCollider>();
  EXPECT_NEAR(height(), 5.5f, 1e-3);
  collider->size = {1, -3, 1};  // a negative size must work like a positive one
  // 5 + 3 / 2 = 6.5.
  EXPECT_NEAR(height(), 6.5f, 1e-3);
  collider->center = {0, 1, 0};
  EXPECT_NEAR(height(), 7.5f, 1e-3);
  box.transform.SetLocalScale({1, 2, 1});
  // The scale stretches the centre as well as the size: 5 + 2 * (1 + 1.5) = 10.
  EXPECT_NEAR(height(), 10, 1e-3);
  box.layer = 7;
  EXPECT_NEAR(height(), 0, 1e-3);
  box.layer = 0;
  // Rays pass through a trigger, so the road is found.
  collider->isTrigger = true;
  EXPECT_NEAR(height(), 0, 1e-3);
  collider->isTrigger = false;
  collider->SetEnabled(false);
  EXPECT_NEAR(height(), 0, 1e-3);
  collider->SetEnabled(true);
  EXPECT_NEAR(height(), 10, 1e-3);
  box.SetActive(false);
  EXPECT_NEAR(height(), 0, 1e-3);
}

TEST_F(ScenePhysics, a_body_added_later_takes_over_the_colliders_and_returns_them) {
  SceneObject& fence = world.Create("Fence", [](SceneObject& fence) {
    fence.transform.SetPosition({0, 3, 0});
    fence.Child("Board").Add<BoxCollider>();
  });
  auto board = fence.GetInChildren<BoxCollider>();
  world.Run(0.2);
  // Without a body above it, the collider stands still in the world and has no body to name.
  EXPECT_FALSE(board->Body());
  fence.Add<RigidBody>();
  world.Run(0.5);
  EXPECT_LT(board->transform.Position().y, 2.5f) << "it falls";
  fence.Get<RigidBody>()->Destroy();
  // Lets the removal of the body take effect before the height is read.
  world.Run(0.1);
  const float y = fence.transform.Position().y;
  world.Run(0.5);
  EXPECT_EQ(fence.transform.Position().y, y) << "the fence stays in the air again";
  // The ray ends at y + 0.4, just under the top of the board at y + 0.5. For y = 1.5 it stops at
  // 1.9, so it cannot hit the road instead.
  EXPECT_TRUE(services.Get<Physics>().Raycast({0, 10, 0}, -Up, 9.6f - y));
}

// The holder has no body of its own, so its part must look further up. Moving the holder, not the
// part, checks that a change higher in the tree is noticed too.
TEST_F(ScenePhysics, colliders_and_wheels_belong_to_the_body_of_their_parent) {
  SceneObject& first = Box("First", {0, 20, 0});
  SceneObject& second = Box("Second", {9, 20, 0});
  SceneObject& holder = first.Child("Holder");
  SceneObject& part = holder.Child("Part", [](SceneObject& part) {
    part.Add<SphereCollider>();
    part.Add<WheelCollider>();
  });
  world.Run(0.05);
  EXPECT_EQ(part.Get<SphereCollider>()->Body(), first.Get<RigidBody>());
  holder.SetParent(&second);
  world.Run(0.05);
  EXPECT_EQ(part.Get<SphereCollider>()->Body(), second.Get<RigidBody>());
  EXPECT_EQ(part.Get<WheelCollider>()->Body(), second.Get<RigidBody>().Get());
  holder.SetParent(nullptr);
  world.Run(0.05);
  EXPECT_FALSE(part.Get<SphereCollider>()->Body());
  EXPECT_FALSE(part.Get<WheelCollider>()->Body());
}

TEST_F(ScenePhysics, wheels_carry_the_body_above_them) {
  SceneObject& car = Box("Car", {0, 0.5f, 0}, {1.6f, 0.6f, 4});
  auto body = car.Get<RigidBody>();
  body->mass = 1200;
  for (Vector3 place : {Vector3(-0.8f, 0, 1.5f), Vector3(0.8f, 0, 1.5f), Vector3(-0.8f, 0, -1.5f),
                        Vector3(0.8f, 0, -1.5f)}) {
    car.Child("Wheel", [&](SceneObject& wheel) {
      wheel.transform.SetLocalPosition(place);
      // Each wheel carries 1200 * 9.81 / 4 = 2943 N, so this spring gives way by 0.1 m, which the
      // wheel reports as 0.5 below.
      wheel.Add<WheelCollider>().suspensionSpring.spring = 29430;
    });
  }
  world.Run(3);
  auto wheel = car.GetInChildren<WheelCollider>();
  EXPECT_TRUE(wheel->IsGrounded());
  EXPECT_NEAR(wheel->Compression(), 0.5f, 0.02f);
  // The bottom of the box is then at 0.43 - 0.3 = 0.13, clear of the road, so the wheels alone
  // carry it.
  EXPECT_NEAR(body->Position().y, 0.43f, 0.01f);
  WheelHit hit;
  ASSERT_TRUE(wheel->GetGroundHit(hit));
  // The hit names a collider of the physics; `Of` leads back to the component in the scene.
  EXPECT_EQ(Collider::Of(hit.collider)->object.name, "Road");
}

TEST_F(ScenePhysics, objects_can_be_added_removed_and_changed_in_any_order) {
  // A fixed seed repeats the same changes in every run, so the `i` of a failure can be reached
  // again.
  random::Seed(1);
  log::Capture log;  // catches the errors that some changes log, such as a joint without a body
  std::vector<Ref<SceneObject>> things;
  for (int i = 0; i < 3000; ++i) {
    // At most 4 m around a point 4 m above the road, so the things crowd together and touch.
    const Vector3 place = random::InsideUnitSphere() * 4.f + Up * 4.f;
    if (things.size() < 12) things.push_back(Box("Thing", place));
    const size_t index = random::Range(0, int(things.size()));
    Ref<SceneObject> thing = things[index];
    // Forgets things that are gone or about to go, so that the cases below work on a live one.
    // This also skips the frame of this pass.
    if (!thing || thing->IsDying()) {
      things.erase(things.begin() + index);
      continue;
    }
    const auto body = thing->Get<RigidBody>();
    switch (random::Range(0, 12)) {
      case 0:
        thing->Destroy();
        break;
      case 1:
        thing->SetActive(!thing->IsActiveItself());
        break;
      case 2:
        thing->transform.SetPosition(place);
        break;
      case 3:
        thing->layer = random::Range(0, 3);
        break;
      case 4:
        thing->Child("Part").Add<SphereCollider>().isTrigger = i % 2;
        break;
      case 5:
        if (body) body->Destroy();
        break;
      case 6:
        if (!body) thing->Add<RigidBody>();
        break;
      case 7:
        if (body) body->isKinematic = !body->isKinematic;
        break;
      case 8:
        // Sizes 0, 0.5 and 1. A box without any extent must not upset the physics, nor must the
        // scale 0 in the next case.
        thing->Get<BoxCollider>()->size = Vector3(i % 3 * 0.5f);
        break;
      case 9:
        thing->transform.SetLocalScale(Vector3(i % 5 * 0.5f));
        break;
      case 10: {
        const auto other = things[i % things.size()];
        if (body && other && other != thing && !thing->Get<Joint>()) {
          thing->Add<Joint>().connectedBody = other->Get<RigidBody>();
        }
        break;
      }
      case 11: {
        const auto other = things[i % things.size()];
        // Joins only things without a parent. Another root cannot be below `thing`, so no circle
        // of parents can arise.
        if (other && !other->IsDying() && other != thing && !other->Parent() && !thing->Parent())
          thing->SetParent(other.Get());
        break;
      }
    }
    // Only every third pass runs a frame, so several changes can pile up before the physics sees
    // them.
    if (i % 3 == 0) world.Frame();
    ASSERT_EQ(log.Errors().find("not a number"), std::string::npos) << i;
  }
}

TEST_F(ScenePhysics, a_joint_holds_while_both_bodies_exist) {
  SceneObject& hook = Box("Hook", {0, 10, 0});
  hook.Get<RigidBody>()->isKinematic = true;
  SceneObject& lamp = Box("Lamp", {0, 8, 0});
  auto& joint = lamp.Add<Joint>();
  joint.connectedBody = hook.Get<RigidBody>();
  joint.settings = JointSettings::Ball({0, 1, 0});
  world.Run(1);
  // Without the joint, the lamp would have fallen to the road in this second.
  EXPECT_NEAR(lamp.transform.Position().y, 8, 0.02f);
  joint.SetEnabled(false);
  world.Run(0.3);
  const float lower = lamp.transform.Position().y;
  EXPECT_LT(lower, 7.8f);
  // Takes away the speed of the fall, about 3 m/s, which would otherwise tug at the joint when it
  // holds again.
  lamp.Get<RigidBody>()->velocity = Zero;
  joint.SetEnabled(true);
  world.Run(1);
  EXPECT_NEAR(lamp.transform.Position().y, lower, 0.1f) << "held as it stood when it was joined";
  // The lamp keeps its joint component, but with one body gone there is nothing left to hold it.
  hook.Destroy();
  world.Run(0.5);
  EXPECT_LT(lamp.transform.Position().y, lower - 0.5f);
}

TEST_F(ScenePhysics, a_broken_collider_or_listener_is_logged_and_the_others_go_on) {
  struct Clumsy : Component, TouchListener {
    void OnCollisionEnter(const Collision&) override { throw std::runtime_error("dropped it"); }
  };
  log::Capture log;
  SceneObject& box = Box("Box", {0, 0.6f, 0});
  box.Add<Clumsy>();
  box.Add<Witness>();
  SceneObject& lost = Box("Lost", {5, 5, 5});
  // Without gravity it stays where it is, so its position can be compared exactly at the end.
  lost.Get<RigidBody>()->useGravity = false;
  // Must be refused: the object keeps its last valid position and the log names it.
  lost.transform.SetPosition({NAN, 0, 0});
  world.Create("Rock", [](SceneObject& rock) { rock.Add<MeshCollider>(); });
  world.Run(0.5);
  // Index 1 is the witness added after `Clumsy`, so it shows that the exception did not stop the
  // listeners that follow.
  EXPECT_EQ(box.GetAll<Witness>()[1]->diary, std::vector<std::string>{"hit Road"});
  EXPECT_NE(log.Errors().find("dropped it"), std::string::npos);
  EXPECT_NE(log.Errors().find("'Lost' was put"), std::string::npos);
  EXPECT_EQ(lost.transform.Position(), Vector3(5));
  EXPECT_NE(log.Errors().find("'Rock' has no mesh"), std::string::npos);
}

}  // namespace
}  // namespace engine
