/*
 * Tests rays, sweeps and overlaps, which ask the world what is at a place without stepping it. The
 * first tests set up colliders at known places and compare what is found, and how far away, with
 * distances worked out by hand. The last one runs the same simulation twice, with and without
 * queries, and expects the same result.
 */
#include "race_track.h"

namespace engine {
namespace {

std::shared_ptr<CollisionMesh> Slab(float halfSize) {
  return std::make_shared<CollisionMesh>(std::vector<Vector3>{{-halfSize, 0, -halfSize},
                                                              {halfSize, 0, -halfSize},
                                                              {halfSize, 0, halfSize},
                                                              {-halfSize, 0, halfSize}},
                                         std::vector<int>{0, 2, 1, 0, 3, 2});
}

TEST_F(RaceTrack, a_ray_finds_every_kind_of_collider_nearest_first) {
  PhysicsBody body(world, {{0, 5, 0}, FromEuler(0, 90, 0)});
  body.isKinematic = true;
  PhysicsCollider hull(body, ColliderShape::Hull({{-1, 0, -1}, {1, 0, -1}, {0, 0, 1}, {0, 1, 0}}));
  PhysicsCollider capsule(world, ColliderShape::Capsule(0.5f, 3, {0, 3, 0}, Axis::X));
  PhysicsCollider mesh(world, ColliderShape::Mesh(Slab(10)), {{0, 2, 0}, NoRotation});
  PhysicsCollider sphere(world, ColliderShape::Sphere(0.5f, {0, 1, 0}));
  PhysicsCollider gate(world, ColliderShape::Box({1, 0.2f, 1}, {0, 7, 0}));
  gate.SetTrigger(true);
  sphere.SetLayer(3);

  const Vector3 from{0, 10, 0};
  // The ray starts at a height of 10, so each distance is 10 minus the top of the collider. The
  // hull's tip is 1 m above its body at 5, which gives 10 - 6 = 4.
  const std::vector<std::pair<PhysicsCollider*, float>> expected{
      {&gate, 2.9f}, {&hull, 4}, {&capsule, 6.5f}, {&mesh, 8}, {&sphere, 8.5f}, {&road, 10}};
  const auto all = world.RaycastAll(from, -Up, 50, AllLayers, Triggers::Include);
  ASSERT_EQ(all.size(), expected.size());
  for (size_t i = 0; i < all.size(); ++i) {
    EXPECT_EQ(all[i].collider, expected[i].first) << i;
    EXPECT_NEAR(all[i].distance, expected[i].second, 0.02f) << i;
  }
  EXPECT_NEAR(all[3].normal.y, 1, 1e-4);

  EXPECT_EQ(world.Raycast(from, -Up, 50)->body, &body);
  EXPECT_EQ(world.Raycast(from, -Up, 50, LayerBit(3))->collider, &sphere);
  // Ends just before the hull at 4 m. The gate at 2.9 m is within reach, but a ray skips triggers
  // unless it is told to include them.
  EXPECT_FALSE(world.Raycast(from, -Up, 3.9f));
  body.SetPosition({5, 5, 0});
  EXPECT_EQ(world.Raycast(from, -Up, 50)->collider, &capsule)
      << "the body has just been moved away";
}

TEST_F(RaceTrack, sweeps_and_overlaps_find_solid_colliders) {
  TestCar car(world, {{0, 0, 20}, NoRotation});
  PhysicsCollider mesh(world, ColliderShape::Mesh(Slab(3)), {{10, 2, 0}, NoRotation});
  const auto hit = world.Sweep(ColliderShape::Sphere(0.5f), {{0, 1, 0}, NoRotation}, {0, 0, 50});
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->body, &car.body);
  EXPECT_NEAR(hit->distance, 20 - 2.1f - 0.5f, 0.02f);
  EXPECT_NEAR(hit->normal.z, -1, 0.01f);

  using Found = std::vector<PhysicsCollider*>;
  // The second argument is the whole size, not half of it. This box ends at z = 18 and reaches the
  // car, which begins at 17.9. The next one ends at 17.
  EXPECT_EQ(world.OverlapBox({0, 1, 17}, {1, 1, 2}), Found{&car.box});
  EXPECT_EQ(world.OverlapBox({0, 1, 16}, {1, 1, 2}), Found{});
  EXPECT_EQ(world.OverlapBox({0, 0, 17}, {1, 1, 2}), (Found{&road, &car.box}));
  EXPECT_EQ(world.OverlapBox({0, 0, 17}, {1, 1, 2}, NoRotation, LayerBit(CarLayer)),
            Found{&car.box});
  // The mesh is at a height of 2 and has no thickness. This sphere reaches down to 1.9, the next
  // one only to 2.1.
  EXPECT_EQ(world.OverlapSphere({10, 2.4f, 0}, 0.5f), Found{&mesh});
  EXPECT_EQ(world.OverlapSphere({10, 2.6f, 0}, 0.5f), Found{});
  EXPECT_THROW(world.Overlap(ColliderShape::Plane(), {}), std::invalid_argument);
}

/// Drops a heap of crates and lifts some of them again and again. If `asks`, looks for something
/// after each change. Returns where the crates end up.
std::vector<Vector3> DropCrates(bool asks) {
  constexpr int Crates = 30, Steps = 150, StepsBetweenLifts = 15;
  PhysicsWorld world;
  const PhysicsCollider road(world, ColliderShape::Plane());
  std::vector<std::unique_ptr<PhysicsBody>> crates;
  std::vector<std::unique_ptr<PhysicsCollider>> boxes;
  for (int i = 0; i < Crates; ++i) {
    const Vector3 place{0.6f * float(i % 3), 1 + 0.9f * float(i / 3), 0.3f * float(i % 2)};
    crates.push_back(std::make_unique<PhysicsBody>(world, Pose{place, NoRotation}));
    boxes.push_back(std::make_unique<PhysicsCollider>(*crates.back(), ColliderShape::Box(One)));
  }
  for (int step = 0; step < Steps; ++step) {
    // Lifts every fourth crate, from number 29 down to 1, on every 15th step. The ray comes
    // between two moves, and its result is not used: only a side effect on the world could change
    // where the crates end up.
    for (int i = Crates - 1; i >= 0 && step % StepsBetweenLifts == 0; i -= 4) {
      crates[i]->SetPosition(crates[i]->Position() + Up);
      if (asks) world.Raycast({0, 50, 0}, -Up, 50);
    }
    world.Step();
  }
  std::vector<Vector3> places;
  for (const auto& crate : crates) places.push_back(crate->Position());
  return places;
}

TEST(Queries, change_nothing_that_happens_later) {
  // Compares without a tolerance, since even a tiny difference would mean that a query had changed
  // the simulation.
  EXPECT_EQ(DropCrates(true), DropCrates(false));
}

}  // namespace
}  // namespace engine
