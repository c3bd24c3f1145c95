// The drawn copies of meshes, made when one is first drawn and dropped when it has not been for a
// while.
#pragma once
#include <span>
#include <unordered_map>

#include "engine/render/gl.h"
#include "engine/render/mesh.h"

namespace engine {

struct GpuMesh {
  gl::VertexArray array;
  gl::Buffer vertices, bones, indices;
  gl::Buffer instances;  // of its own: with one for all, each call would lay them out anew, and
                         // drivers would then compile every program once more, in mid-race
  GLenum indexType = GL_UNSIGNED_SHORT;
  int indexCount = 0;
  int64_t lastDrawn = 0;
};

/// What differs between equal meshes of one call.
struct Instance {
  Vector4 rows[3];  // of the pose, counted from the eye
  float paintRow, rim, glow, haze;
  uint8_t tint[4];
};

class GpuMeshes {
 public:
  GpuMesh& Get(const Mesh& mesh);
  static void Draw(GpuMesh& mesh, std::span<const Instance> instances);
  void NextFrame();

 private:
  std::unordered_map<uint64_t, GpuMesh> _meshes;  // by version
  int64_t _frame = 0;
};

}  // namespace engine
