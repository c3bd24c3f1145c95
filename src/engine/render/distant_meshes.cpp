#include "engine/render/distant_meshes.h"

#include <algorithm>
#include <map>
#include <span>
#include <tuple>

namespace engine {
namespace {

// To simplify a mesh, it is divided into cells. All points in a cell become one point.
constexpr float CellsPerSide = 8;  // number of cells along each side; short sides have fewer
// The mesh is divided into cells. No cell is smaller than the mesh's longest side divided by this
// number.
constexpr float MostCells = 24;
constexpr int LeastTriangles = 60;  // a mesh with fewer triangles stays as it is

Vector3 NormalOf(const Vertex& vertex) {
  return Vector3(vertex.normal[0], vertex.normal[1], vertex.normal[2]);
}

class SimplerMesh {
 public:
  explicit SimplerMesh(const Mesh& mesh);

  /// Adds a triangle of the mesh as it is. `corners` are the numbers of its points.
  void Keep(std::span<const uint32_t, 3> corners);
  /// Adds a triangle between the merged points, unless two of its corners are in the same cell.
  void Merge(std::span<const uint32_t, 3> corners);
  Mesh Take() { return Mesh(std::move(_vertices), std::move(_indices), std::move(_bones)); }

 private:
  struct Place {
    Vector3 sum = Zero;
    float count = 0;
  };

  int CellOf(uint32_t index) const;
  uint32_t Add(uint32_t index);
  uint32_t MergedPoint(uint32_t index);

  const Mesh& _mesh;
  Vector3 _cellSize;
  std::map<int, Place> _places;  // the points in each cell
  // The points that were made for a cell: one for each colour and direction.
  std::map<std::tuple<int, uint32_t, int, int, int>, uint32_t> _merged;
  std::vector<Vertex> _vertices;
  std::vector<VertexBones> _bones;
  std::vector<uint32_t> _indices;
};

SimplerMesh::SimplerMesh(const Mesh& mesh) : _mesh(mesh) {
  const Vector3 size = mesh.GetBounds().Size();
  const float longest = std::max({size.x, size.y, size.z, 1e-4f});
  _cellSize = glm::max(size / CellsPerSide, longest / MostCells);
  for (uint32_t i = 0; i < mesh.vertices.size(); ++i) {
    Place& place = _places[CellOf(i)];
    place.sum += mesh.vertices[i].position;
    ++place.count;
  }
}

void SimplerMesh::Keep(std::span<const uint32_t, 3> corners) {
  for (const uint32_t corner : corners) _indices.push_back(Add(corner));
}

void SimplerMesh::Merge(std::span<const uint32_t, 3> corners) {
  const int a = CellOf(corners[0]), b = CellOf(corners[1]), c = CellOf(corners[2]);
  if (a == b || b == c || c == a) return;
  uint32_t points[] = {MergedPoint(corners[0]), MergedPoint(corners[1]), MergedPoint(corners[2])};
  const Vector3 at = _vertices[points[0]].position;
  const Vector3 across =
      glm::cross(_vertices[points[1]].position - at, _vertices[points[2]].position - at);
  if (glm::dot(across, NormalOf(_mesh.vertices[corners[0]])) < 0) std::swap(points[1], points[2]);
  _indices.insert(_indices.end(), points, points + 3);
}

int SimplerMesh::CellOf(uint32_t index) const {
  const glm::ivec3 at((_mesh.vertices[index].position - _mesh.GetBounds().min) / _cellSize);
  return (at.x * 64 + at.y) * 64 + at.z;
}

/// Copies a point of the mesh. Returns the number of the copy.
uint32_t SimplerMesh::Add(uint32_t index) {
  _vertices.push_back(_mesh.vertices[index]);
  if (!_mesh.bones.empty()) _bones.push_back(_mesh.bones[index]);
  return uint32_t(_vertices.size() - 1);
}

/// Returns the point that stands for all points of the same cell, colour and direction.
uint32_t SimplerMesh::MergedPoint(uint32_t index) {
  const Vertex& vertex = _mesh.vertices[index];
  const Vector3 normal = NormalOf(vertex);
  const Vector3 size = glm::abs(normal);
  const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
  const uint32_t color = vertex.color[0] | vertex.color[1] << 8 | vertex.color[2] << 16;
  const int cell = CellOf(index);
  const auto [found, isNew] = _merged.try_emplace(
      {cell, color, vertex.paint, vertex.surface, normal[axis] > 0 ? axis : ~axis}, 0);
  if (isNew) {
    const Place& place = _places[cell];
    found->second = Add(index);
    _vertices.back().position = place.sum / place.count;
  }
  return found->second;
}

}  // namespace

Mesh MakeDistant(const Mesh& mesh) {
  SimplerMesh simpler(mesh);
  for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
    const std::span<const uint32_t, 3> corners(&mesh.indices[i], 3);
    // Keeps lights unchanged. They are small, but at night only the lights of a far car are
    // visible.
    if (Surface(mesh.vertices[corners[0]].surface) == Surface::Glowing)
      simpler.Keep(corners);
    else
      simpler.Merge(corners);
  }
  return simpler.Take();
}

const Mesh& DistantMeshes::Get(const Mesh& mesh) {
  if (mesh.TriangleCount() < LeastTriangles) return mesh;
  Entry& entry = _meshes[mesh.Version()];
  entry.lastDrawnFrame = _frame;
  if (!entry.mesh) entry.mesh = std::make_unique<Mesh>(MakeDistant(mesh));
  return *entry.mesh;
}

}  // namespace engine
