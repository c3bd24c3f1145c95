// Builds meshes in code: roads, signs, stand-ins. Every face is flat and has its own corners.
//
//   MeshBuilder road;
//   road.color = Color::Hex(0x2A2E3D);
//   road.surface = Surface::Ground;
//   road.Quad({-12, 0, 0}, {-12, 0, 90}, {4, 0, 90}, {4, 0, 0});
//   auto mesh = road.Build();
#pragma once
#include <memory>

#include "engine/render/mesh.h"

namespace engine {

class MeshBuilder {
 public:
  // Of what is added next.
  Color color;  // its opacity: how open to the sky
  Surface surface = Surface::Painted;
  PaintSlot paint = PaintSlot::Fixed;
  Pose pose;

  /// Corners clockwise as seen from outside.
  void Triangle(Vector3 a, Vector3 b, Vector3 c);
  void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d);
  void Box(Vector3 center, Vector3 size);
  /// A round bar; `sides` 3 or more. Its ends are open.
  void Bar(Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides = 8);

  std::shared_ptr<Mesh> Build();

 private:
  std::vector<Vertex> _vertices;
  std::vector<uint32_t> _indices;
};

}  // namespace engine
