/*
 * Checks the roads that are built from plans: what stands where, how high and wide the road is,
 * and which mistakes are reported. Tests of single rules write a small plan as JSON and compare
 * exact places or messages; the others load shipped roads from the assets. A RoadLayout is made
 * from a plan first and then asked for things between two distances, for heights or for pavement.
 * Levels count from their own start: with a start at 500 m, a thing at 1450 m on the road is at
 * 950 m in the level.
 */
#include "road/road_layout.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "data/level_static_data.h"
#include "engine/content/resources.h"
#include "engine/render/model.h"
#include "road/level_hazards.h"
#include "road/road_file.h"
#include "support/folder.h"

namespace game {
namespace {

using namespace engine;

const std::string Assets = "assets";

// Puts a JSON list of sections into a plan whose edges, themes and landmark stay the same. Rails
// stand every 12 m from 6 m on. The overpass at 70 m clears 25 m to both sides, from 45 to 95 m,
// which removes the palms there but not the rails.
RoadPlan Plan(std::string_view sections) {
  return FromJson<RoadPlan>(R"({"Edges": [{"Models": ["rail"], "X": 5.9, "Every": 12, "Shift": 6}],
      "Themes": [{"Name": "bay", "Right": "Sea",
                  "Rows": [{"Models": ["palm_a"], "X": 9, "Every": 10}]},
                 {"Name": "tunnel", "HasEdges": false, "Rows": [{"Models": ["tunnel"], "Every": 12}]}],
      "Landmarks": [{"At": 70, "Model": "overpass", "Clear": 25}],
      "Sections": )" + std::string(sections) +
                                "}",
                            "test");
}

TEST(RoadLayout, rails_continue_from_section_to_section_but_not_in_tunnels) {
  // The sections reach from 0 to 60, 121 and 168 m. The last rail is therefore at 114 m, as the
  // next one, at 126 m, would be in the tunnel.
  const RoadPlan plan = Plan(R"([{"Length": 60, "Theme": "bay"}, {"Length": 61, "Theme": "bay"},
                                 {"Length": 47, "Theme": "tunnel"}])");
  const RoadLayout road(plan, "test");
  std::vector<float> rails, palms, whole;
  int tunnels = 0, overpasses = 0;
  for (const RoadThing& thing : road.Things(0, 1000)) {
    if (thing.model == "road/rail") rails.push_back(thing.pose.position.z);
    if (thing.model == "road/palm_a") palms.push_back(thing.pose.position.z);
    tunnels += thing.model == "road/tunnel";
    overpasses += thing.model == "road/overpass";
  }
  EXPECT_EQ(rails, (std::vector<float>{6, 18, 30, 42, 54, 66, 78, 90, 102, 114}));
  EXPECT_EQ(palms, (std::vector<float>{0, 10, 20, 30, 40, 100, 110, 120})) << "none in the bridge";
  // Rows are counted from the start of the road. Counted from the start of the tunnel, at 121 m,
  // there would be four: at 121, 133, 145 and 157 m.
  EXPECT_EQ(tunnels, 3);  // there are tunnels at 132, 144 and 156 m
  EXPECT_EQ(overpasses, 1);
  // If the road is built piece by piece, it must get the same things.
  for (float from = 0; from < 168; from += 7)
    for (const RoadThing& thing : road.Things(from, from + 7))
      if (thing.model == "road/rail") whole.push_back(thing.pose.position.z);
  // The rail at 42 m lies just where two pieces meet. It must come up once, so a piece includes
  // its start but not its end.
  EXPECT_EQ(whole, rails);
}

