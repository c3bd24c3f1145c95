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

/// Which colour of its material a face uses. If the material does not set this slot, the face keeps
/// its own colour. Lights are slots as well, so that they can be switched on and off.
enum class PaintSlot : uint8_t {
  Fixed,
  Body,
  Second,
  Frame,
  Rider,  // colour of the rider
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

/// What a face is made of. "Windows" is a wall with rows of windows, a third of them lit. Each
/// window takes 3.2 x 3.6 m, counted from the origin of the model.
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
  uint8_t color[4];   // as seen on screen; the last value is how much sky the point sees
  uint8_t paint, surface;
  uint8_t unused[2];

  static Vertex Make(Vector3 position, Vector3 normal, Color color,
                     Surface surface = Surface::Painted, PaintSlot paint = PaintSlot::Fixed);
};

/// The bones that move a vertex, and their shares, which add up to 255.
struct VertexBones {
  uint8_t bones[4];
  uint8_t shares[4];
};

/// A group of glowing faces. It is reflected by a wet road automatically.
struct Lamp {
  Vector3 place;
  Vector3 facing;
  PaintSlot slot;
  Color color;
  float size;  // m, half the width
};

class Mesh {
 public:
  Mesh() = default;
  Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices,
       std::vector<VertexBones> bones = {});

  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;   // three per triangle, clockwise as seen from outside
  std::vector<VertexBones> bones;  // empty, or one for each vertex

  /// Call this after changing the triangles. It updates bounds and lamps, and the mesh is uploaded
  /// again.
  void Refresh();

  const Bounds& GetBounds() const { return _bounds; }
  const std::vector<Lamp>& Lamps() const { return _lamps; }
  bool HasWindows() const { return _hasWindows; }
  int TriangleCount() const { return int(indices.size() / 3); }
  /// Changes with each Refresh. Every mesh has a different number.
  uint64_t Version() const { return _version; }

 private:
  void FindLamps();
  Bounds _bounds = Bounds::Empty();
  std::vector<Lamp> _lamps;
  bool _hasWindows = false;
  uint64_t _version = 0;
};

}  // namespace engine
