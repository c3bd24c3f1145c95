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

/// The land beside the road. Sea has a quay between road and water, and OpenSea has no quay.
/// `Streets` is the ground of a town. It stays flat even where the road goes uphill.
NAMED_ENUM(Ground, None, Sea, OpenSea, Grass, Sand, Pavement, Rock, Streets);
NAMED_ENUM(RoadSurface, Asphalt, Planks);

/// A row of objects along one side of the road, such as trees. The distance between them is always
/// the same.
struct SceneryRow {
  RECORD(SceneryRow);
  // Models in assets/models/road, picked at random. "traffic/luna" is a parked car.
  FIELD(std::vector<std::string>, Models);
  FIELD(float, X) = 0;           // x of the row, m; the lanes lie between x -12 and 4
  FIELD(float, Spread) = 0;      // largest random shift of an object in both directions, m
  FIELD(float, Every) = 12;      // m from one object to the next
  FIELD(float, Shift) = 0;       // m from the start of the road to the first object
  FIELD(float, Chance) = 1;      // probability of each object, 0 to 1
  FIELD(float, Turn) = 0;        // turn of the objects about the vertical axis, degrees
  FIELD(float, TurnSpread) = 0;  // largest random turn of an object to either side, degrees
  FIELD(float, Size) = 1;
  FIELD(float, SizeSpread) = 0;
  FIELD(float, Height) = 0;  // height of the objects above the road, m
};

/// The look of the land beside the road.
struct RoadTheme {
  RECORD(RoadTheme);
  FIELD(std::string, Name);
  FIELD(Ground, Left) = Ground::Grass;
  FIELD(Ground, Right) = Ground::Grass;
  // True if the rails, lamps and other rows along the whole road (`Edges`) also stand here.
  FIELD(bool, HasEdges) = true;
  FIELD(std::vector<SceneryRow>, Rows);
};

struct RoadSection {
  RECORD(RoadSection);
  FIELD(float, Length) = 0;  // m
  FIELD(std::string, Theme);
  // Height of the road at the end of this section, m. The road rises or falls gradually to it.
  FIELD(float, Height) = 0;
  FIELD(float, Bend) = 1;  // how the road seems to bend: 1 is left, 0 straight, -1 right
};

/// A single object, such as a bridge or a sign.
struct Landmark {
  RECORD(Landmark);
  FIELD(float, At) = 0;  // place of the landmark, m along the road
  FIELD(std::string, Model);
  FIELD(float, X) = -4;      // x of the object's middle, m; -4 is the middle of the road
  FIELD(float, Height) = 0;  // height of the landmark above the road, m
  FIELD(float, Turn) = 0;    // turn of the landmark about the vertical axis, degrees
  FIELD(float, Size) = 1;
  FIELD(float, Clear) = 0;  // this far around the landmark there is no scenery, m
  FIELD(float, Speed) = 0;  // speed of the landmark, m/s; it starts when the camera comes near
};

/// A place beside the right lane where cars stop and park.
struct LayBy {
  RECORD(LayBy);
  FIELD(float, At) = 0;  // m along the road, where the first car stands
  FIELD(int, Room) = 3;  // number of cars that can park here
};

NAMED_ENUM(RoadSide, Left, Right);
NAMED_ENUM(DirectionParking, None, Left, Right, Stay);

/// A stretch of road where cars leave their lane. Only affects cars that drive in the player's
/// direction, on the player's half of the road.
/// - With `Parking`, small cars park at the end of the stretch until it is full.
/// - Without `Parking`, all cars move aside or up a ramp. At the end they return to the lane.
struct CarEnemyTrigger {
  RECORD(CarEnemyTrigger);
  FIELD(float, At) = 0;  // end of the stretch, m along the road
  // How far cars drive straight ahead after moving aside, m. With 0, they park or return to their
  // lane at once.
  FIELD(float, Length) = 0;
  FIELD(DirectionParking, Parking) = DirectionParking::None;
  FIELD(RoadSide, Lane) = RoadSide::Right;  // cars in this lane park or move aside
  FIELD(int, Room) = 3;                     // number of cars that can park
  FIELD(int, Waiting) = 1;                  // cars that are already parked when the player comes
  FIELD(float, LaneShift) = 0;              // how far cars move right, m; if 0, `Parking` decides
  FIELD(float, Height) = 0;                 // height of the cars above the road, m
  FIELD(bool, ClearsFarAhead) = false;      // removes cars here while the player is far away
  FIELD(std::string, Sign);  // sign 320 m before the stretch, such as "warns_of_ferry"

