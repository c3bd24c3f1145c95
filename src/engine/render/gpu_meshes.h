// Copies of meshes on the GPU. A copy is created when its mesh is first drawn. It is deleted when
// the mesh was not drawn for a while.
#pragma once
#include <span>
#include <unordered_map>

#include "engine/render/distant_meshes.h"
#include "engine/render/gl.h"
#include "engine/render/mesh.h"

namespace engine {

struct GpuMesh {
  gl::VertexArray array;
  gl::Buffer vertices, bones, indices;
  /// Positions and colours of the objects that use this mesh. Each mesh has its own buffer. With a
  /// shared buffer, every call would change the vertex layout, and drivers would compile the
  /// shaders again in the middle of a race.
  gl::Buffer instances;
  GLenum indexType = GL_UNSIGNED_SHORT;
  int indexCount = 0;
  int64_t lastDrawnFrame = 0;
};

/// The values of one object, if several objects with the same mesh are drawn by one call.
struct Instance {
  Vector4 rows[3];  // position and rotation, relative to the camera
  float paintRow, rim, glow, haze;
  uint8_t tint[4];
};

class GpuMeshes {
 public:
  GpuMesh& Get(const Mesh& mesh);
  static void Draw(GpuMesh& mesh, std::span<const Instance> instances);
  void NextFrame() { ForgetUnused(_meshes, ++_frame); }

 private:
  // Copies on the GPU, by version number of the mesh.
  std::unordered_map<uint64_t, GpuMesh> _meshes;
  int64_t _frame = 0;
};

}  // namespace engine