TEST(RoadLayout, sand_covers_the_edge_of_the_road_but_not_the_middle_of_a_lane) {
  Resources resources(Assets);
  const auto* plan = resources.Load<RoadPlan>("levels/roads/desert");
  ASSERT_TRUE(plan);
  const RoadLayout road(*plan, "desert");
  constexpr float SandEdge = 3;    // sand on the right must cover everything beyond this x, m
  constexpr float LaneMiddle = 2;  // x of the right lane's middle, m
  for (const SandDrift& drift : plan->Drifts) {
    // Compares the pavement 5 m before the drift with that 120 m after its start, when the sand
    // must have reached its full width.
    const auto before = road.PavedAt(drift.At - 5), there = road.PavedAt(drift.At + 120);
    const bool isRight = drift.Side == RoadSide::Right;
    // x is negative on the left, so the sign is turned there and a larger number means a wider
    // road on both sides.
    EXPECT_GT(isRight ? before.right : -before.left, isRight ? LanesRight : -LanesLeft) << drift.At;
    EXPECT_LT(isRight ? there.right : -there.left, isRight ? SandEdge : -LanesLeft) << drift.At;
    // Looks at the whole drift in steps of 3 m. Whatever side the sand is on, the pavement must
    // reach at least to about the middle of the right lane.
    for (float z = drift.At; z < drift.At + drift.Length; z += 3) {
      EXPECT_FALSE(road.IsCovered(z)) << "sand in a tunnel at " << z;
      EXPECT_GT(road.PavedAt(z).right, LaneMiddle - 0.1f) << z;
    }
  }
}

/// At the start, the camera looks at the riders from the front. A pole behind a rider would look as
/// if it grew out of the helmet, and a house or a hill would hide the sun.
TEST(RoadLayout, each_start_line_has_a_gate_and_only_the_sun_behind_the_riders) {
  Resources resources(Assets);
  for (const char* name : {"coast", "city", "desert", "pass", "pier"}) {
    const auto* plan = resources.Load<RoadPlan>(std::string("levels/roads/") + name);
    ASSERT_TRUE(plan);
    const RoadLayout road(*plan, name);
    for (const Landmark& mark : plan->Landmarks) {
      if (mark.Model != "start_line") continue;
      // The camera looks back over the riders, so what it sees stands before the line, here up to
      // 400 m.
      for (const RoadThing& thing : road.Things(mark.At - 400, mark.At)) {
        const Vector3 place = thing.pose.position;
        // Metres to the left for each metre behind the line. A house at x -45, 50 m behind the
        // line, gives 0.9 and would hide the sun; at x -20 it gives 0.4 and may stay. Things on
        // the right give a negative number and pass.
        const float way = -place.x / (mark.At - place.z);  // about 0.9 in the direction of the sun
        const bool isLow = place.x > -15 || thing.model == "road/sailboat";
        EXPECT_TRUE(isLow || way < 0.6f || way > 1.2f)
            << name << ": " << thing.model << " at " << place.x << ", " << place.z;
      }
      // The last 38 m before the line have stricter rules: exactly one gate, and no lamps, cars or
      // palms at any x.
      int gates = 0;
      for (const RoadThing& thing : road.Things(mark.At - 38, mark.At)) {
        gates += thing.model == "road/start_gate";
        EXPECT_NE(thing.model, "road/lamp") << name << " at " << thing.pose.position.z;
        EXPECT_FALSE(thing.IsCar()) << name << " at " << thing.pose.position.z;
        EXPECT_FALSE(thing.model.starts_with("road/palm")) << name << " at " << mark.At;
      }
      EXPECT_EQ(gates, 1) << name << " at " << mark.At;
    }
  }
}

TEST(RoadLayout, a_road_that_cannot_be_ridden_or_drawn_is_refused_by_name) {
  // The messages are compared word for word. In the last case the road goes from 7 m down to -1 m,
  // which shows that a descent counts like a climb. The 7 m of its first section are still below
  // the limit of 7.5 m.
  const std::pair<const char*, const char*> cases[] = {
      {"[]", "test: a road wants at least one section"},
      {R"([{"Length": 100, "Theme": "moon"}])", "test: Sections[0] has an unknown theme 'moon'"},
      {R"([{"Length": 300, "Theme": "bay", "Height": 7}, {"Length": 300, "Theme": "bay", "Height": -1}])",
       "test: Sections[1] rises 8 m; on 300 m it may be 7.5"},
  };
  // The plan is also read inside the `try`, so a ContentError from reading or from building the
  // road counts as a refusal. An accepted plan reaches ADD_FAILURE.
  for (const auto& [sections, message] : cases) try {
      const RoadPlan plan = Plan(sections);
      RoadLayout(plan, "test");
      ADD_FAILURE() << sections << " was accepted";
    } catch (const ContentError& error) {
      EXPECT_STREQ(error.what(), message);
    }
}

