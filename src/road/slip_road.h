// The path of cars from the right lane up to an overpass, or from the overpass down into the right
// lane. Its size must match the 3D models slip_road, slip_road_joins and overpass_exit.
#pragma once
#include "engine/path/bezier_path.h"

namespace game {

struct SlipRoad {
  static constexpr float Length = 192;     // length of the slip road up to the overpass, m
  static constexpr float Beginning = 206;  // drivers turn off this far before the overpass, m

  engine::BezierPath path;
  float overpass = 0;  // z of the overpass, m
  float height = 0;    // height of the main road at the overpass, m
  bool joins = false;
  bool isOncoming = false;  // true for cars that drive toward the player
  /// In a side street, drivers wait for a gap in the traffic this far along the path, m. 0 for a
  /// slip road.
  float line = 0;
  float spawnProbability = 0;  // chance that another car comes out of a side street, each second

  /// Makes a slip road to this overpass. The main road must be level there.
  static SlipRoad To(engine::Vector3 overpass, bool joins = false, bool isOncoming = false);
  /// Makes a side street that joins the road from the right at this place.
  static SlipRoad FromTheSide(engine::Vector3 place, float spawnProbability);
  /// Returns this slip road for traffic in the other direction. An exit becomes an entry.
  SlipRoad TurnedRound() const {
    return line > 0 ? *this : To({0, height, overpass}, !joins, !isOncoming);
  }

  /// Returns how many metres a driver at `z` is beyond the overpass. Below 0 is before it.
  float Past(float z) const { return isOncoming ? overpass - z : z - overpass; }
};

}  // namespace game
