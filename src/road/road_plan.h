// The records of a road's file, such as assets/levels/roads/coast.json. The README beside those
// files explains how to write one. RoadLayout works out where everything stands.
//
//   {"Themes":   [{"Name": "bay", "Right": "Sea",
//                  "Rows": [{"Models": ["palm_a"], "X": 9, "Every": 24}]}],
//    "Sections": [{"Length": 600, "Theme": "bay"}, {"Length": 420, "Theme": "bay", "Height": 8}],
//    "Landmarks": [{"At": 420, "Model": "sign_bridge"}]}
#pragma once
#include <string>
#include <vector>

#include "data/traffic_settings.h"
#include "data/type_ids.h"
#include "engine/content/record.h"
#include "engine/render/atmosphere.h"
#include "road/post_effect.h"

namespace game {

/// What lies beside the road. Sea has a quay between road and water, and OpenSea has none. Streets
/// stay at the bottom where the road rises.
NAMED_ENUM(Ground, None, Sea, OpenSea, Grass, Sand, Pavement, Rock, Streets);
NAMED_ENUM(RoadSurface, Asphalt, Planks);

/// A row of things along one side, such as trees. They repeat at equal distances.
struct SceneryRow {
  RECORD(SceneryRow);
  FIELD(std::vector<std::string>, Models);  // in assets/models/road; picked at random
  FIELD(float, X) = 0;                      // m; the lanes lie between -12 and 4
  FIELD(float, Spread) = 0;                 // m, random, to either side of X and along the road
  FIELD(float, Every) = 12;                 // m from one thing to the next
  FIELD(float, Shift) = 0;                  // m from the start of the road to the first thing
  FIELD(float, Chance) = 1;                 // probability of each thing, 0 to 1
  FIELD(float, Turn) = 0;                   // degrees
  FIELD(float, TurnSpread) = 0;             // random, degrees to either side
  FIELD(float, Size) = 1;
  FIELD(float, SizeSpread) = 0;
  FIELD(float, Height) = 0;  // m above the road
};

/// What the country beside the road looks like.
struct RoadTheme {
  RECORD(RoadTheme);
  FIELD(std::string, Name);
  FIELD(Ground, Left) = Ground::Grass;
  FIELD(Ground, Right) = Ground::Grass;
  FIELD(bool, HasEdges) = true;  // shows the rows in Edges of the whole road
  FIELD(std::vector<SceneryRow>, Rows);
};

struct RoadSection {
  RECORD(RoadSection);
  FIELD(float, Length) = 0;  // m
  FIELD(std::string, Theme);
  FIELD(float, Height) = 0;  // m, at its end; the road changes softly to this height
  FIELD(float, Bend) = 1;    // how it is drawn: 1 bends left, 0 is straight, -1 bends right
};

/// A single thing. By default its middle is the middle of the road.
struct Landmark {
  RECORD(Landmark);
  FIELD(float, At) = 0;  // m along the road
  FIELD(std::string, Model);
  FIELD(float, X) = -4;      // m
  FIELD(float, Height) = 0;  // m above the road
  FIELD(float, Turn) = 0;    // degrees
  FIELD(float, Size) = 1;
  FIELD(float, Clear) = 0;  // m before and behind it without the theme's rows
  FIELD(float, Speed) = 0;  // m/s; it starts when the camera comes near
};

/// A place beside the right lane where cars stop and park.
struct LayBy {
  RECORD(LayBy);
  FIELD(float, At) = 0;  // m along the road, where the first car stands
  FIELD(int, Room) = 3;  // cars
};

NAMED_ENUM(RoadSide, Left, Right);
NAMED_ENUM(DirectionParking, None, Left, Right, Stay);

/// A stretch of road that leads small cars aside. They drive the player's way, in the player's half
/// of the road. With Parking they stop at its end, until it is full. Without Parking all cars drive
/// to another line or height there, and back.
struct CarEnemyTrigger {
  RECORD(CarEnemyTrigger);
  FIELD(float, At) = 0;  // m along the road, its end
  // m on the new line; 0: just enough to stand straight
  FIELD(float, Length) = 0;
  FIELD(DirectionParking, Parking) = DirectionParking::None;
  FIELD(RoadSide, Lane) = RoadSide::Right;  // whose cars park
  FIELD(int, Room) = 3;                     // cars
  FIELD(int, Waiting) = 1;                  // cars that stand there before the player comes
  FIELD(float, LaneShift) = 0;              // m to the right of the lane; 0: depends on Parking
  FIELD(float, Height) = 0;                 // m above the road
  FIELD(bool, ClearsFarAhead) = false;      // removes the cars ahead before the player comes
  FIELD(std::string, Sign);                 // 320 m before it, such as "warns_of_ferry"

