/*
 * Sweeps a road cross-section, with an optional border on each side, along the given points and
 * joins the rows of vertices into one collision mesh on a child object.
 */
#include "road/road_collider_creator.h"

#include "engine/physics/collider.h"
#include "engine/scene/scene.h"
#include "road/layers.h"

namespace game {

using engine::Vector3;

void RoadColliderCreator::CreateRoadColliders(engine::SceneObject& road,
                                              const std::vector<Vector3>& points) const {
  // The road's cross-section: points from left to right.
  std::vector<Vector3> across;
  if (leftBorder.width > 0) across.push_back({-halfWidth - leftBorder.width, -leftBorder.drop, 0});
  across.push_back({-halfWidth, 0, 0});
  across.push_back({halfWidth, 0, 0});
  if (rightBorder.width > 0)
    across.push_back({halfWidth + rightBorder.width, -rightBorder.drop, 0});

  std::vector<Vector3> vertices;
  std::vector<int> indices;
  const auto width = static_cast<int>(across.size());
  for (size_t i = 0; i < points.size(); ++i) {
    // Spans both neighbours, so that a row at a bend faces between the two stretches; the end
    // points have only one neighbour.
    const Vector3 direction = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
    // Ignoring y keeps the rows level across on slopes.
    const Vector3 right = engine::Normalized({direction.z, 0, -direction.x});
    const auto row = static_cast<int>(vertices.size());
    for (const Vector3& place : across)
      vertices.push_back(points[i] + right * place.x + Vector3(0, place.y, 0));
    // The last row has none ahead, so its indices would run past the vertices.
    if (i + 1 == points.size()) break;
    // With four points across, the first strip becomes triangles 0, 4, 1 and 1, 4, 5.
    for (int a = row; a + 1 < row + width; ++a)
      for (const int corner : {a, a + width, a + 1, a + 1, a + width, a + width + 1})
        indices.push_back(corner);
  }
  engine::SceneObject& ground = road.Child("Colliders");
  ground.layer = Layer::Level;
  ground.Add<engine::MeshCollider>().mesh =
      std::make_shared<engine::CollisionMesh>(std::move(vertices), std::move(indices));
}

}  // namespace game