/// Only objects that are at least as tall as a house are checked.
TEST(RoadLayout, no_house_of_a_shipped_road_reaches_into_the_lanes) {
  constexpr float LeastHouseHeight = 15;  // m
  constexpr float Left = -12, Right = 4;  // edges of the lanes, m
  Resources shipped(Assets);
  std::map<std::string, Bounds> models;
  for (const char* name : {"city", "coast", "pier"}) {
    const auto road = LoadRoad({.Road = name}, shipped);
    for (const RoadThing& thing : road->Things(0, road->Round())) {
      const auto place = engine::ToMatrix(thing.pose, Vector3(thing.size));
      // Loads each model once and keeps its bounds for all the roads, since the same models come
      // up again and again. The bounds are those of the unplaced model and are moved and scaled
      // for each thing.
      if (!models.contains(thing.model))
        models[thing.model] = LoadModel(Assets + "/models/" + thing.model + ".glb").GetBounds();
      const Bounds bounds = models[thing.model].Moved(place);
      // Bridges and tunnels may be above the lanes.
      const bool isOver = bounds.min.x < Left && bounds.max.x > Right;
      if (isOver || bounds.Size().y < LeastHouseHeight) continue;
      // The whole house must be on one side. One that reaches from x 3 to x 15 fails, because it
      // is neither left of -12 nor right of 4.
      EXPECT_TRUE(bounds.max.x < Left || bounds.min.x > Right)
          << thing.model << " on " << name << " at " << thing.pose.position.z << " m";
    }
  }
}

TEST(RoadLayout, cars_pull_over_without_touching_a_parked_car) {
  constexpr float Width = 1.9f, Length = 4.5f;  // size of a car, m
  Resources shipped(Assets);
  const auto road = LoadRoad({.Road = "coast"}, shipped);
  // Lay-bys are treated like the stretches where cars pull over to the right, so one check covers
  // both.
  std::vector<CarEnemyTrigger> stretches = road->Triggers();
  for (const LayBy& layBy : road->Plan().LayBys)
    stretches.push_back({.At = layBy.At, .Parking = DirectionParking::Right});
  int cars = 0;
  for (const RoadThing& thing : road->Things(0, road->Round())) {
    if (!thing.IsCar()) continue;
    ++cars;
    const Vector3 place = thing.pose.position;
    for (const CarEnemyTrigger& stretch : stretches) {
      // Follows the way in past the parked car in steps of 1 m. Both cars are 1.9 m wide, so their
      // sides are 1.9 m closer than their middles: with middles 3 m apart, the gap is 1.1 m. The
      // way ends at `stretch.At`; for a car parked more than 9 m beyond it, the loop does not run
      // and the gap stays infinite.
      float gap = INFINITY;
      for (float z = place.z - Length; z < std::min(place.z + Length, stretch.At + Length); ++z)
        gap = std::min(gap, std::abs(stretch.WayIn(z) - place.x) - Width);
      EXPECT_GT(gap, 0) << "the car at " << place.z << " m is on the way to " << stretch.At << " m";
    }
  }
  // Without parked cars the loop above would check nothing and still pass.
  EXPECT_GT(cars, 100);
}

TEST(RoadLayout, reflections_match_the_slope_under_the_camera) {
  const RoadPlan plan = Plan(R"([{"Length": 600, "Theme": "bay"},
                                 {"Length": 400, "Theme": "bay", "Height": 9}])");
  const RoadLayout road(plan, "bay");
  // Looks ahead and back, because the slopes ahead of the camera and behind it can differ.
  for (const float at : {600.f, 620.f, 640.f, 800.f})
    for (const float way : {-20.f, 20.f}) {
      // The slope is a straight line through the camera's place. `way` is negative when looking
      // back, so `rise` is the climb per metre forward in both cases. At 600 m the level section
      // ends and the climb to 9 m begins, which is why the direction is passed on.
      const auto [height, rise] = road.InclineAt(at, way < 0);
      EXPECT_NEAR(height + rise * way, road.Height(at + way), 0.12f) << at << ' ' << way;
    }
}

