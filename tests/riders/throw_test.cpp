// Tests how a rider falls off a bike and gets back on.
#include <gtest/gtest.h>

#include "data/static_data_tables.h"
#include "held_bike.h"
#include "riders/ragdoll.h"

namespace game {
namespace {

using namespace engine;

class Throws : public testing::Test {
 protected:
  /// Builds a road whose surface has no thickness, as in the levels.
  Throws() {
    std::vector<Vector3> vertices;
    std::vector<int> indices;
    // Makes 21 rows of two vertices, from z = -100 to z = 900, on a road 120 m wide.
    for (int i = 0; i <= 20; ++i) {
      const float z = static_cast<float>(i) * 50 - 100;
      vertices.insert(vertices.end(), {{-60, 0, z}, {60, 0, z}});
      const int at = i * 2;
      // Two triangles join each row to the next. For the first row they are 0, 2, 1 and 1, 2, 3.
      // The last row has no successor, so it starts none.
      if (i < 20) indices.insert(indices.end(), {at, at + 2, at + 1, at + 1, at + 2, at + 3});
    }
    stage.scene.Create("Road", [&](SceneObject& road) {
      road.layer = Layer::Level;
      road.Add<MeshCollider>().mesh = std::make_shared<CollisionMesh>(vertices, indices);
    });
  }

  void Run(double seconds) {
    // Rounds instead of cutting off, because 1 / 60. * 60 may come out slightly below 1 and would
    // then run no frame at all.
    for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
      stage.scene.Frame(false);
  }

  Ref<SceneObject> PutCar(Vector3 place, float speed, Vector3 size = {1.8f, 1.3f, 4.6f}) {
    return stage.scene.Create(
        "Car",
        [&](SceneObject& car) {
          car.layer = Layer::Traffic;
          auto& body = car.Add<RigidBody>();
          body.mass = 1500;
          body.useGravity = false;
          // Together with the missing gravity this leaves only the way along the road, so a hit
          // cannot turn, lift or push the car aside.
          body.constraints = FreezePositionX | FreezePositionY | FreezeRotation;
          body.velocity = Forward * speed;
          auto& box = car.Add<BoxCollider>();
          // Leaves 10 cm of air below the car. With a height of 1.3 m the centre is at 0.75 m, and
          // the box reaches from 0.1 to 1.4 m.
          box.center = {0, size.y / 2 + 0.1f, 0};
          box.size = size;
        },
        nullptr, Pose{place});
  }

