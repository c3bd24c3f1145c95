// Triangles with their colours: what a model file holds, or what code builds (a road, a sign). It
// knows no graphics; the renderer uploads it when it is first drawn.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/bounds.h"
#include "engine/math.h"

namespace engine {

/// Which colour of an object a face takes. A slot that nobody sets keeps the face's own colour.
/// The lights are slots too, so that they can be switched.
enum class PaintSlot : uint8_t {
  Fixed,
  Body,
  Second,
  Frame,
  Rider,  // the colour of whoever rides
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

/// What a face is made of. Windows is a wall with rows of them, a third lit: they come every
/// 3.2 x 3.6 m, counted from the model's own origin.
enum class Surface : uint8_t {
  Painted,
  Matt,
  Metal,
  Chrome,
  Glass,
  Glowing,
  Ground,
  Leaf,
  Windows
};

struct Vertex {
  Vector3 position;
  int16_t normal[4];  // -32767 to 32767
  uint8_t color[4];   // as seen on screen; the last is how open the place is to the sky
  uint8_t paint, surface;
  uint8_t unused[2];

  static Vertex Make(Vector3 position, Vector3 normal, Color color,
                     Surface surface = Surface::Painted, PaintSlot paint = PaintSlot::Fixed);
};

/// The bones that carry a vertex and their shares (sum 255).
struct VertexBones {
  uint8_t bones[4];
  uint8_t shares[4];
};

/// Faces of a model that shine: they mirror on a wet road by themselves.
struct Lamp {
  Vector3 place;
  Vector3 facing;
  PaintSlot slot;
  Color color;
  float size;  // m, half of its width
};

class Mesh {
 public:
  Mesh() = default;
  Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices,
       std::vector<VertexBones> bones = {});

  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;   // three a triangle, clockwise as seen from outside
  std::vector<VertexBones> bones;  // empty, or one for each vertex

  /// Call after changing the triangles: bounds, lamps and the drawn copy follow.
  void Refresh();

  const Bounds& GetBounds() const { return _bounds; }
  const std::vector<Lamp>& Lamps() const { return _lamps; }
  bool HasWindows() const { return _hasWindows; }
  int TriangleCount() const { return int(indices.size() / 3); }
  /// Another number after each change, and never that of another mesh.
  uint64_t Version() const { return _version; }

 private:
  void FindLamps();
  Bounds _bounds = Bounds::Empty();
  std::vector<Lamp> _lamps;
  bool _hasWindows = false;
  uint64_t _version = 0;
};

}  // namespace engine