TEST(RoadLayout, a_road_can_take_its_heights_from_a_model) {
  Resources shipped(Assets);
  const auto hills = LoadRoad({.Road = "hills"}, shipped);
  for (const auto& [z, height] : {std::pair(100.f, 0.f), {560.f, 7.f}, {880.f, 0.f}, {1200.f, 7.f}})
    EXPECT_NEAR(hills->Height(z), height, 0.1f) << z;
  // The points of the path must carry the height from the model too, not only Height().
  EXPECT_NEAR(hills->PathPoints().at(28).y, hills->Height(hills->PathPoints().at(28).z), 0.01f);

  // Builds a small asset folder with just two models, so that any other name is a missing file.
  const ::test::Folder folder;
  std::filesystem::create_directories(folder.path / "levels/roads");
  std::filesystem::create_directories(folder.path / "models/road");
  for (const char* model : {"lamp.glb", "hill_road.glb"})
    std::filesystem::copy(Assets + "/models/road/" + model, folder.path / "models/road" / model);
  // Writes a road that takes its heights from `model`, loads it and returns the error message, or
  // "none" if it was accepted.
  const auto refusal = [&](const char* model, const char* height) {
    // The stream is a temporary that closes at the end of this statement, so the file is complete
    // before it is loaded.
    std::ofstream(folder.path / "levels/roads/mine.json")
        << R"({"HeightsFrom": ")" << model << R"(", "Themes": [{"Name": "bay"}],
              "Sections": [{"Length": 900, "Theme": "bay", "Height": )"
        << height << "}]}";
    // Each call overwrites the same file, so it gets its own Resources and cannot be given a road
    // loaded by an earlier call.
    Resources own(folder.path.string());
    try {
      LoadRoad({.Road = "mine"}, own);
      return std::string("none");
    } catch (const ContentError& error) {
      return std::string(error.what());
    }
  };
  // This case must work first. It shows that the folder and the rest of the plan are in order, so
  // the refusals below come from the model or the height.
  EXPECT_EQ(refusal("hill_road", "0"), "none");
  EXPECT_EQ(refusal("lamp", "0"),
            "mine.json: HeightsFrom: models/road/lamp.glb has no line of points at x -4.5");
  EXPECT_EQ(refusal("moon", "0"), "mine.json: HeightsFrom: models/road/moon.glb is missing");
  EXPECT_EQ(refusal("hill_road", "5"),
            "mine: HeightsFrom: hill_road says how high the road is, and so do its Sections");
}

TEST(RoadLayout, nitro_boosters_and_gems_that_lead_into_a_closed_lane_are_reported) {
  const RoadPlan plan = engine::FromJson<RoadPlan>(R"({
    "Themes": [{"Name": "bay"}], "Sections": [{"Length": 4000, "Theme": "bay"}],
    "Pickables": [{"At": 900, "X": 2}, {"Type": "Nitro", "At": 1450, "X": 2}, {"At": 1460, "X": -2},
                  {"At": 1100, "X": 2}],
    "Trains": [{"At": 2000}], "Boosters": [{"At": 1900}]})",
                                                   "test");
  const RoadLayout road(plan, "test");
  ScriptableAccident level;
  level.StartDistance = 500;
  level.LevelLength = 2500;
  level.TrafficType = TrafficType::Forward;
  level.TrafficSettings = {{.IsObstacle = true, .probability = {1, 1}, .Start = 1000}};
  // The train at 2000 m on the road is at 1500 m in the level, and the gem at 1499 m is at 999 m,
  // 1 m before the road works. Things at x -2 are not reported, nor is the pickable at 1100 m,
  // which is 400 m before the works.
  EXPECT_EQ(FindLures(level, road, {{2, 1200}, {-2, 1490}, {2, 1499}}),
            (std::vector<std::string>{"Nitro at 950 m leads into road works at 1000 m",
                                      "a booster at 1470 m leads into a railway at 1500 m",
                                      "a gem at 999 m leads into road works at 1000 m"}));
}

