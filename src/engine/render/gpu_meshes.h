// The drawn copies of meshes, made when one is first drawn and dropped when it has not been for a
// while.
#pragma once
#include <unordered_map>

#include "engine/render/gl.h"
#include "engine/render/mesh.h"

namespace engine {

struct GpuMesh {
  gl::VertexArray array;
  gl::Buffer vertices, bones, indices;
  GLenum indexType = GL_UNSIGNED_SHORT;
  int indexCount = 0;
  int64_t lastDrawn = 0;
};

/// What differs between equal meshes of one call.
struct Instance {
  Vector4 rows[3];  // of the pose, counted from the eye
  float paintRow, rim, glow, unused;
  uint8_t tint[4];
};

class GpuMeshes {
 public:
  GpuMesh& Get(const Mesh& mesh);
  /// Draws `count` instances from the bound GL_ARRAY_BUFFER, which holds them from `first` on.
  static void Draw(GpuMesh& mesh, int first, int count);
  void NextFrame();

 private:
  std::unordered_map<uint64_t, GpuMesh> _meshes;  // by version
  int64_t _frame = 0;
};

}  // namespace engine
