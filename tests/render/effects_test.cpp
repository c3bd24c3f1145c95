/*
 * Lets particles, trails and ground lights run in a small world and checks them without a picture.
 * The tests move objects and time with `Run` or `Frame`, then ask the effects for counts and
 * bounds, or let `Gather` put what would be drawn into a `Shot`. Each test has its own world.
 */
#include <gtest/gtest.h>

#include "engine/render/ground_glow.h"
#include "engine/render/particle_system.h"
#include "engine/render/trail_renderer.h"

namespace engine {
namespace {

TEST(Particles, appear_while_the_system_plays_and_disappear_in_time) {
  World world;
  auto& sparks = world.Create("Sparks").Add<ParticleSystem>();
  sparks.look = {.rate = 60, .burst = 5, .duration = 0.5f, .life = 0.25f, .speed = 2};
  sparks.Play();
  world.Run(0.1);
  // The burst of 5 and 60 per second for 0.1 s.
  EXPECT_NEAR(sparks.Count(), 5 + 6, 1);
  sparks.Play();  // must not start the effect again
  sparks.emits = false;
  world.Run(0.2);
  // At 0.3 s the burst has outlived its 0.25 s, and only the few sparks born after 0.05 s are
  // left. A second burst from the repeated `Play` would make the count too high.
  EXPECT_NEAR(sparks.Count(), 2, 2);
  EXPECT_TRUE(sparks.IsPlaying());
  world.Run(0.5);
  EXPECT_EQ(sparks.Count(), 0);
  EXPECT_FALSE(sparks.IsPlaying());
}

TEST(Particles, can_be_simulated_ahead_with_their_children_and_then_stand_still) {
  World world;
  SceneObject& spray = world.Create("Spray");
  auto& drops = spray.Add<ParticleSystem>();
  auto& mist = spray.Child("Mist").Add<ParticleSystem>();
  // Without spread all drops fly the same way, so the oldest, 1 s old, is 3 m away. Life and
  // duration are long enough that none ends during the test.
  drops.look = mist.look = {.rate = 30, .duration = 10, .life = 5, .speed = 3, .spread = 0};
  drops.Simulate(1);
  EXPECT_NEAR(drops.Count(), 30, 1);
  EXPECT_EQ(mist.Count(), drops.Count());
  EXPECT_NEAR(drops.WorldBounds().max.z, 3, 0.2f);
  const Bounds before = drops.WorldBounds();
  // After `Simulate`, passing time must not move the drops.
  world.Run(0.5);
  EXPECT_EQ(drops.WorldBounds().max, before.max);
}

/// Sparks of a crash must stay at the bike, also when a car suddenly stops it.
TEST(Particles, that_are_carried_stay_with_their_object_and_bounce_at_its_height) {
  World world;
  SceneObject& bike = world.Create("Bike");
  auto& sparks = bike.Add<ParticleSystem>();
  // Nothing is born after the burst, so the sparks found at the end are the ones that were there
  // before the jump.
  sparks.look = {.rate = 0, .burst = 20, .life = 5, .speed = 1, .spread = 180, .gravity = 1};
  sparks.look.bounces = sparks.look.isCarried = true;
  bike.transform.SetPosition({0, 40, 0});
  sparks.Play();
  world.Run(0.1);
  bike.transform.SetPosition({0, 50, 30});
  world.Run(0.5);
  const Bounds bounds = sparks.WorldBounds();
  // The sparks fly to all sides and fall, but bounce at the new height of the bike, 50, not at the
  // old one.
  EXPECT_GT(bounds.min.y, 49.9f);
  // In 0.6 s at 1 m/s they spread by less than 1 m. Sparks left behind would be near z = 0.
  EXPECT_NEAR(bounds.Center().z, 30, 1);
}

/// A rival's bike that hides the player is not drawn. Then its effects must not be drawn either.
TEST(Particles, trails_and_lights_know_the_bike_that_they_belong_to) {
  World world;
  SceneObject& bike = world.Create("Bike");
  SceneObject& wheel = bike.Child("Wheel");
  auto& sparks = wheel.Add<ParticleSystem>();
  sparks.look = {.burst = 5};
  sparks.Play();
  auto& trail = wheel.Add<TrailRenderer>();
  auto& glow = wheel.Add<GroundGlow>();
  world.Run(0.1);
  Shot shot;
  sparks.Gather(shot);
  trail.Gather(shot);
  glow.Gather(shot);
  // With an empty list, the loop below would check nothing.
  ASSERT_GT(shot.specks.size(), 5u);
  for (const Speck& speck : shot.specks) EXPECT_EQ(speck.whole, &bike);
  // The effects hang on the wheel, but must name the bike above it.
  EXPECT_EQ(shot.ribbons.at(0).whole, &bike);
  EXPECT_EQ(shot.lights.at(0).whole, &bike);
}

TEST(Trails, are_as_long_as_their_time_says) {
  World world;
  SceneObject& bike = world.Create("Bike");
  auto& trail = bike.Add<TrailRenderer>();
  trail.time = 0.25f;
  for (int frame = 0; frame < 60; ++frame) {
    bike.transform.Translate({0, 0, 1});
    world.Frame();
  }
  Shot shot;
  trail.Gather(shot);
  ASSERT_EQ(shot.ribbons.size(), 1u);
  const auto& points = shot.ribbons[0].points;
  // 0.25 s are 15 frames with 1 m each. The first point is the newest, at the bike, and the last
  // one has faded out.
  EXPECT_NEAR(points.front().left.z - points.back().left.z, 15, 0.01f);
  EXPECT_EQ(points.front().color.a, 1);
  EXPECT_NEAR(points.back().color.a, 0, 1e-4f);

  // While the time stands still, the trail must neither age nor get new points.
  Time::SetScale(0);
  world.Run(10);
  Shot paused;
  trail.Gather(paused);
  EXPECT_EQ(paused.ribbons.at(0).points.size(), points.size()) << "after a long pause";
  trail.Clear();
  Shot after;
  trail.Gather(after);
  EXPECT_TRUE(after.ribbons.empty());
}

}  // namespace
}  // namespace engine
