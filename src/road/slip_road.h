// The path of cars from the right lane up to an overpass, or from there down into the right lane.
// The models slip_road, slip_road_joins and overpass_exit have the same measures.
#pragma once
#include "engine/path/bezier_path.h"

namespace game {

struct SlipRoad {
  static constexpr float Length = 192;     // m from its start to the overpass
  static constexpr float Beginning = 206;  // m from the overpass; drivers leave their lane here

  engine::BezierPath path;
  float overpass = 0, height = 0;  // z and y of the road below it, m
  bool joins = false;
  bool isOncoming = false;  // for cars that come toward the player
  /// For a side road: m along the path, where drivers wait for a gap. 0 for a slip road.
  float line = 0;
  float spawnProbability = 0;  // chance of another car from a side road, each second

  /// Makes a slip road to this overpass. The road has to be level there.
  static SlipRoad To(engine::Vector3 overpass, bool joins = false, bool isOncoming = false);
  /// Makes a side road from the right that ends at this place.
  static SlipRoad FromTheSide(engine::Vector3 place, float spawnProbability);
  /// Returns the same slip road for traffic in the other direction. Its exit becomes an entry.
  SlipRoad TurnedRound() const {
    return line > 0 ? *this : To({0, height, overpass}, !joins, !isOncoming);
  }

  /// Distance by which a driver at z has passed the overpass, m.
  float Past(float z) const { return isOncoming ? overpass - z : z - overpass; }
};

}  // namespace game
