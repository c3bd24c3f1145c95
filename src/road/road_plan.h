// A road as it is written down: assets/levels/roads/coast.json and its fellows. Their README says
// how to write one. RoadLayout works out from it where everything stands.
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

/// What lies beside the road. Sea begins behind a quay, OpenSea at the edge of the road; Streets
/// stay down on the level when the road rises.
NAMED_ENUM(Ground, None, Sea, OpenSea, Grass, Sand, Pavement, Rock, Streets);
NAMED_ENUM(RoadSurface, Asphalt, Planks);

/// Things that come again and again along one side.
struct SceneryRow {
  RECORD(SceneryRow);
  FIELD(std::vector<std::string>, Models);  // of assets/models/road; one of them each time
  FIELD(float, X) = 0;                      // m, the lanes lie between -12 and 4
  FIELD(float, Spread) = 0;                 // m to either side of X and along the road, by chance
  FIELD(float, Every) = 12;                 // m
  FIELD(float, Shift) = 0;       // m, where the first stands, counted from the road's start
  FIELD(float, Chance) = 1;      // of each to be there
  FIELD(float, Turn) = 0;        // degrees
  FIELD(float, TurnSpread) = 0;  // degrees to either side, by chance
  FIELD(float, Size) = 1;
  FIELD(float, SizeSpread) = 0;
  FIELD(float, Height) = 0;  // m above the road
};

/// A kind of country the road leads through.
struct RoadTheme {
  RECORD(RoadTheme);
  FIELD(std::string, Name);
  FIELD(Ground, Left) = Ground::Grass;
  FIELD(Ground, Right) = Ground::Grass;
  FIELD(bool, HasEdges) = true;  // the rows of the whole road go on here
  FIELD(std::vector<SceneryRow>, Rows);
};

struct RoadSection {
  RECORD(RoadSection);
  FIELD(float, Length) = 0;  // m
  FIELD(std::string, Theme);
  FIELD(float, Height) = 0;  // m, at its end; it rises or falls softly all along
  FIELD(float, Bend) = 1;    // how it is drawn: 1 to the left, 0 straight, -1 to the right
};

/// Something that stands in one place, by default over all four lanes.
struct Landmark {
  RECORD(Landmark);
  FIELD(float, At) = 0;  // m along the road
  FIELD(std::string, Model);
  FIELD(float, X) = -4;      // m
  FIELD(float, Height) = 0;  // m above the road
  FIELD(float, Turn) = 0;    // degrees
  FIELD(float, Size) = 1;
  FIELD(float, Clear) = 0;  // m before and behind it, where the rows of the theme leave room
  FIELD(float, Speed) = 0;  // m/s ahead, from the moment somebody comes near
};

/// Room beside the right lane, where cars pull over and park.
struct LayBy {
  RECORD(LayBy);
  FIELD(float, At) = 0;  // m along the road, of its foremost car
  FIELD(int, Room) = 3;  // cars
};

NAMED_ENUM(RoadSide, Left, Right);
NAMED_ENUM(DirectionParking, None, Left, Right, Stay);

/// A box on the road, for the small cars of the player's half that drive his way. They stop at its
/// end, one behind the other, until it is full: at an edge of the road, in their lane, or wherever
/// their shift leads. Without parking it leads all cars aside, or up, for a while.
struct CarEnemyTrigger {
  RECORD(CarEnemyTrigger);
  FIELD(float, At) = 0;  // m along the road, where it ends
  // m over which they keep to their new line; 0: just to stand straight
  FIELD(float, Length) = 0;
  FIELD(DirectionParking, Parking) = DirectionParking::None;
  FIELD(RoadSide, Lane) = RoadSide::Right;  // whose drivers park
  FIELD(int, Room) = 3;                     // cars
  FIELD(int, Waiting) = 1;                  // of them, before the player comes
  FIELD(float, LaneShift) = 0;              // m to the right of their lane; 0: as Parking says
  FIELD(float, Height) = 0;                 // m above the road
  FIELD(bool, ClearsFarAhead) = false;      // the player finds nobody else there
  FIELD(std::string, Sign);                 // "warns_of_ferry" and the like, 320 m before it

  static constexpr float PlaceLength = 7;  // m from one parked car to the next

  /// On levels of this kind. Nobody crosses a lane of oncoming cars to park, and whoever stops in
  /// his lane leaves the player another one.
  bool IsFor(TrafficType traffic, LineCount lines) const;
  /// Where they stand, x.
  float Line() const;
  /// m in which a driver steers so far aside; no tyre squeals.
  static float SteeringWay(float aside);
  /// Where somebody drives here who goes there to stand, x.
  float WayIn(float z) const;
  /// Out of a lane all others keep from here on, up to its end and a little farther. z
  float ClosedFrom() const { return At - PlaceLength * float(Room) - 20; }

 private:
  float LaneDriven() const;
};

/// Up to an overpass, which comes with it, or down from there. Small cars of the right lane take
/// it. It wants 210 m of level road on its side of the overpass, and a quay on the right.
struct SlipRoadPlan {
  RECORD(SlipRoadPlan);
  FIELD(float, At) = 0;        // m along the road: the overpass
  FIELD(bool, Joins) = false;  // lies behind it and leads into the right lane
};

/// A street between the houses on the right. Small cars come out of it, when nobody is near. It
/// wants level ground.
struct SideRoadPlan {
  RECORD(SideRoadPlan);
  FIELD(float, At) = 0;                   // m along the road
  FIELD(float, SpawnProbability) = 0.5f;  // each second, that one more comes
};

