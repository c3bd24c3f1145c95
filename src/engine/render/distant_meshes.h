// What things look like from so far away that they are a few pixels high: their points fall
// together into few. Made from the mesh itself when first needed, so nobody has to draw it.
#pragma once
#include <memory>
#include <unordered_map>

#include "engine/render/mesh.h"

namespace engine {

/// Keeps outline, colours and lamps; about a third of the triangles remain.
Mesh MakeDistant(const Mesh& mesh);

class DistantMeshes {
 public:
  /// The mesh itself where there is little to save.
  const Mesh& Get(const Mesh& mesh);
  void NextFrame();

 private:
  struct Entry {
    std::unique_ptr<Mesh> mesh;
    int64_t lastDrawn = 0;
  };
  std::unordered_map<uint64_t, Entry> _meshes;  // by version
  int64_t _frame = 0;
};

}  // namespace engine
