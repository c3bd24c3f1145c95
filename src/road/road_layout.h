// Calculates the position of everything on a road from the road's plan (road_plan.h). Needs neither
// scene nor graphics.
//
//   RoadLayout road(plan, "coast");
//   for (const RoadThing& thing : road.Things(0, 800)) Place(thing.model, thing.pose, thing.size);
#pragma once
#include <string>
#include <vector>

#include "engine/function_ref.h"
#include "engine/math.h"
#include "road/rail_track.h"
#include "road/road_plan.h"

namespace game {

inline constexpr float LanesLeft = -12;   // x of the left edge of the lanes, m
inline constexpr float LanesRight = 4;    // x of the right edge of the lanes, m
inline constexpr float Shoulder = 1.9f;   // m from the lanes to the rail
inline constexpr float QuayWidth = 5.5f;  // m of land between the rail and the sea
inline constexpr float SeaLevel = -3;     // height of the sea, m

struct RoadThing {
  std::string model;  // name of the model, such as "road/palm_a"
  engine::Pose pose;
  float size = 1;

  /// True for a parked car.
  bool IsCar() const { return model.starts_with("traffic/"); }
};

struct LoosePlace {
  std::string model;
  float x, z;
};

struct PickablePlace {
  PickableTypeId type;
  engine::Vector3 position;
};

/// An object that hangs over the road, such as a bridge.
struct Ceiling {
  float from, to;  // where the object begins and ends, m along the road
  float height;    // height of the object above the road, m
};

class RoadLayout {
 public:
  /// Builds the road from its plan. If the plan has a mistake, such as an unknown theme, throws an
  /// error that begins with `name`. With `isRing`, the road begins again at its end. `line`: points
  /// of a model that sets the road's heights. If it is empty, the plan sets them. The plan must
  /// exist as long as the layout, so a temporary plan is not allowed.
  RoadLayout(const RoadPlan& plan, const std::string& name, bool isRing = false,
             std::vector<engine::Vector3> line = {});
  RoadLayout(const RoadPlan&&, const std::string&, bool = false,
             std::vector<engine::Vector3> = {}) = delete;

  /// Returns the length that can be ridden, m. On a ring this is one lap and a part of the next
  /// lap.
  float Length() const { return _ends.back() + (_isRing ? Again : 0); }
  bool IsRing() const { return _isRing; }
  float Round() const { return _ends.back(); }
  /// Length of the first part of a ring road, which is repeated after the road's end, m. While the
  /// player rides there, the whole world is moved back by one lap.
  static constexpr float Again = 2400;
  /// The length of a ring is a multiple of this, m. So the patterns of the ground fit together
  /// where the ring closes.
  static constexpr float RingStep = 480;
  /// Length of the road before the start, m. The camera shows this part during the duel, and cars
  /// come from there.
  static constexpr float Before = 120;
  const RoadPlan& Plan() const { return _plan; }
  /// Returns the plan's stretches where cars leave their lane. A ring road has only the stretches
  /// where cars park beside the road.
  const std::vector<CarEnemyTrigger>& Triggers() const { return _triggers; }
  /// Returns the plan's landmarks. A ring road has no start gate.
  const std::vector<Landmark>& Landmarks() const { return _landmarks; }
  RoadSurface Surface() const { return _plan.Surface; }
  /// Returns the height of the road, m.
  float Height(float distance) const;
  /// The road near the camera, simplified to an even slope. Used to draw reflections and shadows.
  struct Incline {
    float height;  // height of the road at the camera's position, m
    float rise;    // how much the road rises with each metre, m
  };
  Incline InclineAt(float distance, bool looksBack = false) const;
  /// Returns the height of the land, m. Near the road the land is as high as the road. Far away it
  /// is level.
  float GroundHeight(float x, float distance) const;
  /// The land is drawn in long strips beside the road. These are the borders of the strips, m from
  /// the edge of the road.
  static constexpr float Strips[] = {0, 7, 22, 60, 160, 700};
  /// Returns the height of the land as it is drawn, m. Between the borders of a strip, the land
  /// rises evenly.
  float LandHeight(float x, float distance) const;
  /// Returns how far the road seems to bend at this distance, from 1 (left) to -1 (right).
  float Bend(float distance) const;
  const RoadTheme& Theme(float distance) const;
  /// True if the road is in a tunnel at this distance.
  bool IsCovered(float distance) const;
  /// Returns the nearest place that is `past` metres past a street lamp, or past a mast with
  /// garlands.
  float PastLamp(float distance, float past) const;
  /// x of the left and right edge of the asphalt that is free of sand, m.
  struct Paved {
    float left, right;
  };
  Paved PavedAt(float distance) const;
  /// The edge of the sand on the road is made of straight pieces. Each is this long, m.
  static constexpr float DriftStep = 4;
  /// True if an object would stand on a slip road, in a side street or where cars pull over.
  bool IsOnSlipRoad(const RoadThing& thing) const;
  /// True if any part of the road lies beside the sea.
  bool ComesToTheSea() const;

