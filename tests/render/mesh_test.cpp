/*
 * Checks geometry by calculation alone, without drawing: built shapes must wind their triangles
 * outward, and a simplified car body must keep its size and tail lights.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/render/distant_meshes.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/model.h"

namespace engine {
namespace {

/// A face is only visible from its outer side, so each face must look outward.
TEST(BuiltShapes, have_their_faces_on_the_outside) {
  MeshBuilder builder;
  builder.Box({1, 2, 3}, {2, 4, 6});
  const auto box = builder.Build();
  builder.Bar({0, 0, 0}, {3, 5, 1}, 0.4f, 0.2f);
  const auto bar = builder.Build();
  // The bar runs from (0, 0, 0) to (3, 5, 1), so its middle is half of that end point.
  for (const auto& [mesh, middle] :
       {std::pair(box, Vector3(1, 2, 3)), {bar, Vector3(1.5f, 2.5f, 0.5f)}})
    for (size_t i = 0; i < mesh->indices.size(); i += 3) {
      const Vector3 a = mesh->vertices[mesh->indices[i]].position;
      const Vector3 b = mesh->vertices[mesh->indices[i + 1]].position;
      const Vector3 c = mesh->vertices[mesh->indices[i + 2]].position;
      const Vector3 normal = glm::cross(b - a, c - a);
      // The cross product follows the order of the corners. It must point the same way as the line
      // from the middle of the shape to the middle of the triangle, or the face is inside out.
      EXPECT_GT(glm::dot(normal, (a + b + c) / 3.f - middle), 0);
      EXPECT_GT(mesh->vertices[mesh->indices[i]].normal[0] * normal.x, -1);
    }
  EXPECT_EQ(box->GetBounds().Size(), Vector3(2, 4, 6));
}

TEST(DistantMeshes, keep_the_size_and_lamps_of_a_car_with_half_the_triangles) {
  ModelLibrary models;
  const auto car = models.GetFar("traffic/peleus");
  const Mesh& body = *car->Find("Body")->mesh;
  const Mesh distant = MakeDistant(body);
  EXPECT_LT(distant.TriangleCount(), body.TriangleCount() / 2);
  // A change in either direction counts, because the length ignores the sign.
  const Vector3 lost = body.GetBounds().Size() - distant.GetBounds().Size();
  EXPECT_LT(Length(lost), 0.5f);
  const auto tailLights = [](const Mesh& mesh) {
    return std::ranges::count(mesh.Lamps(), PaintSlot::TailLight, &Lamp::slot);
  };
  EXPECT_EQ(tailLights(distant), tailLights(body));
}

}  // namespace
}  // namespace engine
