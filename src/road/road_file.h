// Reads a road from its files: what is written, and the model that says how high it is, if there is
// one.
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

/// Of a scene. Errors name file and field.
std::shared_ptr<const RoadLayout> LoadRoad(const LevelScene& scene, engine::Resources& resources);

/// Points of a road mesh that a path can be led through, in the order of their z. None if it has no
/// line at x -4.5.
std::vector<engine::Vector3> PointsFromMesh(const engine::Model& model);

/// A road that can be driven, through these points.
RoadPath& CreateFromPoints(engine::SceneObject& holder, const std::vector<engine::Vector3>& points);

}  // namespace game
