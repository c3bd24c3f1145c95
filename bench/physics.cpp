// Measures how long a step of the physics takes on one processor core.
#include <benchmark/benchmark.h>

#include "../tests/physics/race_track.h"
#include "engine/physics/physics.h"

namespace engine {
namespace {

// A road of 12 km. It consists of pieces of 500 m.
struct Level {
  // Each piece gets a mesh of its own: 51 rows of 4 vertices, 10 m apart, which make 50 x 3 x 2 =
  // 300 triangles.
  Level() {
    const int pieces = 24;
    const float length = 500;
    for (int piece = 0; piece < pieces; ++piece) {
      std::vector<Vector3> vertices;
      std::vector<int> indices;
      for (int row = 0; row <= 50; ++row) {
        for (float x : {-20.f, -4.f, 4.f, 20.f}) vertices.push_back({x, 0, row * length / 50});
      }
      for (int row = 0; row < 50; ++row) {
        for (int column = 0; column < 3; ++column) {
          // A row has four vertices, so corner + 4 is the same column one row ahead. Row 1, column
          // 2 gives corner 6 and the triangles 6, 10, 7 and 7, 10, 11. In both, the cross product
          // of the edges points up.
          const int corner = row * 4 + column;
          indices.insert(indices.end(), {corner, corner + 4, corner + 1});
          indices.insert(indices.end(), {corner + 1, corner + 4, corner + 5});
        }
      }
      auto mesh = std::make_shared<CollisionMesh>(vertices, indices);
      // Four pieces lie behind the origin, so the road runs from -2000 m to 10000 m.
      road.push_back(std::make_unique<PhysicsCollider>(
          world, ColliderShape::Mesh(mesh), Pose{{0, 0, (piece - 4) * length}, NoRotation}));
      road.back()->SetLayer(RoadLayer);
    }
  }
  // Must stay above `road`: members are destroyed in reverse order, so the colliders go before the
  // world they were made in.
  PhysicsWorld world;
  std::vector<std::unique_ptr<PhysicsCollider>> road;
};

// Keeps the bike in its lane, because nobody steers here.
void KeepStraight(TestBike& bike) {
  bike.body.constraints = FreezePositionX | FreezeRotationY;
}

void BackToStart(PhysicsBody& body) {
  const Vector3 place = body.Position();
  // Takes away the length of ten pieces instead of setting z to 0. A body at 5001.2 goes to 1.2,
  // which is the same spot within a piece.
  if (place.z > 5000) body.SetPosition({place.x, place.y, place.z - 5000});
}

// Sixty cars stand in rows and press against each other. None of them touches the road.
void SixtyBodiesThatTouchOneAnother(benchmark::State& state) {
  PhysicsWorld world;
  const int inARow = int(state.range(0));
  std::vector<std::unique_ptr<TestCar>> cars;
  for (int i = 0; i < 60; ++i) {
    // Cars of one row follow each other along z, and rows are 4 m apart in x. With 6 in a row, car
    // 7 stands at x = 4, z = 4.195.
    const Vector3 place{float(i / inARow) * 4, 0, (i % inARow) * 4.195f};
    cars.push_back(std::make_unique<TestCar>(world, Pose{place, NoRotation}));
    PhysicsBody& body = cars.back()->body;
    // There is no road in this world, so gravity has to be off, or the cars would fall.
    body.isKinematic = body.useGravity = false;
    body.constraints = FreezeRotation;
    body.drag = 1;
  }
  size_t touches = 0;
  for (auto _ : state) {
    for (int i = 0; i < 60; ++i) {
      // Pushes each car towards the middle of its row, harder at the ends. With 6 in a row, the
      // first car gets 2.5 * 3000 = 7500 and the last -7500.
      const float toTheMiddle = (inARow - 1) / 2.f - i % inARow;
      cars[i]->body.AddForce({30, 0, toTheMiddle * 3000});
    }
    world.Step();
    touches += world.Contacts().size() / 2;
  }
  state.counters["touches"] = double(touches) / state.iterations();
}
// The number is the length of a row: 30 rows of two, 10 rows of six, or one row of sixty.
BENCHMARK(SixtyBodiesThatTouchOneAnother)->Arg(2)->Arg(6)->Arg(60);

void BikesOnTheRoad(benchmark::State& state) {
  Level level;
  std::vector<std::unique_ptr<TestBike>> bikes;
  for (int i = 0; i < state.range(0); ++i) {
    bikes.push_back(std::make_unique<TestBike>(level.world, Pose{{i * 2.f, 0, 0}, NoRotation}));
    KeepStraight(*bikes.back());
  }
  for (auto _ : state) {
    for (auto& bike : bikes) {
      // Sets the speed anew before each step, so that nothing can slow the bikes down over a long
      // measurement.
      bike->body.velocity.z = 100;
      BackToStart(bike->body);
    }
    level.world.Step();
  }
}
// With 0 bikes this measures the road alone, which is the base for the other two.
BENCHMARK(BikesOnTheRoad)->Arg(0)->Arg(1)->Arg(4);

// The physics of a race: four bikes with six triggers each, the cars around them, and a hundred
// coins.
void Race(benchmark::State& state) {
  constexpr int SensorLayer = 18;
  Level level;
  // Without this, the triggers of the bikes would also meet the road, the coins and each other.
  level.world.layers.MeetOnly(SensorLayer, LayerBit(CarLayer));
  std::vector<std::unique_ptr<TestBike>> bikes;
  std::vector<std::unique_ptr<PhysicsCollider>> triggers;
  for (int i = 0; i < 4; ++i) {
    bikes.push_back(std::make_unique<TestBike>(level.world, Pose{{i * 2.f, 0, 0}, NoRotation}));
    KeepStraight(*bikes.back());
    for (int sensor = 0; sensor < 6; ++sensor) {
      triggers.push_back(std::make_unique<PhysicsCollider>(
          bikes.back()->body, ColliderShape::Box({5, 2, 20}, {0, 1.1f, 3.f * sensor})));
      triggers.back()->SetTrigger(true);
      triggers.back()->SetLayer(SensorLayer);
    }
  }
  for (int coin = 0; coin < 100; ++coin) {
    // The coins reach from z = 0 to 4950, which covers the stretch that the bikes repeat. Coin 7
    // lies at x = 4, z = 350.
    triggers.push_back(std::make_unique<PhysicsCollider>(
        level.world, ColliderShape::Sphere(0.7f, {coin % 5 * 2.f, 1, coin * 50.f})));
    triggers.back()->SetTrigger(true);
  }
  std::vector<std::unique_ptr<TestCar>> cars;
  for (int i = 0; i < state.range(0); ++i) {
    // Fills three lanes at x = -4, -7 and -10, beside the bikes. Car 4 stands at x = -7, z = 80.
    const Vector3 place{-4 - i % 3 * 3.f, 0, i * 20.f};
    cars.push_back(std::make_unique<TestCar>(level.world, Pose{place, NoRotation}, 25));
  }
  for (auto _ : state) {
    for (auto& bike : bikes) {
      bike->body.velocity.z = 100;
      BackToStart(bike->body);
    }
    for (auto& car : cars) {
      BackToStart(car->body);
      car->Drive();
    }
    level.world.Step();
  }
}
BENCHMARK(Race)->Arg(17)->Arg(60);

// The physics of a scene with a thousand objects. In each frame, the engine must find out what the
// game has changed.
void SceneWithAThousandColliders(benchmark::State& state) {
  Container services;
  World world{&services};
  services.AddInstance(world);
  services.Add<Physics>();
  for (int i = 0; i < 1000; ++i) {
    world.Create("Post", [&](SceneObject& post) {
      post.transform.SetPosition({-9, 0, i * 10.f});
      post.Add<BoxCollider>();
    });
  }
  for (int i = 0; i < 60; ++i) {
    world.Create("Car", [&](SceneObject& car) {
      car.transform.SetPosition({0, 0, i * 10.f});
      auto& body = car.Add<RigidBody>();
      body.isKinematic = true;
      body.velocity = {0, 0, 25};
      car.Child("Shell").Add<BoxCollider>().size = {1.8f, 1.3f, 4.2f};
    });
  }
  auto& physics = services.Get<Physics>();
  for (auto _ : state) {
    for (PhysicsBody* body : physics.Plain().Bodies()) {
      body->MoveTo({body->Position() + Forward * 0.5f, NoRotation});
    }
    // Calls the three phases directly, in this order, instead of running a whole frame of the
    // world. So the time contains no other work of a frame.
    physics.BeforePhysics();
    physics.PhysicsStep();
    physics.AfterPhysics(0.4f);
  }
}
BENCHMARK(SceneWithAThousandColliders);

void RayDownToTheRoad(benchmark::State& state) {
  Level level;
  float z = 0;
  for (auto _ : state) {
    // Moves the ray on by 1.7 m each time, so that it meets different triangles and pieces instead
    // of the same one again and again.
    z = z > 5000 ? 0 : z + 1.7f;
    benchmark::DoNotOptimize(level.world.Raycast({0, 1, z}, -Up, 50));
  }
}
BENCHMARK(RayDownToTheRoad);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
