#include "road/road_file.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "engine/render/model.h"
#include "road/path_placer.h"

namespace game {

using engine::ContentError;
using engine::Vector3;

const LevelScene* FindScene(const std::string& name, engine::Resources& resources) {
  return resources.Load<LevelScene>("levels/roads/" + name);
}

const RoadPlan* FindPlan(const LevelScene& scene, engine::Resources& resources) {
  return resources.Load<RoadPlan>("levels/roads/" + scene.Road);
}

std::shared_ptr<const RoadLayout> LoadRoad(const LevelScene& scene, engine::Resources& resources) {
  const RoadPlan* plan = FindPlan(scene, resources);
  if (!plan) throw ContentError("there is no road " + scene.Road);
  if (plan->HeightsFrom.empty())
    return std::make_shared<RoadLayout>(*plan, scene.Road, scene.IsRing);
  const std::string model = "models/road/" + plan->HeightsFrom + ".glb";
  const auto file = resources.Folder() / model;
  const auto refuse = [&](const char* why) {
    throw ContentError(fmt::format("{}.json: HeightsFrom: {} {}", scene.Road, model, why));
  };
  if (!std::filesystem::exists(file)) refuse("is missing");
  const std::vector<Vector3> line = PointsFromMesh(engine::LoadModel(file.string()));
  if (line.size() < 2) refuse("has no line of points at x -4.5");
  return std::make_shared<RoadLayout>(*plan, scene.Road, scene.IsRing, line);
}

std::vector<Vector3> PointsFromMesh(const engine::Model& model) {
  constexpr float Tolerance = 1;  // points this close to the road's left edge belong to the edge, m
  constexpr float Step = 5;       // least distance between two points along the road, m
  std::vector<Vector3> all;
  for (const engine::ModelPart& part : model.parts) {
    if (!part.mesh) continue;
    const auto points = PathPlacer::GetAnchorPoints(*part.mesh, model.Place(part), Tolerance);
    all.insert(all.end(), points.begin(), points.end());
  }
  if (all.empty()) return {};
  std::ranges::sort(all, {}, &Vector3::z);
  return PathPlacer::FilterAnchorPoints(all, Step);
}

RoadPath& CreateFromPoints(engine::SceneObject& holder, const std::vector<Vector3>& points) {
  auto& road = holder.Child("Road").Add<RoadPath>();
  road.path = engine::BezierPath(points);
  return road;
}

}  // namespace game
