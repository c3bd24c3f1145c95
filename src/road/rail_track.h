// Where a railway runs: out of the land, for a stretch in the outer right lane of the road, and
// away again. Trains take it toward the player.
#pragma once
#include "engine/path/bezier_path.h"

namespace game {

class RoadLayout;
struct RoadThing;

struct RailTrack {
  static constexpr float Lane = 2.3f;       // x of its middle, while it lies in the road
  static constexpr float HalfWidth = 1.5f;  // m, of a train

  engine::BezierPath path;  // as trains go: its start lies far ahead, aside of the road
  float from = 0, to = 0;   // z; between them it keeps to the lane
  float enters = 0;         // m along the path: here the road begins

  static RailTrack In(const RoadLayout& road, float from, float to);
  /// m to the right of the lane's middle.
  float Aside(float z) const;
  bool IsNear(float z) const;
  /// Its rails, between two z.
  void AddPieces(float low, float high, std::vector<RoadThing>& things) const;
};

}  // namespace game