/// A line of equal things on the road, which comes again and again.
struct RoadLine {
  RECORD(RoadLine);
  FIELD(float, At) = 0;      // m, its first place
  FIELD(float, Length) = 0;  // m
  FIELD(float, Every) = 10;  // m between two things
  FIELD(float, X) = 2;       // m, at its start
  FIELD(float, EndX) = 2;    // m, at its end
  FIELD(float, Again) = 0;   // m from one line to the next; 0: it is the only one
  FIELD(float, Until) = 0;   // m, where the last may start
};
/// To collect.
struct PickableLine : RoadLine {
  RECORD_FROM(PickableLine, RoadLine);
  FIELD(PickableTypeId, Type) = PickableTypeId::Coins;
};
/// Crates, barrels and the like: they fly when somebody hits them, and harm nobody.
struct LooseLine : RoadLine {
  RECORD_FROM(LooseLine, RoadLine);
  FIELD(std::string, Model);  // "crate" or "barrel"
};

/// A ramp of planks that leads into the air, with coins over it. It stands only on levels whose
/// cars keep to one half of the road, and in the other.
struct RampPlan {
  RECORD(RampPlan);
  FIELD(float, At) = 0;  // m along the road, where it begins
  FIELD(int, Coins) = 6;
  // m behind it where the planks of a pier are broken. The level says in RangeElevatedSection where
  // somebody who falls there gets his run-up, and up to where one can fall.
  FIELD(float, Gap) = 0;
};

/// Sand that the wind has blown over the edge of the asphalt. It holds nobody up, but wheels raise
/// dust there and are heard.
struct SandDrift {
  RECORD(SandDrift);
  FIELD(float, At) = 0;        // m along the road, where it begins
  FIELD(float, Length) = 240;  // m
  FIELD(RoadSide, Side) = RoadSide::Right;
  FIELD(float, Width) = 1.6f;  // m of the outer lane that it covers
};

// What closes a lane. It stands only on levels whose cars all drive the player's way, and brings
// its own sign, 320 m before it.

/// An arm that swings shut over the outer lane and up again, by its own clock, as soon as the
/// player is near. It takes 4 s to move, with the warning.
struct BarrierPlan {
  RECORD(BarrierPlan);
  FIELD(float, At) = 0;  // m along the road
  FIELD(RoadSide, Side) = RoadSide::Right;
  FIELD(int, Lanes) = 1;                   // that it closes: 1 or 2
  FIELD(bool, StartsOpen) = true;          // so it shuts before the player is there
  FIELD(float, OpenFor) = 3;               // s
  FIELD(float, ShutFor) = 3;               // s
  FIELD(float, DistanceToActivate) = 560;  // m; shorter than 500, and fast riders see it move late
  FIELD(float, MoveSpeed) = 1;             // times as fast as usual
  FIELD(int, FlashingTimes) = 5;           // of its signal, before each move; each takes 0.3 s
};

/// No car appears here. Those that are on their way pass through.
struct NotAllowableZone {
  RECORD(NotAllowableZone);
  FIELD(float, At) = 0;        // m along the road, where it begins
  FIELD(float, Length) = 100;  // m
  // m; by default all lanes. {0, 4} is the right one, {-4, 0} the next.
  FIELD(engine::Vector2, Across) = {-20, 20};
};

/// Arrows of light on a lane, 70 m of them. Whoever rides over them is drawn along. Where cars come
/// toward the player in that lane, they are left out.
struct BoosterPlan {
  RECORD(BoosterPlan);
  FIELD(float, At) = 0;       // m along the road, where they begin
  FIELD(float, X) = 2;        // m, the middle of the lane
  FIELD(float, Speed) = 100;  // m/s; who is faster stays so
};

/// A railway that comes out of the land on the right, lies in the right lane, and leaves again. Its
/// train meets the player there.
struct TrainPlan {
  RECORD(TrainPlan);
  FIELD(float, At) = 0;        // m along the road, where it begins to lie in the lane
  FIELD(float, Length) = 270;  // m
};

/// A railway that comes out of the land on the right and runs beside the road. An express meets the
/// player there, on any level: it closes no lane.
struct BigTrainPlan {
  RECORD(BigTrainPlan);
  FIELD(float, At) = 0;        // m along the road, where it begins to run beside it
  FIELD(float, Length) = 480;  // m
};

/// Stones that fall from above and roll toward the player, all in one lane.
struct StonePlan {
  RECORD(StonePlan);
  static constexpr float TheyRoll = 150;  // m toward whoever comes
  FIELD(float, At) = 0;                   // m along the road
  FIELD(float, X) = 2.4f;                 // m, toward the edge of a lane
  FIELD(float, Spread) = 0.2f;            // m to either side, by chance
  FIELD(float, Height) = 9;               // m above the road, where they begin to fall
  FIELD(float, Every) = 3;                // s
};

struct RoadPlan {
  RECORD(RoadPlan);
  FIELD(RoadSurface, Surface) = RoadSurface::Asphalt;
  // Of assets/models/road: the road is as high as its line of points at x -4.5, and no section has
  // a height of its own.
  FIELD(std::string, HeightsFrom);
  FIELD(std::vector<SceneryRow>, Edges);  // rows of the whole road: rails, lamps
  FIELD(engine::StreetLamps, Lamps);      // where their light comes from; Strength 0: there are none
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

/// A scene is a road under a sky: assets/levels/roads/coast_sunset.json.
struct LevelScene {
  RECORD(LevelScene);
  FIELD(std::string, Road);
  FIELD(Weather, Weather) = Weather::Clear;
  FIELD(bool, IsRing) = false;  // the road begins anew where it ends
  FIELD(engine::Atmosphere, Air);
  FIELD(std::string, Sky);    // or another scene: all but its road is taken from there
  FIELD(std::string, Later);  // another scene, whose sky this one has at the finish; none: it stays
  FIELD(PostEffectPreset, PostEffects);
};

}  // namespace game