  Stage stage;
};

TEST_F(Throws, two_hundred_thrown_riders_come_to_rest_in_one_piece_on_the_road) {
  random::Seed(3);
  std::vector<std::unique_ptr<HeldBike>> bikes;
  // Twenty bikes stand 5 m apart, from x = -50 to x = 45, so all of them are above the road. Ten
  // rounds give the two hundred falls.
  for (int i = 0; i < 20; ++i)
    bikes.push_back(std::make_unique<HeldBike>(stage, Families[static_cast<size_t>(i) % 7],
                                               Vector3(static_cast<float>(i - 10) * 5, 0, 0)));
  int torn = 0, sunk = 0, restless = 0, high = 0;
  for (int round = 0; round < 10; ++round) {
    std::vector<Ref<SceneObject>> cars;
    for (auto& bike : bikes) {
      const float speed = random::Range(0.f, 110.f);
      const Vector3 place = bike->bike.transform.Position();
      // About 60 % of the riders meet a car. Its middle is 4.5 m ahead, so its rear end is 2.2 m
      // away, and a negative speed brings it towards the rider.
      if (random::Value() < 0.6f)
        cars.push_back(
            PutCar(place + Vector3(random::Range(-1.f, 1.f), 0, 4.5f), random::Range(-25.f, 25.f)));
      bike->bike.Get<RigidBody>()->velocity = Forward * speed * 0.6f;
      bike->rider->Die(speed);
    }
    // The lowest point starts at 1 m, above the road. Starting at 0 would hide how low the bones
    // really were, but not a fall through the surface.
    std::vector<float> gap(bikes.size()), lowest(bikes.size(), 1), highest(bikes.size());
    for (int frame = 0; frame < 370; ++frame) {
      // Runs single frames, so that a short gap or a brief dip below the road is not missed.
      Run(1 / 60.);
      for (size_t i = 0; i < bikes.size(); ++i) {
        const Ragdoll& ragdoll = *bikes[i]->rider->Ragdoll;
        gap[i] = std::max(gap[i], ragdoll.WidestGap());
        highest[i] = std::max(highest[i], ragdoll.RootHip()->Position().y);
        for (const RagdollBone& bone : ragdoll.ragDollBones)
          lowest[i] = std::min(lowest[i], bone.body->WorldCenterOfMass().y);
      }
    }
    for (size_t i = 0; i < bikes.size(); ++i) {
      // A comparison adds 0 or 1, so a rider counts at most once per round for each kind of
      // failure.
      torn += gap[i] > 0.25f;
      sunk += lowest[i] < 0;
      high += highest[i] > 5;
      // Demands a speed of exactly zero: after about 6 s the body must have stopped, not just
      // slowed down.
      restless += Length(bikes[i]->rider->Ragdoll->RootHip()->velocity) > 0;
      // Reads of the old ragdoll must come before this, since a new rider takes its place for the
      // next round.
      bikes[i]->rider = stage.Seat(bikes[i]->bike);
    }
    for (const auto& car : cars) car->Destroy();
  }
  EXPECT_EQ(torn, 0);
  EXPECT_EQ(sunk, 0);
  EXPECT_EQ(high, 0);
  EXPECT_EQ(restless, 0);
}

TEST_F(Throws, a_truck_pushes_a_fallen_rider_without_flinging_him_away) {
  const Vector3 truck(2.4f, 3.4f, 9);
  // At 1.5 m to the side the truck covers x from 0.3 to 2.7 m, so it only grazes the rider instead
  // of hitting him in the middle.
  for (const float side : {0.f, 1.5f})
    for (const float away : {-9.f, -4.f, 3.f, 8.f}) {  // distance to the middle of the truck, m
      // The truck is 9 m long. At -9 and 8 it starts clear of the rider, while at -4 and 3 it
      // already overlaps his place.
      HeldBike bike(stage, Families[0], {0, 0, 0});
      const auto car = PutCar({side, 0, away}, 30, truck);
      bike.bike.Get<RigidBody>()->velocity = Forward * 10.f;
      bike.rider->Die(10);
      float fastest = 0;
      for (int frame = 0; frame < 180; ++frame) {
        Run(1 / 60.);
        // Takes the speed in both directions along the road. The limit of 60 m/s is twice the
        // speed of the truck.
        fastest = std::max(fastest, std::abs(bike.rider->Ragdoll->RootHip()->velocity.z));
      }
      EXPECT_LT(fastest, 60) << "truck at " << side << ", " << away;
      car->Destroy();
    }
}

TEST_F(Throws, report_the_riders_stop_and_a_new_rider_sits_there_in_the_same_frame) {
  HeldBike bike(stage, Families[3], {0, 0, 0});
  bike.control->speed = 10;  // slow riders do not sway
  int stops = 0;
  bike.rider->Stoped.Add(&bike.bike, [&] { ++stops; });
  Run(0.2);
  // Is taken after a short ride, when the pose has settled, and serves as the measure for both the
  // fall and the return.
  const Vector3 hip = bike.Bone("Hips").Position();
  // Lets the bike roll away from the fallen rider.
  bike.bike.Get<RigidBody>()->constraints = FreezeNothing;
  bike.bike.Get<RigidBody>()->velocity = Forward * 30.f;
  bike.rider->Die(30);
  Run(1 / 60.);
  // At 30 m/s one frame covers 0.5 m, so the limit leaves room for that step but not for a start
  // elsewhere.
  EXPECT_LT(Distance(bike.rider->Root()->transform.Position(), hip), 1.2f)
      << "the rider must start from the seat";
  Run(0.9);
  EXPECT_EQ(stops, 0) << "the rider must not stop this early";
  Run(0.8);  // long enough for the rider to stop
  // The stop must fall between about 0.9 and 1.7 s after the fall and be reported only once.
  EXPECT_EQ(stops, 1);
  EXPECT_GT(bike.rider->Root()->transform.Position().z, 20);

  // Freezes the bike before moving it, so that its speed does not carry it away again.
  bike.bike.Get<RigidBody>()->constraints = FreezeAll;
  bike.bike.Get<RigidBody>()->Teleport({});  // puts the bike back to where it stood
  // Both references are taken before the new rider sits down, to check afterwards that the old
  // rider and his ragdoll are gone.
  const Ref<PersonageControl> old = bike.rider;
  const Ref<SceneObject> body = old->Ragdoll->object;
  bike.rider = stage.Seat(bike.bike);
  // No frame has run since the new rider was seated, so seating alone must already give the full
  // pose.
  EXPECT_LT(Distance(bike.Bone("Hips").Position(), hip), 0.05f)
      << "the rider must be back on the seat at once";
  EXPECT_LT(bike.HandOff(true) + bike.HandOff(false), 0.01f);
  // The old objects may last until the end of this frame, and after it the references must be
  // empty.
  Run(1 / 60.);
  EXPECT_FALSE(old);
  EXPECT_FALSE(body);
}

TEST_F(Throws, last_as_long_as_the_balance_says) {
  auto& data = static_cast<StaticDataService&>(stage.game.services.Get<StaticDataService>());
  // Changes the balance before the fall, with a value other than a short default fall would need,
  // so the time must come from here.
  data.Tables().balance->Gameplay.RagdollFlyTime = 2.5f;
  HeldBike bike(stage, Families[0], {0, 0, 0});
  double stopped = 0;
  bike.rider->Stoped.Add(&bike.bike, [&] { stopped = Time::Now(); });
  const double start = Time::Now();
  bike.rider->Die(0);
  Run(4);
  // Allows 2.51 to 2.59 s, which is the set time plus a few frames. Without a stop the value would
  // stay 0 and the check would fail.
  EXPECT_NEAR(stopped - start, 2.55, 0.04);
}

}  // namespace
}  // namespace game
