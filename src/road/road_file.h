// Reads a road from its file. The road's heights can come from a 3D model.
#pragma once
#include <memory>

#include "road/road_layout.h"
#include "road/road_path.h"

namespace engine {
class Model;
class Resources;
class SceneObject;
}  // namespace engine

namespace game {

/// Return a scene or the plan of its road. Return null if there is no such file.
const LevelScene* FindScene(const std::string& name, engine::Resources& resources);
const RoadPlan* FindPlan(const LevelScene& scene, engine::Resources& resources);

/// Loads the road of a scene. The road keeps reading its plan from `resources`, so `resources` must
/// outlive the road. Errors name the file and the field.
std::shared_ptr<const RoadLayout> LoadRoad(const LevelScene& scene, engine::Resources& resources);

/// Returns the points of a road model's left edge, sorted by z. A path can follow them. Returns an
/// empty list if the model has no points near x -4.5, where the left edge must be.
std::vector<engine::Vector3> PointsFromMesh(const engine::Model& model);

/// Adds a path to `holder` that leads through these points.
RoadPath& CreateFromPoints(engine::SceneObject& holder, const std::vector<engine::Vector3>& points);

}  // namespace game
