/*
 * Checks the geometry under the road: paths through given points, a chain of joined paths, objects
 * placed on it, and the choice of lanes. The path and lane tests need no scene. The others share a
 * fixture with a world and a road service; one uses the service without paths, the rest first call
 * Build, which lays straight paths along z and hands their chain to Initialize.
 */
#include <gtest/gtest.h>

#include "road/lanes.h"
#include "road/level_road_service.h"

namespace game {
namespace {

using engine::BezierPath;
using engine::Distance;
using engine::Vector3;

TEST(Paths, pass_through_their_points_and_are_measured_in_metres) {
  const BezierPath hill({{0, 0, 0}, {0, 0, 100}, {0, 5, 200}, {0, 0, 300}, {0, 0, 400}});
  // The straight lines between the points add up to 400.25 m (100 + 100.125 + 100.125 + 100), and
  // a curve through them cannot be shorter.
  EXPECT_NEAR(hill.Length(), 400.6f, 0.5f);
  EXPECT_NEAR(Distance(hill.ClosestPoint({0, 5, 200}), {0, 5, 200}), 0, 0.02f);
  for (float at = 0; at < 400; at += 7)
    EXPECT_NEAR(hill.ClosestDistance(hill.PointAtDistance(at)), at, 0.01f);
  EXPECT_EQ(hill.PointAtDistance(1000, BezierPath::Ends::Stop), Vector3(0, 0, 400));
  EXPECT_NEAR(hill.PointAtDistance(hill.Length() + 10).z, 10, 0.01f) << "round again";
  const BezierPath straight({{0, 0, 0}, {0, 0, 12000}});
  EXPECT_LE(straight.VertexCount(), 3) << "straight kilometres cost nothing";
}

class Road : public testing::Test {
 protected:
  // Each number is the z where one path ends and the next begins, so {100, 150} gives paths of 100
  // m and 50 m.
  void Build(std::initializer_list<float> ends) {
    RoadChain chain;
    float start = 0;
    for (const float end : ends) {
      auto& path = scene.Create("Path").Add<RoadPath>();
      path.path = BezierPath({{0, 0, start}, {0, 0, end}});
      chain.push_back(path);
      start = end;
    }
    road.Initialize(chain);
  }
  engine::World scene;
  LevelRoadService road;
};

TEST_F(Road, without_paths_is_a_straight_line_through_the_origin) {
  EXPECT_FALSE(road.HasRoad());
  EXPECT_EQ(road.PointOnDistance(250), Vector3(0, 0, 250));
  EXPECT_FALSE(road.CanGetDataAtDistance(0));
  engine::SceneObject& gate = scene.Create("Gate");
  road.Place(gate.transform, {1, 2, 3}, {0, 90, 0}, true);
  EXPECT_EQ(gate.transform.Position(), Vector3(1, 2, 3));
  EXPECT_EQ(gate.transform.Rotation(), engine::NoRotation);
}

TEST_F(Road, joins_its_paths_end_to_end) {
  Build({100, 150});
  const auto place = PathPlacer::DistanceAtPath(road.PathCreators(), 120);
  EXPECT_EQ(place.path, &road.PathCreators()[1]->path);
  EXPECT_NEAR(place.distance, 20, 1e-4f);
  EXPECT_TRUE(road.CanGetDataAtDistance(-5));
  EXPECT_FALSE(road.CanGetDataAtDistance(150));
  EXPECT_THROW(road.PointOnDistance(150), std::out_of_range);
}

TEST_F(Road, turns_an_object_around_its_own_axes_one_after_another) {
  Build({100});
  engine::SceneObject& sign = scene.Create("Sign");
  // The turn around x points forward down and up along the road. The turn around the new forward
  // axis then moves right to where up was.
  road.Place(sign.transform, {1, 0, 50}, {90, 0, 90}, true);
  EXPECT_NEAR(Distance(sign.transform.Forward(), -engine::Up), 0, 1e-4f);
  EXPECT_NEAR(Distance(sign.transform.Right(), engine::Forward), 0, 1e-4f);
}

TEST(Lanes, a_rider_in_an_oncoming_lane_finds_the_nearest_own_lane) {
  using enum LineCount;
  using enum TrafficType;
  const struct {
    TrafficType traffic;
    LineCount lines;
    float x, own;
  } cases[] = {{Forward, Two, -2.5f, -2},
               {TwoSide, Two, -2, 2},
               {TwoSide, Two, 2.9f, 2},
               {Forward, Three, -7, -2},
               {TwoSide, Four, -10, 2},
               {Backward, Four, 1, -6},
               {Backward, Two, -1, -1},  // there is no own lane, so x stays the same
               {Backward, FourAndTrafficRight, 1, -6},
               {Backward, FourAndTrafficLeft, -9, -2}};
  for (const auto& test : cases) {
    const float own = NearestOwnLane(test.traffic, test.lines, test.x);
    EXPECT_EQ(own, test.own) << engine::NameOf(test.traffic) << " " << engine::NameOf(test.lines);
    // The two are equal just in the case without an own lane, and there the place must still count
    // as oncoming.
    EXPECT_EQ(IsOncomingLane(test.traffic, test.lines, own), own == test.x);
  }
}

}  // namespace
}  // namespace game
