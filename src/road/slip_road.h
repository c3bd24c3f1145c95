// The way from the right lane up to an overpass and away over it, or the same way back. The models
// slip_road, slip_road_joins and overpass_exit have the same measures.
#pragma once
#include "engine/path/bezier_path.h"

namespace game {

struct SlipRoad {
  static constexpr float Length = 192;     // m before the overpass where it begins
  static constexpr float Beginning = 206;  // m before it: drivers leave their lane

  engine::BezierPath path;
  float overpass = 0, height = 0;  // z, y
  bool joins = false;
  bool isOncoming = false;  // for drivers who come toward the player
  /// m along a side road, where drivers wait until there is room; 0: this is none.
  float line = 0;
  float spawnProbability = 0;  // each second, that one more comes out of it

  /// For an overpass at this place; the road is level there.
  static SlipRoad To(engine::Vector3 overpass, bool joins = false, bool isOncoming = false);
  /// A level street from the right that ends here.
  static SlipRoad FromTheSide(engine::Vector3 place, float spawnProbability);
  /// The same one where the traffic runs the other way: who left by it joins from it.
  SlipRoad TurnedRound() const {
    return line > 0 ? *this : To({0, height, overpass}, !joins, !isOncoming);
  }

  /// m by which a driver has passed the overpass.
  float Past(float z) const { return isOncoming ? overpass - z : z - overpass; }
};

}  // namespace game
