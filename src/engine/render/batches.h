// Draws many objects at once. Objects with the same mesh that follow each other in the list are
// drawn by one call. Each object has its own position, colours and glow.
#pragma once
#include <vector>

#include "engine/render/frame.h"
#include "engine/render/gpu_meshes.h"
#include "engine/render/mesh_programs.h"
#include "engine/render/renderer.h"
#include "engine/render/things_in_sight.h"

namespace engine {

/// Objects with the same mesh, drawn by one call.
struct Batch {
  bool isInsideOut;  // true for a mirrored object, whose faces are inside out
  bool hasWindows;
  GpuMesh* mesh;
  int first, count;  // first object in `_instances`, and number of objects
  const DrawnMesh* thing;
  float distance;
  bool isSurelyLit;
};

/// A texture with the colours of all materials in a frame. Each material that sets colours has a
/// row.
class PaintTable {
 public:
  void Clear();
  int Row(const Material& material);
  void Upload();
  GLuint Id() const { return _texture.Id(); }

 private:
  gl::Texture _texture;
  std::vector<uint8_t> _pixels, _uploaded;
  std::vector<std::pair<const Material*, int>> _rows;
};

class Batches {
 public:
  /// What is drawn: the picture itself, solid objects that fade, the reflection on the road, or the
  /// shadow map.
  enum class Pass : uint8_t { Picture, Fading, Mirror, Shadow };
  /// Marks in the stencil buffer: `Sharp` for bikes and riders, `Riding` for other vehicles,
  /// `Standing` for everything else. At high speed, vehicles are blurred less. Shadows and lights
  /// on the ground do not cover bikes.
  enum Mark : int { Standing, Riding, Sharp };
  /// Textures that the shaders read, as OpenGL numbers. 0 means none.
  struct Textures {
    GLuint skyRamp = 0, grain = 0, shadows = 0, nearestCasters = 0, mirror = 0;
  };

  /// Creates the batches. The numbers of draw calls and triangles are added to `statistics`.
  Batches(const Quality& quality, const Frame& frame, DrawStatistics& statistics);

  /// Starts a new frame. First collect all objects with Gather, then call Upload once.
  void Begin();
  /// Sorts the objects into batches, nearest first.
  std::vector<Batch> Gather(std::vector<Chosen>& things);
  /// Sorts the objects into batches, but keeps their order.
  std::vector<Batch> GatherInOrder(const std::vector<Chosen>& things);
  void Upload(const Textures& textures);

  void Draw(std::span<const Batch> batches, Pass pass = Pass::Picture);

 private:
  void AddInstance(const DrawnMesh& thing, float share);
  unsigned VariantFor(const Batch& batch, Pass pass) const;
  void Use(gl::Program& program);
  void SetBones(gl::Program& program, std::span<const Matrix4> bones);

  const Frame& _frame;
  DrawStatistics& _statistics;
  GpuMeshes _meshes;
  MeshPrograms _programs;
  PaintTable _paints;
  std::vector<Instance> _instances;
  std::vector<Vector4> _boneRows;
  Textures _textures;
};

}  // namespace engine
