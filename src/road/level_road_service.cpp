/*
 * Keeps what the current race needs to know about its road, and answers questions about points on
 * it. Describe copies the facts of a level into the fields, while the other methods pass positions
 * on to PathPlacer or to the road's layout. Most of them also have an answer for a level without a
 * road, but Start throws.
 */
#include "road/level_road_service.h"

#include <stdexcept>

#include "data/level_static_data.h"
#include "road/lanes.h"
#include "road/level_hazards.h"
#include "road/road_layout.h"

namespace game {

using engine::Vector3;

// Levels take turns with the seven entries: level 9 gets entry 9 % 7 = 2. Negative numbers count
// as 0, because as size_t they would become huge.
engine::Vector2 CloudsOver(int level) {
  constexpr engine::Vector2 Skies[] = {{0.61f, 0.53f}, {0.17f, 0.31f}, {0.83f, 0.07f},
                                       {0.38f, 0.78f}, {0.05f, 0.62f}, {0.72f, 0.25f},
                                       {0.47f, 0.11f}};
  return Skies[size_t(std::max(level, 0)) % std::size(Skies)];
}

void LevelRoadService::Describe(const ScriptableAccident& level) {
  middleLine = MiddleLine(level.TrafficType);
  lines = level.LineCount;
  raceStart = static_cast<float>(level.StartDistance);
  raceEnd = level.FinishDistance();
  hasGates = level.GatesCount > 0;
  cloudsAt = CloudsOver(level.ID);
  // Describe can be called again for another level, so the old railways must go first.
  railways.clear();
  const auto addRailway = [this](const TrainPlan& train, float) { railways.push_back(train.At); };
  const auto ignoreStones = [](const StonePlan&, float) {};
  ForEachOwnHazard(level, ignoreStones, addRailway);
}

void LevelRoadService::Place(engine::Transform& transform, Vector3 position, Vector3 rotation,
                             bool usesPathRotation) {
  // Off the path, only the position is set, and `rotation` is ignored.
  if (PathPlacer::CanPlace(_pathCreators, position))
    PathPlacer::Put(_pathCreators, transform, position, rotation, usesPathRotation);
  else
    transform.SetPosition(position);
}

Vector3 LevelRoadService::Start() const {
  if (!HasRoad()) throw std::logic_error("the level has no road to begin at");
  return _pathCreators.front()->path.Vertex(0);
}

Vector3 LevelRoadService::ClosestPointOnRoad(Vector3 position) const {
  return PathPlacer::ClosestPointOnPath(_pathCreators, position);
}

Vector3 LevelRoadService::PointOnDistance(float distance) const {
  // Without a road, the way runs straight along z.
  return HasRoad() ? PathPlacer::GetPlacePosition(_pathCreators, {0, 0, distance})
                   : Vector3(0, 0, distance);
}

bool LevelRoadService::CanGetDataAtDistance(float distance) const {
  return PathPlacer::CanPlace(_pathCreators, {0, 0, distance});
}

float LevelRoadService::Bend(Vector3 position) const {
  constexpr float Ahead = 60;  // the bend is measured this far ahead, m
  if (!HasRoad() || !_pathCreators.front()->layout) return 0;
  return _pathCreators.front()->layout->Bend(position.z + Ahead);
}

bool LevelRoadService::IsPaved(Vector3 position) const {
  // Without a layout, everything counts as paved.
  if (!HasRoad() || !_pathCreators.front()->layout) return true;
  const auto paved = _pathCreators.front()->layout->PavedAt(position.z);
  return position.x > paved.left && position.x < paved.right;
}

}  // namespace game
