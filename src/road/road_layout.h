// Where everything of a written road (road_plan.h) stands. Knows neither scene nor graphics.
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

/// Lanes are 4 m wide and lie between these.
inline constexpr float LanesLeft = -12, LanesRight = 4;  // m
inline constexpr float Shoulder = 1.9f;                  // m from the lanes to the rail
inline constexpr float QuayWidth = 5.5f;                 // m of land between the rail and the sea
inline constexpr float SeaLevel = -3;                    // m

struct RoadThing {
  std::string model;  // "road/palm_a"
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

/// Something that hangs over the lanes.
struct Ceiling {
  float from, to;  // m along the road
  float height;    // m above it
};

class RoadLayout {
 public:
  /// `name` is for errors: a theme that nobody described, a slope on which wheels would lift.
  /// A ring begins anew where it ends. `line`: what a model says about the heights (HeightsFrom).
  RoadLayout(const RoadPlan& plan, std::string name, bool isRing = false,
             std::vector<engine::Vector3> line = {});

  /// Of what can be ridden: of a ring one round and some more.
  float Length() const { return _ends.back() + (_isRing ? Again : 0); }
  bool IsRing() const { return _isRing; }
  float Round() const { return _ends.back(); }
  /// Behind the end of a ring so much of its beginning comes again, m: whoever is there has time to
  /// be taken back by one round.
  static constexpr float Again = 2400;
  /// A round is so many times this long, m: then all patterns of the ground go on over the seam.
  static constexpr float RingStep = 480;
  /// There is road behind the start too: the duel is seen from ahead, and cars come from there. m
  static constexpr float Before = 120;
  const RoadPlan& Plan() const { return _plan; }
  RoadSurface Surface() const { return _plan.Surface; }
  /// Of the road's surface, m.
  float Height(float distance) const;
  /// The slope that somebody sees who is there and looks along the road, or back: what mirrors on
  /// the road lies on this plane.
  struct Incline {
    float height;  // m, where he is
    float rise;    // for each metre along the road
  };
  Incline InclineAt(float distance, bool looksBack = false) const;
  /// Of the land beside it: near the road it rises and falls with it, far away it is level.
  float GroundHeight(float x, float distance) const;
  /// The same as it is drawn: in flat strips between these distances from the rail, m.
  static constexpr float Strips[] = {0, 7, 22, 60, 160, 700};
  float LandHeight(float x, float distance) const;
  /// How the road is drawn there, -1 to 1; it changes softly.
  float Bend(float distance) const;
  const RoadTheme& Theme(float distance) const;
  /// In a tunnel.
  bool IsCovered(float distance) const;
  /// Between which x the asphalt lies bare, m: sand may cover its edges.
  struct Paved {
    float left, right;
  };
  Paved PavedAt(float distance) const;
  /// The edge of the sand is straight between two places of this grid, m.
  static constexpr float DriftStep = 4;
  /// Where a slip road lies beside the right lane.
  bool IsOnSlipRoad(const RoadThing& thing) const;
  /// Anywhere.
  bool ComesToTheSea() const;

  /// All that begins between two places. The same road always looks the same, but for railways that
  /// a level adds.
  std::vector<RoadThing> Things(float from, float to,
                                const std::vector<RailTrack>& levelsOwn = {}) const;
  /// Landmarks that move along, where they begin.
  struct Mover {
    RoadThing thing;
    float speed;  // m/s
  };
  std::vector<Mover> Movers() const;
  /// All lines of the road.
  std::vector<PickablePlace> Pickables() const;
  std::vector<NotAllowableZone> ZonesWithoutCars() const;
  /// Bridges, and tunnels in pieces that follow the slope.
  std::vector<Ceiling> Ceilings() const;
  std::vector<LoosePlace> LooseThings() const;
  /// Where half of the road is missing, behind a ramp: only in the half that a level's cars leave
  /// free, and it goes from the middle to the edge.
  struct Hole {
    float from, to;  // z
    RoadSide side;
  };
  std::vector<Hole> Holes(LineCount lines) const;
  /// Points to lead a path through: close together on slopes, far apart on the level.
  std::vector<engine::Vector3> PathPoints() const;

 private:
  /// The same place in the first round.
  float InRound(float distance) const {
    return _isRing && distance >= _ends.back() ? distance - _ends.back() : distance;
  }
  void CheckRing(const std::string& name) const;
  void CheckLine(const std::string& name) const;
  float HeightOfLine(float distance) const;
  size_t SectionAt(float distance) const;
  Paved DriftsAt(int step) const;
  /// Rails, lamps and whatever grows or stands there in rows.
  std::vector<RoadThing> Scenery(size_t themeNumber, float from, float to) const;
  /// Side roads with their lamps, slip roads with their bridges, landmarks.
  void AddBuilt(float from, float to, std::vector<RoadThing>& things) const;
  RoadThing ThingFor(const Landmark& mark) const;
  static bool IsOnRailway(const RoadThing& thing, const std::vector<RailTrack>& railways);
  bool IsCleared(const RoadThing& thing) const;
  /// Behind riders who line up no lamp grows out of a helmet.
  bool IsBehindStart(const RoadThing& thing) const;
  void AddRow(const SceneryRow& row, int number, float from, float to,
              std::vector<RoadThing>& things) const;
  engine::Pose PoseAt(float x, float above, float distance, float turn) const;

  RoadPlan _plan;
  bool _isRing;
  std::vector<engine::Vector3> _line;  // in the order of their z; none: the sections say how high
  std::vector<float> _ends;            // of each section, m
  std::vector<size_t> _themes;         // of each section
  std::vector<RailTrack> _railways;
  std::vector<Paved> _paved;  // at each step of the road; one alone without drifts
};

}  // namespace game
