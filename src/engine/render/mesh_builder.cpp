/*
 * Collects flat faces in two vectors and hands them to a new Mesh. Box and Bar are made of Quads,
 * and each Quad starts with a Triangle, which applies the pose and works out the normal.
 */
#include "engine/render/mesh_builder.h"

#include <algorithm>

namespace engine {

void MeshBuilder::Triangle(Vector3 a, Vector3 b, Vector3 c) {
  a = pose.PointToWorld(a);
  b = pose.PointToWorld(b);
  c = pose.PointToWorld(c);
  const Vector3 normal = Normalized(glm::cross(b - a, c - a));
  for (const Vector3 corner : {a, b, c}) {
    _indices.push_back(uint32_t(_vertices.size()));
    _vertices.push_back(Vertex::Make(corner, normal, color, surface, paint));
  }
}

// Adds four vertices and six indices. The second triangle a, c, d reuses the normal of a, b, c, so
// all corners should lie in one plane.
void MeshBuilder::Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d) {
  Triangle(a, b, c);
  const uint32_t first = uint32_t(_vertices.size()) - 3;
  const Vector3 corner = pose.PointToWorld(d);
  Vertex last = _vertices.back();
  last.position = corner;
  _vertices.push_back(last);
  for (const uint32_t index : {first, first + 2, first + 3}) _indices.push_back(index);
}

void MeshBuilder::Quad(const std::array<Vector3, 4>& corners, const std::array<Color, 4>& colors) {
  Quad(corners[0], corners[1], corners[2], corners[3]);
  // Relies on Quad adding its four vertices last and in the order of the corners.
  for (size_t i = 0; i < 4; ++i)
    std::ranges::copy(Vertex::Make(Zero, Up, colors[i]).color, _vertices.end()[i - 4].color);
}

void MeshBuilder::Box(Vector3 center, Vector3 size) {
  const Vector3 h = size * 0.5f;
  const auto at = [&](float x, float y, float z) { return center + Vector3(x, y, z) * h; };
  Quad(at(-1, -1, -1), at(-1, 1, -1), at(1, 1, -1), at(1, -1, -1));  // back
  Quad(at(1, -1, 1), at(1, 1, 1), at(-1, 1, 1), at(-1, -1, 1));      // front
  Quad(at(1, -1, -1), at(1, 1, -1), at(1, 1, 1), at(1, -1, 1));      // right
  Quad(at(-1, -1, 1), at(-1, 1, 1), at(-1, 1, -1), at(-1, -1, -1));  // left
  Quad(at(-1, 1, -1), at(-1, 1, 1), at(1, 1, 1), at(1, 1, -1));      // top
  Quad(at(-1, -1, 1), at(-1, -1, -1), at(1, -1, -1), at(1, -1, 1));  // bottom
}

void MeshBuilder::Bar(Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides) {
  const Vector3 along = Normalized(to - from);
  // Up is of no use for a nearly vertical bar, as the cross product would be close to zero.
  const Vector3 across = Normalized(glm::cross(along, std::abs(along.y) < 0.9f ? Up : Right));
  const Vector3 third = glm::cross(along, across);
  const auto rim = [&](int i) {
    const float turn = 2 * Pi * float(i) / float(sides);
    return across * std::cos(turn) + third * std::sin(turn);
  };
  // A tip belongs at `to`: with fromRadius 0, the first three corners would give no normal.
  for (int i = 0; i < sides; ++i)
    Quad(from + rim(i) * fromRadius, from + rim(i + 1) * fromRadius, to + rim(i + 1) * toRadius,
         to + rim(i) * toRadius);
}

std::shared_ptr<Mesh> MeshBuilder::Build() {
  auto mesh = std::make_shared<Mesh>(std::move(_vertices), std::move(_indices));
  // A moved vector may hold anything. Clearing makes the builder usable again, with its settings
  // kept.
  _vertices.clear();
  _indices.clear();
  return mesh;
}

}  // namespace engine
