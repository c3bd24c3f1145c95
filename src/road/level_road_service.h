// Answers every question about the road of the present level: where it lies at some distance, which
// way it faces there, how to put something on it. A level without road paths has a straight one
// along +z through the origin.
#pragma once
#include <vector>

#include "data/traffic_settings.h"
#include "engine/render/atmosphere.h"
#include "road/path_placer.h"

namespace game {

/// Levels that follow one another, or share a road, have different skies.
engine::Vector2 CloudsOver(int level);

struct ScriptableAccident;

class LevelRoadService {
 public:
  /// Each level hands over its own.
  void Initialize(RoadChain pathCreators) { _pathCreators = std::move(pathCreators); }
  /// At a road coordinate (see PathPlacer). Beyond the road's end it is taken as a place in the
  /// world.
  void Place(engine::Transform& transform, engine::Vector3 position,
             engine::Vector3 rotation = engine::Zero, bool usesPathRotation = true);
  bool HasRoad() const { return !_pathCreators.empty(); }
  const RoadChain& PathCreators() const { return _pathCreators; }
  /// Where the first path begins. Only for a level that has a road.
  engine::Vector3 Start() const;
  engine::Vector3 ClosestPointOnRoad(engine::Vector3 position) const;
  engine::Vector3 PointOnDistance(float distance) const;
  /// The two above fail beyond the end of a road: ask here first.
  bool CanGetDataAtDistance(float distance) const;

  /// How the road is drawn from there on: 1 left, -1 right. In truth it runs straight.
  float Bend(engine::Vector3 position) const;
  /// Bare asphalt, no sand and no land beside it.
  bool IsPaved(engine::Vector3 position) const;

  /// Whoever loads a level says so: the rest follows from it.
  void Describe(const ScriptableAccident& level);
  /// Where the two yellow lines lie, m (see lanes.h).
  float middleLine = -4;
  /// Which lanes its cars use.
  LineCount lines = LineCount::Two;
  /// Where the race begins, m along the road.
  float raceStart = 0;
  /// And where it ends.
  float raceEnd = 0;
  /// Where railways of its own begin to lie in the right lane, m along the road.
  std::vector<float> railways;
  /// Which clouds hang over it, see Atmosphere.
  engine::Vector2 cloudsAt = engine::Atmosphere().CloudsAt;

 private:
  RoadChain _pathCreators;
};

}  // namespace game
