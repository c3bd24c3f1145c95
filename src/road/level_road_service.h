// Answers questions about the current level's road, such as its position and direction. Also puts
// objects on the road. A level without a road counts as a straight road along +z.
#pragma once
#include <vector>

#include "data/traffic_settings.h"
#include "engine/render/atmosphere.h"
#include "road/path_placer.h"

namespace game {

/// Returns the position of a level's clouds in the cloud pattern, 0 to 1. Neighbouring levels show
/// different clouds.
engine::Vector2 CloudsOver(int level);

struct ScriptableAccident;

/// What the present race needs of the road's look.
struct RaceRoad {
  /// x of the double yellow line, m (see lanes.h).
  float middleLine = -4;
  /// Which lanes cars use.
  LineCount lines = LineCount::Two;
  /// Start of the race, m along the road.
  float raceStart = 0;
  /// Finish of the race, m along the road.
  float raceEnd = 0;
  /// True if the player rides through gates before the finish. No other arch may look like them.
  bool hasGates = false;
  /// Places where a railway of this level enters the right lane, m along the road.
  std::vector<float> railways;

  bool operator==(const RaceRoad&) const = default;
};

class LevelRoadService : public RaceRoad {
 public:
  /// Starts to use the road of a new level.
  void Initialize(RoadChain pathCreators) { _pathCreators = std::move(pathCreators); }
  /// Puts an object on the road. In `position`, z is the distance along the road, x goes to the
  /// right and y up. Beyond the end of the road, `position` is a world position.
  void Place(engine::Transform& transform, engine::Vector3 position,
             engine::Vector3 rotation = engine::Zero, bool usesPathRotation = true);
  bool HasRoad() const { return !_pathCreators.empty(); }
  const RoadChain& PathCreators() const { return _pathCreators; }
  /// Returns the point where the road starts. Throws if the level has no road.
  engine::Vector3 Start() const;
  engine::Vector3 ClosestPointOnRoad(engine::Vector3 position) const;
  engine::Vector3 PointOnDistance(float distance) const;
  /// True if there is still road at `distance`, m along the road. Call this before PointOnDistance,
  /// which throws beyond the end of the road.
  bool CanGetDataAtDistance(float distance) const;

  /// Returns how far the road ahead seems to bend: 1 is left, -1 right. Only the image bends: the
  /// real road is always straight.
  float Bend(engine::Vector3 position) const;
  /// True on asphalt, false on sand and beside the road.
  bool IsPaved(engine::Vector3 position) const;

  /// Sets the public fields of this service to the values of this level. Called when the level is
  /// loaded.
  void Describe(const ScriptableAccident& level);
  /// Position of the level's clouds in the cloud pattern, 0 to 1. Each level shows other clouds.
  engine::Vector2 cloudsAt = engine::Atmosphere().CloudsAt;

 private:
  RoadChain _pathCreators;
};

}  // namespace game
