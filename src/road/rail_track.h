// Where a railway runs: out of the land, for a stretch in the outer right lane of the road or
// beside it, and away again. Trains take it toward the player.
#pragma once
#include "engine/path/bezier_path.h"

namespace game {

class RoadLayout;
struct RoadThing;
struct TrainPlan;

struct RailTrack {
  static constexpr float Lane = 2.3f;       // x of its middle, while it lies in the road
  static constexpr float Beside = 11.5f;    // the same of one that stays beside it
  static constexpr float HalfWidth = 1.5f;  // m, of a train

  engine::BezierPath path;  // as trains go: its start lies far ahead, aside of the road
  float from = 0, to = 0;   // z; between them it runs straight
  float line = Lane;        // x of its middle there
  float enters = 0;         // m along the path: here the road begins

  static RailTrack In(const RoadLayout& road, float from, float to, float line = Lane);
  /// Of a train that comes into the right lane.
  static RailTrack Of(const RoadLayout& road, const TrainPlan& train);
  /// x of its middle.
  float At(float z) const;
  bool IsNear(float z) const;
  /// Of a wagon, by the way of its middle along the path and half of the way between its axles.
  engine::Pose PoseOf(float middle, float halfWheelbase) const;
  /// Its rails, between two z.
  void AddPieces(float low, float high, std::vector<RoadThing>& things) const;
};

}  // namespace game
