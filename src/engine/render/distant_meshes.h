// Simplified meshes for objects that are only a few pixels high. They are computed from the full
// mesh when first needed, by merging points that are close together.
#pragma once
#include <memory>
#include <unordered_map>

#include "engine/render/mesh.h"

namespace engine {

/// Returns a simplified mesh with about a third of the triangles. Keeps the outline, colours and
/// lamps.
Mesh MakeDistant(const Mesh& mesh);

/// Deletes meshes that were not drawn in the last 600 frames. Searches for them every 120 frames.
template <class Meshes>
void ForgetUnused(Meshes& meshes, int64_t frame) {
  if (frame % 120 != 0) return;
  std::erase_if(meshes,
                [&](const auto& entry) { return entry.second.lastDrawnFrame < frame - 600; });
}

class DistantMeshes {
 public:
  /// Returns the simplified mesh, or the mesh itself if it is already simple.
  const Mesh& Get(const Mesh& mesh);
  void NextFrame() { ForgetUnused(_meshes, ++_frame); }

 private:
  struct Entry {
    std::unique_ptr<Mesh> mesh;
    int64_t lastDrawnFrame = 0;
  };
  // Simplified meshes, by version number of the full mesh.
  std::unordered_map<uint64_t, Entry> _meshes;
  int64_t _frame = 0;
};

}  // namespace engine