  static constexpr float PlaceLength = 7;  // m from one parked car to the next

  /// True if this stretch can be used on a level with this traffic. False if cars would cross an
  /// oncoming lane to park, or if they would block the player's only lane.
  bool IsFor(TrafficType traffic, LineCount lines) const;
  /// Returns x where cars park, m.
  float Line() const;
  /// Returns how many metres of road a car needs to move `aside` metres to the side without
  /// squealing tyres.
  static float SteeringWay(float aside);
  /// Returns x of a car at `z` on its way to the parking place, m.
  float WayIn(float z) const;
  /// Returns the z from which other cars leave the lane because of parked cars, m. They return when
  /// they have passed the parked cars.
  float ClosedFrom() const { return At - PlaceLength * float(Room) - 20; }

 private:
  float LaneDriven() const;
};

/// A slip road for small cars, with an overpass. It leads from the right lane up to the overpass,
/// or from the overpass down into the lane. The land on the right must be a quay. The road must be
/// level for 210 m: before the overpass, or past it if the slip road leads down.
struct SlipRoadPlan {
  RECORD(SlipRoadPlan);
  FIELD(float, At) = 0;        // m along the road to the overpass
  FIELD(bool, Joins) = false;  // true if the slip road leads down into the right lane
};

/// A street between the houses on the right. Small cars come out of the street when no bike is
/// near. The street needs level ground.
struct SideRoadPlan {
  RECORD(SideRoadPlan);
  FIELD(float, At) = 0;                   // where the street joins the road, m along the road
  FIELD(float, SpawnProbability) = 0.5f;  // chance in each second that a car comes out
};

/// A line of objects of the same kind on the road. The line can repeat farther along the road.
struct RoadLine {
  RECORD(RoadLine);
  FIELD(float, At) = 0;      // start of the line, m along the road
  FIELD(float, Length) = 0;  // m
  FIELD(float, Every) = 10;  // m between two objects of the line
  FIELD(float, X) = 2;       // x of the line's start, m
  FIELD(float, EndX) = 2;    // x of the line's end, m
  FIELD(float, Again) = 0;   // the line repeats after this distance, m; 0: only one line
  FIELD(float, Until) = 0;   // the line does not repeat beyond this place, m along the road
};
/// A line of coins or other items to collect.
struct PickableLine : RoadLine {
  RECORD_FROM(PickableLine, RoadLine);
  FIELD(PickableTypeId, Type) = PickableTypeId::Coins;
};
/// A line of crates or barrels. They fly off when a bike hits them, and do not hurt the rider.
struct LooseLine : RoadLine {
  RECORD_FROM(LooseLine, RoadLine);
  FIELD(std::string, Model);  // "crate" or "barrel"
};

/// A ramp that makes bikes jump, with coins in the air. A level can only have ramps if its cars
/// keep to one half of the road. The ramps stand in the other half.
struct RampPlan {
  RECORD(RampPlan);
  FIELD(float, At) = 0;  // start of the ramp, m along the road
  FIELD(int, Coins) = 6;
  // Length of the hole right after a ramp on a pier, m. Levels with holes need a
  // RangeElevatedSection, so that riders who fall into a hole are put back on the road.
  FIELD(float, Gap) = 0;
};

/// Sand on the edge of the asphalt. The sand does not slow bikes, but wheels raise dust and sound
/// different on it.
struct SandDrift {
  RECORD(SandDrift);
  FIELD(float, At) = 0;        // start of the sand, m along the road
  FIELD(float, Length) = 240;  // m
  FIELD(RoadSide, Side) = RoadSide::Right;
  FIELD(float, Width) = 1.6f;  // how far the sand reaches into the outer lane, m
};

// Barriers, trains and stones close a lane. They only work on levels where all cars drive in the
// player's direction. Each of them has a warning sign 320 m before it.

/// A barrier with an arm that closes the outer lanes and opens again. The arm starts to move when
/// the player comes near. Each movement takes 4 s, including the time in which the signals flash.
struct BarrierPlan {
  RECORD(BarrierPlan);
  FIELD(float, At) = 0;  // place of the barrier, m along the road
  FIELD(RoadSide, Side) = RoadSide::Right;
  FIELD(int, Lanes) = 1;           // number of lanes that the barrier closes, 1 or 2
  FIELD(bool, StartsOpen) = true;  // true if the barrier is open until the player comes near
  FIELD(float, OpenFor) = 3;       // time until the barrier closes again, s
  FIELD(float, ShutFor) = 3;       // time until the barrier opens again, s
  // The barrier begins to open and close when the player is this close, m. With less than 500, fast
  // riders would see the arm move too late.
  FIELD(float, DistanceToActivate) = 560;
  FIELD(float, MoveSpeed) = 1;    // factor of the arm's usual speed
  FIELD(int, FlashingTimes) = 5;  // number of flashes before each movement; each takes 0.3 s
};