  static constexpr float PlaceLength = 7;  // m from one parked car to the next

  /// True if it works on levels with this traffic. Cars never cross an oncoming lane to park. If
  /// they stop in their lane, the player needs another one.
  bool IsFor(TrafficType traffic, LineCount lines) const;
  /// x where cars park, m.
  float Line() const;
  /// Distance that a car needs to move `aside` m to the side without squealing tyres, m.
  static float SteeringWay(float aside);
  /// x at `z` of a car on its way to park, m.
  float WayIn(float z) const;
  /// z from which other cars keep out of the lane, m. They come back behind the parked cars.
  float ClosedFrom() const { return At - PlaceLength * float(Room) - 20; }

 private:
  float LaneDriven() const;
};

/// A road from the right lane up to an overpass, or down from there. Small cars use it. The
/// overpass comes with it. The road needs 210 m of level ground before the overpass (behind it if
/// it joins), and a quay on the right.
struct SlipRoadPlan {
  RECORD(SlipRoadPlan);
  FIELD(float, At) = 0;        // m along the road, where the overpass is
  FIELD(bool, Joins) = false;  // leads down from the overpass into the right lane
};

/// A street between the houses on the right. Small cars come out of it when no bike is near. It
/// needs level ground.
struct SideRoadPlan {
  RECORD(SideRoadPlan);
  FIELD(float, At) = 0;                   // m along the road
  FIELD(float, SpawnProbability) = 0.5f;  // chance of another car, each second
};

/// A line of equal things on the road. It can repeat.
struct RoadLine {
  RECORD(RoadLine);
  FIELD(float, At) = 0;      // m along the road, where it starts
  FIELD(float, Length) = 0;  // m
  FIELD(float, Every) = 10;  // m between two things
  FIELD(float, X) = 2;       // m, at the start of the line
  FIELD(float, EndX) = 2;    // m, at the end of the line
  FIELD(float, Again) = 0;   // m from one line to the next; 0: there is only one
  FIELD(float, Until) = 0;   // m, where the last line may start
};
/// A line of things to collect.
struct PickableLine : RoadLine {
  RECORD_FROM(PickableLine, RoadLine);
  FIELD(PickableTypeId, Type) = PickableTypeId::Coins;
};
/// A line of crates or barrels. They fly off when a bike hits them, and do no harm.
struct LooseLine : RoadLine {
  RECORD_FROM(LooseLine, RoadLine);
  FIELD(std::string, Model);  // "crate" or "barrel"
};

/// A ramp that makes bikes jump, with coins in the air. Ramps need a level whose cars keep to one
/// half of the road. They stand in the other half.
struct RampPlan {
  RECORD(RampPlan);
  FIELD(float, At) = 0;  // m along the road, where it begins
  FIELD(int, Coins) = 6;
  // Length without planks behind the ramp, on a pier, m. RangeElevatedSection of the level says
  // where a rider who fell starts again, and where the danger ends.
  FIELD(float, Gap) = 0;
};

/// Sand on the edge of the asphalt. It does not slow bikes, but their wheels raise dust there and
/// sound different.
struct SandDrift {
  RECORD(SandDrift);
  FIELD(float, At) = 0;        // m along the road, where it begins
  FIELD(float, Length) = 240;  // m
  FIELD(RoadSide, Side) = RoadSide::Right;
  FIELD(float, Width) = 1.6f;  // m of the outer lane that are covered
};

// Barriers, trains and stones close a lane. They work only on levels where all cars drive the
// player's way. Each has a warning sign 320 m before it.

/// A barrier with an arm that closes the outer lanes and opens again. It starts when the player
/// comes near. Each move takes 4 s, with the warning.
struct BarrierPlan {
  RECORD(BarrierPlan);
  FIELD(float, At) = 0;  // m along the road
  FIELD(RoadSide, Side) = RoadSide::Right;
  FIELD(int, Lanes) = 1;                   // lanes that it closes, 1 or 2
  FIELD(bool, StartsOpen) = true;          // if true, it closes before the player arrives
  FIELD(float, OpenFor) = 3;               // s
  FIELD(float, ShutFor) = 3;               // s
  FIELD(float, DistanceToActivate) = 560;  // m; below 500 fast riders see it too late
  FIELD(float, MoveSpeed) = 1;             // times the usual speed
  FIELD(int, FlashingTimes) = 5;           // flashes before each move; each takes 0.3 s
};

/// A stretch of road where no car appears. Cars from elsewhere may drive through.
struct NotAllowableZone {
  RECORD(NotAllowableZone);
  FIELD(float, At) = 0;        // m along the road, where it begins
  FIELD(float, Length) = 100;  // m
  // m; by default all lanes. {0, 4} is the right lane, {-4, 0} the next.
  FIELD(engine::Vector2, Across) = {-20, 20};
};

/// Glowing arrows on a lane, 70 m long, that speed bikes up. They are left out if cars come toward
/// the player in that lane.
struct BoosterPlan {
  RECORD(BoosterPlan);
  FIELD(float, At) = 0;       // m along the road, where they begin
  FIELD(float, X) = 2;        // m, middle of the lane
  FIELD(float, Speed) = 100;  // m/s; faster bikes keep their speed
};

/// A railway that comes from the right, runs in the right lane and leaves again. A train meets the
/// player there.
struct TrainPlan {
  RECORD(TrainPlan);
  FIELD(float, At) = 0;        // m along the road, where it enters the lane
  FIELD(float, Length) = 270;  // m
};

/// A railway that comes from the right and runs beside the road. An express train passes the player
/// there. It works on any level, because it closes no lane.
struct BigTrainPlan {
  RECORD(BigTrainPlan);
  FIELD(float, At) = 0;        // m along the road, where it reaches the road
  FIELD(float, Length) = 480;  // m
};

/// Stones that fall on the road and roll toward the player, all in one lane.
struct StonePlan {
  RECORD(StonePlan);
  static constexpr float RollLength = 150;  // m that they roll
  FIELD(float, At) = 0;                     // m along the road
  FIELD(float, X) = 2.4f;                   // m, near the edge of a lane
  FIELD(float, Spread) = 0.2f;              // m, random, to either side
  FIELD(float, Height) = 9;                 // m above the road, where they start to fall
  FIELD(float, Every) = 3;                  // s from one stone to the next
};

struct RoadPlan {
  RECORD(RoadPlan);
  FIELD(RoadSurface, Surface) = RoadSurface::Asphalt;
  // A model in assets/models/road that gives the heights of the road, by its points at x -4.5. The
  // sections must not have a Height then.
  FIELD(std::string, HeightsFrom);
  FIELD(std::vector<SceneryRow>, Edges);  // rows along the whole road, such as rails and lamps
  FIELD(engine::StreetLamps, Lamps);      // light of the street lamps; Strength 0: none
  FIELD(std::vector<RoadTheme>, Themes);
  FIELD(std::vector<RoadSection>, Sections);
  FIELD(std::vector<Landmark>, Landmarks);
  FIELD(std::vector<LayBy>, LayBys);
  FIELD(std::vector<CarEnemyTrigger>, Triggers);
  FIELD(std::vector<SlipRoadPlan>, SlipRoads);
  FIELD(std::vector<SideRoadPlan>, SideRoads);
  FIELD(std::vector<PickableLine>, Pickables);
  FIELD(std::vector<LooseLine>, Loose);
  FIELD(std::vector<RampPlan>, Ramps);
  FIELD(std::vector<SandDrift>, Drifts);
  FIELD(std::vector<BarrierPlan>, Barriers);
  FIELD(std::vector<TrainPlan>, Trains);
  FIELD(std::vector<BigTrainPlan>, BigTrains);
  FIELD(std::vector<StonePlan>, Stones);
  FIELD(std::vector<BoosterPlan>, Boosters);
  FIELD(std::vector<NotAllowableZone>, NotAllowableZones);
};

NAMED_ENUM(Weather, Clear, Rain, Fog, Sandstorm);

/// A road with a sky, such as assets/levels/roads/coast_sunset.json.
struct LevelScene {
  RECORD(LevelScene);
  FIELD(std::string, Road);
  FIELD(Weather, Weather) = Weather::Clear;
  FIELD(bool, IsRing) = false;  // the road begins again at its end
  FIELD(engine::Atmosphere, Air);
  FIELD(std::string, Sky);    // another scene, from which everything but the road is taken
  FIELD(std::string, Later);  // another scene, whose sky replaces this one until the finish
  FIELD(PostEffectPreset, PostEffects);
};

}  // namespace game
