// Triangles with colours, read from a model file or built by code (a road, a sign). A mesh does not
// depend on OpenGL. The renderer uploads it when it is first drawn.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/bounds.h"
#include "engine/math.h"

namespace engine {

/// The colours that a material can set. Each face of a mesh has one of these slots. If the material
/// does not set the colour of this slot, the face keeps its own colour. Lights have slots, too, so
/// that they can be switched on and off.
enum class PaintSlot : uint8_t {
  Fixed,
  Body,
  Second,
  Frame,
  Rider,  // a different colour for each rider, on bike and clothes
  Suit,
  Panels,
  TailLight = 8,
  BrakeLight,
  HeadLamp,
  LeftIndicator,
  RightIndicator,
  BeaconLeft,
  BeaconRight,
  LightLines,
};
inline constexpr int PaintSlots = 16;

/// The kind of surface of a face.
enum class Surface : uint8_t {
  Painted,
  Matt,
  Metal,
  Chrome,
  Glass,
  Glowing,
  Ground,
  Leaf,
  /// A wall with rows of windows, a third of them lit. Each window takes 3.2 x 3.6 m, counted from
  /// the origin of the model.
  Windows
};

struct Vertex {
  Vector3 position;
  int16_t normal[4];  // direction of the surface; 32767 stands for 1
  uint8_t color[4];   // rgb: colour on the screen, a: how much of the sky the point sees
  uint8_t paint, surface;
  uint8_t unused[2];

  static Vertex Make(Vector3 position, Vector3 normal, Color color,
                     Surface surface = Surface::Painted, PaintSlot paint = PaintSlot::Fixed);
};

/// The bones that move a vertex, and the share of each bone. The shares add up to 255.
struct VertexBones {
  uint8_t bones[4];
  uint8_t shares[4];
};

/// A group of glowing faces. The wet road reflects it automatically.
struct Lamp {
  Vector3 place;
  Vector3 facing;
  PaintSlot slot;
  Color color;
  float size;  // half the width of the lamp, m
};

class Mesh {
 public:
  Mesh() = default;
  Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices,
       std::vector<VertexBones> bones = {});

  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;   // three per triangle, clockwise as seen from outside
  std::vector<VertexBones> bones;  // empty, or one for each vertex

  /// Call this after changing the triangles. It updates the bounds and lamps. The mesh is then
  /// copied to the GPU again.
  void Refresh();

  const Bounds& GetBounds() const { return _bounds; }
  const std::vector<Lamp>& Lamps() const { return _lamps; }
  bool HasWindows() const { return _hasWindows; }
  int TriangleCount() const { return int(indices.size() / 3); }
  /// Returns a number that changes with each Refresh. No two meshes have the same number.
  uint64_t Version() const { return _version; }

 private:
  void FindLamps();
  Bounds _bounds = Bounds::Empty();
  std::vector<Lamp> _lamps;
  bool _hasWindows = false;
  uint64_t _version = 0;
};

}  // namespace engine
