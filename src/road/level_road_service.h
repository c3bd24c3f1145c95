// Answers questions about the road of the current level: where it is, which way it faces, how to
// put something on it. Without a road it acts as a straight one along +z.
#pragma once
#include <vector>

#include "data/traffic_settings.h"
#include "engine/render/atmosphere.h"
#include "road/path_placer.h"

namespace game {

/// Picks the clouds for a level, so that neighbouring levels have different skies.
engine::Vector2 CloudsOver(int level);

struct ScriptableAccident;

class LevelRoadService {
 public:
  /// Takes over the road of a new level.
  void Initialize(RoadChain pathCreators) { _pathCreators = std::move(pathCreators); }
  /// Puts an object at a road coordinate (see PathPlacer). Beyond the end of the road, `position`
  /// is a place in the world.
  void Place(engine::Transform& transform, engine::Vector3 position,
             engine::Vector3 rotation = engine::Zero, bool usesPathRotation = true);
  bool HasRoad() const { return !_pathCreators.empty(); }
  const RoadChain& PathCreators() const { return _pathCreators; }
  /// Start of the first path. Throws if the level has no road.
  engine::Vector3 Start() const;
  engine::Vector3 ClosestPointOnRoad(engine::Vector3 position) const;
  engine::Vector3 PointOnDistance(float distance) const;
  /// False beyond the end of the road. PointOnDistance throws there, so ask this first.
  bool CanGetDataAtDistance(float distance) const;

  /// How the road ahead is drawn: 1 bends left, -1 right. The real road is always straight.
  float Bend(engine::Vector3 position) const;
  /// True on asphalt, false on sand and beside the road.
  bool IsPaved(engine::Vector3 position) const;

  /// Fills in the fields below for this level. Called when the level is loaded.
  void Describe(const ScriptableAccident& level);
  /// x of the double yellow line, m (see lanes.h).
  float middleLine = -4;
  /// Which lanes cars use.
  LineCount lines = LineCount::Two;
  /// Start of the race, m along the road.
  float raceStart = 0;
  /// Finish of the race, m along the road.
  float raceEnd = 0;
  /// Where the level's own railways enter the right lane, m along the road.
  std::vector<float> railways;
  /// Which part of the clouds is over this level (see Atmosphere).
  engine::Vector2 cloudsAt = engine::Atmosphere().CloudsAt;

 private:
  RoadChain _pathCreators;
};

}  // namespace game
