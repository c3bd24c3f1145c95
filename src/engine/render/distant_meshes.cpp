#include "engine/render/distant_meshes.h"

#include <algorithm>
#include <map>
#include <tuple>

namespace engine {
namespace {

// To simplify a mesh, it is divided into cells. All points in a cell become one point.
constexpr float CellsPerSide = 8;  // number of cells along each side; short sides have fewer
// The mesh is divided into cells. No cell is smaller than the mesh's longest side divided by this
// number.
constexpr float MostCells = 24;
constexpr int LeastTriangles = 60;  // a mesh with fewer triangles stays as it is

struct Place {
  Vector3 sum = Zero;
  float count = 0;
};

Vector3 NormalOf(const Vertex& vertex) {
  return Vector3(vertex.normal[0], vertex.normal[1], vertex.normal[2]);
}

}  // namespace

Mesh MakeDistant(const Mesh& mesh) {
  const Bounds& bounds = mesh.GetBounds();
  const Vector3 size = bounds.Size();
  const float longest = std::max({size.x, size.y, size.z, 1e-4f});
  const Vector3 cell = glm::max(size / CellsPerSide, longest / MostCells);
  const auto cellOf = [&](const Vertex& vertex) {
    const glm::ivec3 at((vertex.position - bounds.min) / cell);
    return (at.x * 64 + at.y) * 64 + at.z;
  };
  std::map<int, Place> places;
  for (const Vertex& vertex : mesh.vertices) {
    Place& place = places[cellOf(vertex)];
    place.sum += vertex.position;
    ++place.count;
  }

  // Merges the points in one cell only if they have the same colour and direction.
  std::map<std::tuple<int, uint32_t, int, int, int>, uint32_t> known;
  std::vector<Vertex> vertices;
  std::vector<VertexBones> bones;
  std::vector<uint32_t> indices;
  const auto pointFor = [&](uint32_t index) {
    Vertex vertex = mesh.vertices[index];
    const Vector3 normal = NormalOf(vertex);
    const Vector3 size = glm::abs(normal);
    const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
    const uint32_t color = vertex.color[0] | vertex.color[1] << 8 | vertex.color[2] << 16;
    const int cell = cellOf(vertex);
    const auto [found, isNew] = known.try_emplace(
        {cell, color, vertex.paint, vertex.surface, normal[axis] > 0 ? axis : ~axis},
        uint32_t(vertices.size()));
    if (isNew) {
      const Place& place = places[cell];
      vertex.position = place.sum / place.count;
      vertices.push_back(vertex);
      if (!mesh.bones.empty()) bones.push_back(mesh.bones[index]);
    }
    return found->second;
  };
  for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
    const uint32_t* corner = &mesh.indices[i];
    const int a = cellOf(mesh.vertices[corner[0]]), b = cellOf(mesh.vertices[corner[1]]),
              c = cellOf(mesh.vertices[corner[2]]);
    // Keeps lights unchanged. They are small, but at night only the lights of a far car are
    // visible.
    if (Surface(mesh.vertices[corner[0]].surface) == Surface::Glowing) {
      for (int k = 0; k < 3; ++k) {
        indices.push_back(uint32_t(vertices.size()));
        vertices.push_back(mesh.vertices[corner[k]]);
        if (!mesh.bones.empty()) bones.push_back(mesh.bones[corner[k]]);
      }
      continue;
    }
    if (a == b || b == c || c == a) continue;
    uint32_t points[] = {pointFor(corner[0]), pointFor(corner[1]), pointFor(corner[2])};
    const Vector3 at = vertices[points[0]].position;
    const Vector3 across =
        glm::cross(vertices[points[1]].position - at, vertices[points[2]].position - at);
    if (glm::dot(across, NormalOf(mesh.vertices[corner[0]])) < 0) std::swap(points[1], points[2]);
    indices.insert(indices.end(), points, points + 3);
  }
  return Mesh(std::move(vertices), std::move(indices), std::move(bones));
}

const Mesh& DistantMeshes::Get(const Mesh& mesh) {
  if (mesh.TriangleCount() < LeastTriangles) return mesh;
  Entry& entry = _meshes[mesh.Version()];
  entry.lastDrawnFrame = _frame;
  if (!entry.mesh) entry.mesh = std::make_unique<Mesh>(MakeDistant(mesh));
  return *entry.mesh;
}

void DistantMeshes::NextFrame() {
  constexpr int64_t KeptFrames = 600;  // frames after which an unused mesh is deleted
  constexpr int64_t Interval = 120;    // frames between two searches for unused meshes
  if (++_frame % Interval == 0)
    std::erase_if(_meshes, [&](const auto& entry) {
      return entry.second.lastDrawnFrame < _frame - KeptFrames;
    });
}

}  // namespace engine