  /// Returns all objects between two distances along the road. They are the same on each level with
  /// this road, except that a level can add railways.
  std::vector<RoadThing> Things(float from, float to,
                                const std::vector<RailTrack>& levelsOwn = {}) const;
  /// Returns the model of the landmark and its place. For a landmark that moves, this is where it
  /// starts.
  RoadThing ThingFor(const Landmark& mark) const;
  /// Returns the positions of all coins and other items on this road.
  std::vector<PickablePlace> Pickables() const;
  std::vector<NotAllowableZone> ZonesWithoutCars() const;
  /// Returns bridges, signs and tunnels. A tunnel comes in pieces that follow the slope.
  std::vector<Ceiling> Ceilings() const;
  std::vector<LoosePlace> LooseThings() const;
  /// A hole in the road, right after a ramp. The hole covers the half of the road that has no cars.
  struct Hole {
    float from, to;  // z where the hole begins and ends, m
    RoadSide side;
  };
  std::vector<Hole> Holes(LineCount lines) const;
  /// Returns points for the road's path. The points are close together on slopes and far apart on
  /// level road.
  std::vector<engine::Vector3> PathPoints() const;

 private:
  /// Converts a distance in the second lap of a ring road to the same place in the first lap.
  float InRound(float distance) const {
    return _isRing && distance >= _ends.back() ? distance - _ends.back() : distance;
  }
  void CheckRing(const std::string& name) const;
  void CheckLine(const std::string& name) const;
  float HeightOfLine(float distance) const;
  size_t SectionAt(float distance) const;
  Paved DriftsAt(int step) const;
  using IsFree = engine::FunctionRef<bool(const RoadThing&)>;
  /// Adds the objects that stand in rows, such as rails, lamps and trees.
  void AddScenery(size_t themeNumber, float from, float to, IsFree isFree,
                  std::vector<RoadThing>& things) const;
  /// Adds side roads with their lamps, slip roads with their bridges, and landmarks.
  void AddBuilt(float from, float to, std::vector<RoadThing>& things) const;
  static bool IsOnRailway(const RoadThing& thing, const std::vector<RailTrack>& railways);
  bool IsCleared(const RoadThing& thing) const;
  /// True for things behind the riders on the start line. They would hide the sun, which stands
  /// there in the duel.
  bool HidesStartSun(const RoadThing& thing) const;
  /// True for lamps and parked cars near the start line. Seen from the front, lamps would seem to
  /// grow out of the riders' helmets, and cars would stand among the bikes.
  bool IsBeforeStart(const RoadThing& thing) const;
  /// Adds the objects of a row, such as trees, but only those for which `isFree` returns true.
  void AddRow(const SceneryRow& row, int number, float from, float to, IsFree isFree,
              std::vector<RoadThing>& things) const;
  engine::Pose PoseAt(float x, float above, float distance, float turn) const;

  const RoadPlan& _plan;
  bool _isRing;
  std::vector<Landmark> _landmarks;
  std::vector<CarEnemyTrigger> _triggers;
  // Points of a model that give the road's height. If there are none, the road's sections give it.
  std::vector<engine::Vector3> _line;
  std::vector<float> _ends;     // where each section ends, m along the road
  std::vector<size_t> _themes;  // theme of each section
  std::vector<RailTrack> _railways;
  // Edges of the asphalt that is free of sand, measured every `DriftStep` metres along the road. A
  // road without sand has only one entry.
  std::vector<Paved> _paved;
};

}  // namespace game
