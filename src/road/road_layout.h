// Works out where everything on a road stands, from the plan of the road (road_plan.h). It needs
// neither scene nor graphics.
//
//   RoadLayout road(plan, "coast");
//   for (const RoadThing& thing : road.Things(0, 800)) Place(thing.model, thing.pose, thing.size);
#pragma once
#include <string>
#include <vector>

#include "engine/math.h"
#include "road/rail_track.h"
#include "road/road_plan.h"

namespace game {

/// x of the edges of the lanes. Each lane is 4 m wide.
inline constexpr float LanesLeft = -12, LanesRight = 4;  // m
inline constexpr float Shoulder = 1.9f;                  // m from the lanes to the rail
inline constexpr float QuayWidth = 5.5f;                 // m of land between the rail and the sea
inline constexpr float SeaLevel = -3;                    // m

struct RoadThing {
  std::string model;  // such as "road/palm_a"
  engine::Pose pose;
  float size = 1;
};

struct LoosePlace {
  std::string model;
  float x, z;
};

struct PickablePlace {
  PickableTypeId type;
  engine::Vector3 position;
};

/// Something that hangs over the lanes, such as a bridge.
struct Ceiling {
  float from, to;  // m along the road
  float height;    // m above the road
};

class RoadLayout {
 public:
  /// Throws for mistakes in the plan, such as an unknown theme or a crest so sharp that wheels
  /// lift. The error begins with `name`. `isRing`: the road begins again at its end. `line`:
  /// heights from a model (see HeightsFrom).
  RoadLayout(const RoadPlan& plan, std::string name, bool isRing = false,
             std::vector<engine::Vector3> line = {});

  /// Length that can be ridden, m. On a ring this is one lap and a part of the next.
  float Length() const { return _ends.back() + (_isRing ? Again : 0); }
  bool IsRing() const { return _isRing; }
  float Round() const { return _ends.back(); }
  /// Length that is repeated behind the end of a ring, m. There the player is moved back by one
  /// lap.
  static constexpr float Again = 2400;
  /// The length of a ring is a multiple of this, m. So the patterns of the ground continue at its
  /// end.
  static constexpr float RingStep = 480;
  /// Length of the road before the start, m. The camera sees it in the duel, and cars come from
  /// there.
  static constexpr float Before = 120;
  const RoadPlan& Plan() const { return _plan; }
  RoadSurface Surface() const { return _plan.Surface; }
  /// Height of the road, m.
  float Height(float distance) const;
  /// Slope of the road ahead, or behind. Reflections on the road are drawn on this plane.
  struct Incline {
    float height;  // m, where the viewer is
    float rise;    // m for each metre along the road
  };
  Incline InclineAt(float distance, bool looksBack = false) const;
  /// Height of the land, m. It follows the road close by and is level far away.
  float GroundHeight(float x, float distance) const;
  /// The land is drawn in flat strips. These are their borders, in m from the edge of the road.
  /// LandHeight returns the height of the strips.
  static constexpr float Strips[] = {0, 7, 22, 60, 160, 700};
  float LandHeight(float x, float distance) const;
  /// How the road is drawn there, from 1 (to the left) to -1 (to the right).
  float Bend(float distance) const;
  const RoadTheme& Theme(float distance) const;
  /// True in a tunnel.
  bool IsCovered(float distance) const;
  /// Left and right edge (x) of the asphalt that sand leaves free, m.
  struct Paved {
    float left, right;
  };
  Paved PavedAt(float distance) const;
  /// m between two points of the sand's edge.
  static constexpr float DriftStep = 4;
  /// True if something would stand on a slip road, in a side street or where cars pull over.
  bool IsOnSlipRoad(const RoadThing& thing) const;
  /// True if any part of the road lies beside the sea.
  bool ComesToTheSea() const;

  /// Returns all things between two places along the road. They are always the same, except that a
  /// level can add railways.
  std::vector<RoadThing> Things(float from, float to,
                                const std::vector<RailTrack>& levelsOwn = {}) const;
  /// Landmarks that drive or sail, and where they begin.
  struct Mover {
    RoadThing thing;
    float speed;  // m/s
  };
  std::vector<Mover> Movers() const;
  /// Returns everything to collect on this road.
  std::vector<PickablePlace> Pickables() const;
  std::vector<NotAllowableZone> ZonesWithoutCars() const;
  /// Returns bridges, signs and tunnels. A tunnel comes in pieces that follow the slope.
  std::vector<Ceiling> Ceilings() const;
  std::vector<LoosePlace> LooseThings() const;
  /// A hole in the road behind a ramp. It covers the half that the level's cars do not use.
  struct Hole {
    float from, to;  // z, m
    RoadSide side;
  };
  std::vector<Hole> Holes(LineCount lines) const;
  /// Points for the road's path. They are close together on slopes and far apart on level road.
  std::vector<engine::Vector3> PathPoints() const;

 private:
  /// Converts a distance in the second lap of a ring to the first.
  float InRound(float distance) const {
    return _isRing && distance >= _ends.back() ? distance - _ends.back() : distance;
  }
  void CheckRing(const std::string& name) const;
  void CheckLine(const std::string& name) const;
  float HeightOfLine(float distance) const;
  size_t SectionAt(float distance) const;
  Paved DriftsAt(int step) const;
  /// Returns the things that stand in rows, such as rails, lamps and trees.
  std::vector<RoadThing> Scenery(size_t themeNumber, float from, float to) const;
  /// Adds side roads with their lamps, slip roads with their bridges, and landmarks.
  void AddBuilt(float from, float to, std::vector<RoadThing>& things) const;
  RoadThing ThingFor(const Landmark& mark) const;
  static bool IsOnRailway(const RoadThing& thing, const std::vector<RailTrack>& railways);
  bool IsCleared(const RoadThing& thing) const;
  /// True for lamps near the start line. Seen from the front, they would seem to grow out of the
  /// riders' helmets.
  bool IsBehindStart(const RoadThing& thing) const;
  void AddRow(const SceneryRow& row, int number, float from, float to,
              std::vector<RoadThing>& things) const;
  engine::Pose PoseAt(float x, float above, float distance, float turn) const;

  RoadPlan _plan;
  bool _isRing;
  std::vector<engine::Vector3> _line;  // heights by z; empty: the sections give the heights
  std::vector<float> _ends;            // m, end of each section
  std::vector<size_t> _themes;         // theme of each section
  std::vector<RailTrack> _railways;
  std::vector<Paved> _paved;  // for each DriftStep along the road; just one if there is no sand
};

}  // namespace game
