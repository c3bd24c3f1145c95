// Builds meshes in code: roads, signs, simple shapes. Every face is flat and has its own vertices.
//
//   MeshBuilder road;
//   road.color = Color::Hex(0x3A3348);
//   road.surface = Surface::Ground;
//   road.Quad({-12, 0, 0}, {-12, 0, 90}, {4, 0, 90}, {4, 0, 0});
//   auto mesh = road.Build();
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

class MeshBuilder {
 public:
  // --- settings for all faces added from now on
  // Colour of the faces. `a` is not the opacity, but the ambient occlusion: 1 for a face that is
  // open to the whole sky, less for a face in a corner.
  Color color;
  Surface surface = Surface::Painted;
  PaintSlot paint = PaintSlot::Fixed;
  Pose pose;

  /// Adds a triangle. Its corners must be clockwise as seen from outside.
  void Triangle(Vector3 a, Vector3 b, Vector3 c);
  void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d);
  /// Adds a face whose colour changes from corner to corner.
  void Quad(const std::array<Vector3, 4>& corners, const std::array<Color, 4>& colors);
  void Box(Vector3 center, Vector3 size);
  /// Adds a round bar with at least 3 sides. Its ends are open.
  void Bar(Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides = 8);

  std::shared_ptr<Mesh> Build();

 private:
  std::vector<Vertex> _vertices;
  std::vector<uint32_t> _indices;
};

}  // namespace engine
