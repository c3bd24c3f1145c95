// Draws many things at once: equal meshes that follow one another are one call, each with its own
// place, paints and glow.
#pragma once
#include "engine/render/frame.h"
#include "engine/render/gpu_meshes.h"
#include "engine/render/mesh_programs.h"
#include "engine/render/renderer.h"
#include "engine/render/things_in_sight.h"

namespace engine {

/// Equal meshes that one call draws.
struct Batch {
  bool isInsideOut;  // mirrored by its pose: its faces turn the other way
  bool hasWindows;
  GpuMesh* mesh;
  int first, count;  // of the instances
  const DrawnMesh* thing;
  float distance;
  bool isSurelyLit;
};

/// The paints of all materials of a picture: a row for each that sets some.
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
  /// What fades is solid, and yet one sees through it.
  enum class Pass : uint8_t { Picture, Fading, Mirror, Shadow };
  /// In the stencil of the picture, for the blur: vehicles ride along.
  enum Mark : int { Standing, Riding };
  /// What surfaces look up, by OpenGL's numbers; 0: is not there.
  struct Textures {
    GLuint skyRamp = 0, grain = 0, shadows = 0, nearestCasters = 0, mirror = 0;
  };

  /// Counts in `statistics` what it draws.
  Batches(const Quality& quality, const Frame& frame, DrawStatistics& statistics);

  /// A picture begins. First all things are gathered, then they go to the graphics chip at once.
  void Begin();
  /// The nearest groups first.
  std::vector<Batch> Gather(std::vector<Chosen>& things);
  /// One after another, as they are given.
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
