// The path of a railway. The track comes from far away, runs straight in the right lane or beside
// the road, and leads away again. Trains drive on it toward the player.
#pragma once
#include "engine/path/bezier_path.h"

namespace game {

class RoadLayout;
struct RoadThing;
struct TrainPlan;

struct RailTrack {
  static constexpr float Lane = 2.3f;       // x of a track in the right lane, m
  static constexpr float Beside = 11.5f;    // x of a track beside the road, m
  static constexpr float HalfWidth = 1.5f;  // m, half the width of a train

  engine::BezierPath path;  // begins far ahead of the player, where trains start
  float from = 0, to = 0;   // z where the track's straight part starts and ends, m
  float line = Lane;        // x of the track's straight part, m
  float enters = 0;         // m along the path to where the straight part begins

  static RailTrack In(const RoadLayout& road, float from, float to, float line = Lane);
  /// Returns the track for a train in the right lane.
  static RailTrack Of(const RoadLayout& road, const TrainPlan& train);
  /// Returns x of the track at `z`, m.
  float MiddleAt(float z) const;
  bool IsNear(float z) const;
  /// Returns the position of a wagon. `middle` is the distance of the wagon's middle along the
  /// path, m. `halfWheelbase` is half the distance between its axles, m.
  engine::Pose PoseOf(float middle, float halfWheelbase) const;
  /// Adds the rails between two z coordinates to `things`.
  void AddPieces(float low, float high, std::vector<RoadThing>& things) const;
};

}  // namespace game
