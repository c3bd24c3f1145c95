// Moves a car along the level's road like a train on rails. The car keeps its distance from the
// middle of the road, and both axles stay on the ground.
#pragma once
#include <optional>
#include <vector>

#include "traffic/lane_shift.h"

namespace engine {
class BezierPath;
}
namespace game {

class LevelRoadService;

/// Positions of the axles, m ahead of the car's origin.
struct Axles {
  float front = 1.4f, rear = -1.4f;
};

class RoadFollower {
 public:
  RoadFollower() = default;

  /// Starts at the nearest place on the road and keeps the x of `position`. Returns none if there
  /// is no road at `position`. A level without road paths has a straight road.
  static std::optional<RoadFollower> At(const LevelRoadService& road, engine::Vector3 position,
                                        bool isOncoming, Axles axles);

  /// Moves the car on by `distance` metres. Returns false if the road has ended.
  bool Advance(float distance);
  engine::Pose GetPose() const;
  /// Turns off the road gradually and follows `path` instead. The path must exist as long as this
  /// object.
  void Branch(const engine::BezierPath& path);
  /// Starts on `path`, `distance` metres from its start. After the end of the path, follows the
  /// road.
  void JoinFrom(const engine::BezierPath& path, float distance);
  bool IsOnBranch() const { return _branch; }
  /// Returns the distance along the path, m.
  float Distance() const { return _distance; }
  /// Returns how far to the right of the road's middle the car drives, m. Ignores detours.
  float Line() const { return _lineChange ? _lineChange->x : _aside; }
  /// Returns the height above the road, m.
  float Height() const { return HeightAt(PointAt(_distance).z); }
  /// Changes lane. `line` is the new distance to the right of the road's middle, m.
  void ChangeLine(float line);
  /// Moves the car to this distance from the road's middle at once.
  void StayOn(float line);
  /// Moves the car back by the length of a lap, `distance`, when a new lap begins (see WorldLoop).
  /// Returns false if the car is on a slip road or a side street. The car must then be removed.
  bool MoveBack(float distance);
  /// Returns how far the car will move to the right within the next `distance` metres, m.
  float ShiftAhead(float distance) const;

  /// Stretches where all cars of the road move aside, for example around road works. If null, there
  /// are none. The list belongs to another object.
  const std::vector<LaneShift>* detours = nullptr;
  /// A stretch where only this car moves aside.
  std::optional<LaneShift> ownShift;

 private:
  engine::Vector3 PointAt(float distance) const;
  float LineAt(float z) const;
  float HeightAt(float z) const;
  /// Returns 1 if the car drives toward the end of its path, and -1 if it drives toward the start.
  /// On a slip road or in a side street, all cars drive toward the end.
  float Heading() const { return _branch ? 1 : _direction; }

  const LevelRoadService* _road = nullptr;
  // The slip road or side street on which the car drives, or null on the main road.
  const engine::BezierPath* _branch = nullptr;
  // Distance from the slip road or side street to the car when the car left the main road, m.
  engine::Vector3 _branchOffset{0, 0, 0};
  float _branchStart = 0;  // where the car joined the side road, m from its start
  bool _joins = false;
  size_t _path = 0;
  float _distance = 0;  // distance of the car along its path, m
  float _aside = 0;     // m from the path to the car, to the right; without a path, the car's x
  std::optional<LaneShift> _lineBefore, _lineChange;  // the last two lane changes, the older first
  float _direction = 1;
  Axles _axles;
};

}  // namespace game