TEST(RoadLayout, gates_in_tunnels_and_under_bridges_are_reported) {
  const RoadPlan plan = engine::FromJson<RoadPlan>(R"({
    "Themes": [{"Name": "bay"}, {"Name": "tunnel", "Left": "None", "Right": "None"}],
    "Sections": [{"Length": 900, "Theme": "bay"}, {"Length": 300, "Theme": "tunnel"},
                 {"Length": 2000, "Theme": "bay"}],
    "Landmarks": [{"At": 1500, "Model": "sign_bridge"}, {"At": 2000, "Model": "overpass"}]})",
                                                   "test");
  const RoadLayout road(plan, "test");
  ScriptableAccident level;
  level.StartDistance = 500;
  level.LevelLength = 1500;
  level.GatesCount = 2;
  // The level is split into thirds, with gates at 500 and 1000 m and the finish at 1500 m. On the
  // road these are at 1000 m, in the tunnel, at 1500 m, under the sign bridge, and at 2000 m,
  // under the overpass. The sign bridge is not reported.
  EXPECT_EQ(FindHiddenGates(level, road),
            (std::vector<std::string>{"the gate at 500 m stands in a tunnel or under a bridge",
                                      "the gate at 1500 m stands in a tunnel or under a bridge"}));
}

TEST(RoadLayout, every_shipped_level_fits_on_its_road_and_begins_on_level_ground) {
  Resources resources(Assets);
  std::map<std::string, RoadLayout> roads;
  std::set<std::string> models;
  int levels = 0;
  for (const auto* level : resources.LoadAll<ScriptableAccident>("StaticData/Levels")) {
    ++levels;
    const auto* scene = resources.Load<LevelScene>("levels/roads/" + level->SceneName);
    ASSERT_TRUE(scene) << level->SceneName;
    const auto* plan = resources.Load<RoadPlan>("levels/roads/" + scene->Road);
    ASSERT_TRUE(plan) << scene->Road;
    // Levels can share a road, which is built only for the first of them. The reference stays
    // valid while more roads are added, because a std::map does not move its elements.
    const RoadLayout& road = roads.try_emplace(scene->Road, *plan, scene->Road).first->second;
    constexpr float BehindTheGate = 600;  // length of the road that must follow the finish, m
    constexpr float StraightStart = 200;  // length of the road at the start that must be flat, m
    EXPECT_GE(road.Length(), level->FinishDistance() + BehindTheGate) << level->ID;
    for (float way = 0; way <= StraightStart; way += 20)
      EXPECT_NEAR(road.Height(float(level->StartDistance) + way), 0, 0.001f)
          << "level " << level->ID << " at " << way << " m";
  }
  // Guards against a wrong folder, with which the loop would check no level and the test would
  // pass.
  EXPECT_GE(levels, 60);
  for (const auto& [name, road] : roads)
    for (const RoadThing& thing : road.Things(0, road.Length())) models.insert(thing.model);
  // The names were gathered in a set, so each file is looked for only once, however often the
  // model stands on the roads.
  for (const std::string& model : models)
    EXPECT_TRUE(std::filesystem::exists(Assets + "/models/" + model + ".glb")) << model;
}

/// Lights that are wider than their house would seem to float in the air.
TEST(RoadModels, houses_are_as_wide_as_the_lights_on_them) {
  constexpr float Overhang = 1;  // lights may be this much wider than the house, m
  int houses = 0;
  for (const auto& file : std::filesystem::directory_iterator(Assets + "/models/road")) {
    const Model model = LoadModel(file.path().string());
    for (const ModelPart& part : model.parts) {
      if (!part.mesh || !part.mesh->HasWindows()) continue;
      // Both boxes start empty and grow with each vertex: glowing ones widen the box of the
      // lights, all others that of the walls.
      Bounds shining = Bounds::Empty(), walls = Bounds::Empty();
      for (const Vertex& vertex : part.mesh->vertices)
        (Surface(vertex.surface) == Surface::Glowing ? shining : walls).Add(vertex.position);
      // Compares x and z only, as the height does not matter here. With walls from -5 to 5 m,
      // lights must stay between -6 and 6 m.
      for (const int axis : {0, 2}) {
        EXPECT_GT(shining.min[axis], walls.min[axis] - Overhang) << file.path();
        EXPECT_LT(shining.max[axis], walls.max[axis] + Overhang) << file.path();
      }
      ++houses;
    }
  }
  EXPECT_GT(houses, 10);
}

}  // namespace
}  // namespace game