/// A stretch of road where no new car appears. Cars may still drive through it.
struct NotAllowableZone {
  RECORD(NotAllowableZone);
  FIELD(float, At) = 0;        // start of the stretch, m along the road
  FIELD(float, Length) = 100;  // m
  // x of the left and right edge of the stretch, m. {0, 4} is the right lane, {-4, 0} the lane
  // beside it. The default covers all lanes.
  FIELD(engine::Vector2, Across) = {-20, 20};
};

/// Glowing arrows on a lane, 70 m long, that make bikes faster. If cars in this lane drive toward
/// the player, there are no arrows.
struct BoosterPlan {
  RECORD(BoosterPlan);
  FIELD(float, At) = 0;       // m along the road, where the arrows begin
  FIELD(float, X) = 2;        // x of the lane's middle, m
  FIELD(float, Speed) = 100;  // speed that bikes get, m/s; faster bikes keep theirs
  // False past the top of a hill, where bikes fly as high as the signal.
  FIELD(bool, HasSignal) = true;
};

/// A railway that comes from the right, runs in the right lane and leads away again. A train meets
/// the player in the lane.
struct TrainPlan {
  RECORD(TrainPlan);
  FIELD(float, At) = 0;        // m along the road, where the railway enters the lane
  FIELD(float, Length) = 270;  // length of the railway in the lane, m
};

/// A railway that comes from the right and runs beside the road. An express train passes the
/// player. Any level can have this railway, because it closes no lane.
struct BigTrainPlan {
  RECORD(BigTrainPlan);
  FIELD(float, At) = 0;        // m along the road, where the railway reaches the road
  FIELD(float, Length) = 480;  // length of the railway beside the road, m
};

/// Stones that fall on the road and roll toward the player, all in one lane.
struct StonePlan {
  RECORD(StonePlan);
  static constexpr float RollLength = 150;  // how far the stones roll, m
  FIELD(float, At) = 0;                     // where the stones fall, m along the road
  FIELD(float, X) = 2.4f;                   // x of the line along which the stones roll, m
  FIELD(float, Spread) = 0.2f;              // largest random shift of a stone to either side, m
  FIELD(float, Height) = 9;                 // height above the road from which the stones fall, m
  FIELD(float, Every) = 3;                  // time from one stone to the next, s
};

struct RoadPlan {
  RECORD(RoadPlan);
  FIELD(RoadSurface, Surface) = RoadSurface::Asphalt;
  // Optional name of a model in assets/models/road. The road is then as high as the left edge of
  // this model, at x -4.5, and its sections must not have a Height.
  FIELD(std::string, HeightsFrom);
  FIELD(std::vector<SceneryRow>, Edges);  // rows along the whole road, such as rails and lamps
  // Light of lamps that are no row of `lamp` in `Edges`, such as those on the masts of a pier.
  FIELD(engine::StreetLamps, Lamps) = {.Strength = 0};
  // In the lobby, the bike stands this far past a street lamp or a mast, m. So none of them crosses
  // the row of levels.
  FIELD(float, LobbyPastLamp) = 14.7f;
  // Angle between the road and the sun, degrees to the right. With 0, the sky decides.
  FIELD(float, SunSide) = 0;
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

  /// Returns the light of the street lamps. Rows of `lamp` say where it comes from.
  engine::StreetLamps LampLight() const;
};

NAMED_ENUM(Weather, Clear, Rain, Fog, Sandstorm);

/// A road with a sky, such as assets/levels/roads/coast_sunset.json.
struct LevelScene {
  RECORD(LevelScene);
  FIELD(std::string, Road);
  FIELD(game::Weather, Weather) = Weather::Clear;
  FIELD(bool, IsRing) = false;  // the road begins again at its end
  FIELD(engine::Atmosphere, Air);
  // Name of another scene. If set, this scene has the sky, the weather and the effects of that one.
  FIELD(std::string, Sky);
  // Name of another scene. During the race, the sky slowly changes to the sky of that scene.
  FIELD(std::string, Later);
  FIELD(PostEffectPreset, PostEffects);
};

}  // namespace game
