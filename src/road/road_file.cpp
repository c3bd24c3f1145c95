/*
 * Finds a scene by name, then the plan that the scene names, and builds a RoadLayout from that
 * plan. If the plan names a model, the points of the model's left edge go along, and RoadLayout
 * takes its heights from them instead of from its Sections. CreateFromPoints stands apart and
 * makes a path from any list of points.
 */
#include "road/road_file.h"

#include <fmt/format.h>

#include <cmath>
#include <filesystem>

#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "engine/render/model.h"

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
  // An empty line must not reach RoadLayout, which would then silently use the heights of the
  // Sections.
  if (line.size() < 2) refuse("has no line of points at x -4.5");
  return std::make_shared<RoadLayout>(*plan, scene.Road, scene.IsRing, line);
}

std::vector<Vector3> PointsFromMesh(const engine::Model& model) {
  constexpr float LeftRoadEdge = -4.5f;  // x of the left edge of a two-lane road, m
  constexpr float Tolerance = 1;  // points this close to the road's left edge belong to the edge, m
  constexpr float Step = 5;       // least distance between two points along the road, m
  std::vector<Vector3> edge;
  for (const engine::ModelPart& part : model.parts) {
    if (!part.mesh) continue;
    const engine::Matrix4 place = model.Place(part);
    // Moves the edge into the part's own coordinates, where vertices are compared. If a part is
    // only shifted by 2 m in x, the target is -6.5.
    const float target = (glm::inverse(place) * engine::Vector4(LeftRoadEdge, 0, 0, 1)).x;
    for (const engine::Vertex& vertex : part.mesh->vertices)
      if (std::abs(vertex.position.x - target) < Tolerance)
        edge.push_back(Vector3(place * engine::Vector4(vertex.position, 1)));
  }
  // Keeps only points that are at least `Step` metres apart.
  std::vector<Vector3> points;
  // Each pass takes the least z beyond `from`, so z strictly rises, as HeightOfLine in RoadLayout
  // needs. Of points at z 0, 3, 5 and 6, it keeps 0 and 6, because 5 is not beyond 0 + 5.
  for (float from = -INFINITY;;) {
    const Vector3* next = nullptr;
    for (const Vector3& point : edge)
      if (point.z > from && (!next || point.z < next->z)) next = &point;
    if (!next) return points;
    points.push_back(*next);
    from = next->z + Step;
  }
}

RoadPath& CreateFromPoints(engine::SceneObject& holder, const std::vector<Vector3>& points) {
  auto& road = holder.Child("Road").Add<RoadPath>();
  road.path = engine::BezierPath(points);
  return road;
}

}  // namespace game
