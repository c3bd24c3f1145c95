// Drives along the level's road like a train on rails: on along its paths, always the same way
// beside their middle line, with both axles on the ground.
#pragma once
#include <optional>
#include <vector>

#include "traffic/lane_shift.h"

namespace engine {
class BezierPath;
}
namespace game {

class LevelRoadService;

/// Where wheels touch the road, seen from the car's origin.
struct Axles {
  float front = 1.4f, rear = -1.4f;  // m ahead
};

class RoadFollower {
 public:
  RoadFollower() = default;

  /// Starts at the place on the road nearest to `position` and keeps its x. None where there is no
  /// road. A level without road paths has a straight one.
  static std::optional<RoadFollower> At(const LevelRoadService& road, engine::Vector3 position,
                                        bool isOncoming, Axles axles);

  /// False when the road ends here.
  bool Advance(float way);
  engine::Pose GetPose() const;
  /// Leaves the road for this path, softly from where it is. The path must outlive the drive.
  void Branch(const engine::BezierPath& path);
  /// Is on such a path at this distance from its start, and at its end goes on along the road.
  void JoinFrom(const engine::BezierPath& path, float distance);
  bool IsOnBranch() const { return _branch; }
  /// m along it.
  float Distance() const { return _distance; }
  /// Where it keeps to when nothing leads it aside, m beside the middle of the road.
  float Line() const { return _lineChange ? _lineChange->x : _aside; }
  /// m above the road.
  float Height() const { return HeightAt(PointAt(_distance).z); }
  /// Moves over to this line.
  void ChangeLine(float line);
  /// The world has moved back by one round of its road. False for who is on a branch: that stays.
  bool MoveBack(float way);
  /// m by which its line lies farther right so many metres ahead.
  float ShiftAhead(float way) const;

  /// Of the whole road; kept by whoever sets them. None: it always keeps to its line.
  const std::vector<LaneShift>* detours = nullptr;
  /// Of this one alone.
  std::optional<LaneShift> ownShift;

 private:
  engine::Vector3 PointAt(float distance) const;
  float LineAt(float z) const;
  float HeightAt(float z) const;
  /// Along the path it is on: roads are driven both ways, branches from their start.
  float Heading() const { return _branch ? 1 : _direction; }

  const LevelRoadService* _road = nullptr;
  const engine::BezierPath* _branch = nullptr;
  engine::Vector3 _branchOffset{0, 0, 0};  // where it came onto it
  float _branchStart = 0;                  // m along it
  bool _joins = false;
  size_t _path = 0;
  float _distance = 0;  // along the path, m
  float _aside = 0;     // m to the right of the path; without one the x itself
  std::optional<LaneShift> _lineBefore, _lineChange;  // from there, one after the other
  float _direction = 1;
  Axles _axles;
};

}  // namespace game
