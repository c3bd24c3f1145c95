/*
 * Uploads each mesh once and then draws many instances of it with one call. Get finds the copy by
 * the mesh's version number, fills it if it is new, and notes the frame so that the copy is not
 * forgotten. Draw then replaces the instance buffer and uses the layout that Get recorded, so it
 * needs a copy that came from Get.
 */
#include "engine/render/gpu_meshes.h"

#include <cstddef>
#include <optional>
#include <string_view>
#include <unordered_map>

namespace engine {

namespace {

/// A mesh in which equal vertices are merged, so that the GPU computes them only once. Neighbouring
/// pieces, such as parts of a road, have many equal vertices.
struct Welded {
  explicit Welded(const Mesh& mesh) {
    std::unordered_map<std::string_view, uint32_t> known;
    known.reserve(mesh.vertices.size());
    vertices.reserve(mesh.vertices.size());
    indices.reserve(mesh.indices.size());
    for (const uint32_t index : mesh.indices) {
      const Vertex& vertex = mesh.vertices[index];
      // The key points into the mesh and copies nothing, so the mesh must stay unchanged while
      // this loop runs. Vertices are equal if all their bytes are. Six corners of a square with
      // four different vertices become indices such as 0 1 2 0 2 3.
      const std::string_view bytes(reinterpret_cast<const char*>(&vertex), sizeof(Vertex));
      const auto [found, isNew] = known.try_emplace(bytes, uint32_t(vertices.size()));
      if (isNew) vertices.push_back(vertex);
      indices.push_back(found->second);
    }
  }
  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
};

}  // namespace

GpuMesh& GpuMeshes::Get(const Mesh& mesh) {
  GpuMesh& copy = _meshes[mesh.Version()];
  copy.lastDrawnFrame = _frame;
  // A count above 0 marks a filled copy. An empty mesh stays at 0 and gets no buffers.
  if (copy.indexCount || mesh.indices.empty()) return copy;

  // Merges equal vertices. Meshes with bones have few of them and stay unchanged.
  std::optional<Welded> welded;
  if (mesh.bones.empty()) welded.emplace(mesh);
  const std::vector<Vertex>& vertices = welded ? welded->vertices : mesh.vertices;
  const std::vector<uint32_t>& indices = welded ? welded->indices : mesh.indices;
  // Must come first, because the vertex array records the inputs and the index buffer that are set
  // while it is bound.
  copy.array.Bind();
  copy.vertices.Upload(GL_ARRAY_BUFFER, vertices);
  using gl::VertexArray;
  VertexArray::Floats(0, 3, sizeof(Vertex), offsetof(Vertex, position));
  VertexArray::Shares(1, 4, GL_SHORT, sizeof(Vertex), offsetof(Vertex, normal));
  VertexArray::Shares(2, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
  VertexArray::Integers(3, 2, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, paint));
  // Bones lie in a second buffer and match the vertices by position, so merging vertices would
  // break the pairs.
  if (!mesh.bones.empty()) {
    copy.bones.Upload(GL_ARRAY_BUFFER, mesh.bones);
    VertexArray::Integers(4, 4, GL_UNSIGNED_BYTE, sizeof(VertexBones), 0);
    VertexArray::Shares(5, 4, GL_UNSIGNED_BYTE, sizeof(VertexBones), offsetof(VertexBones, shares));
  }
  // The inputs remember this buffer even while it is empty. The 1 at the end of each call moves on
  // once per instance, not per vertex.
  copy.instances.Bind(GL_ARRAY_BUFFER);
  for (int row = 0; row < 3; ++row)
    VertexArray::Floats(6 + row, 4, sizeof(Instance), row * sizeof(Vector4), 1);
  VertexArray::Floats(9, 4, sizeof(Instance), offsetof(Instance, paintRow), 1);
  VertexArray::Shares(10, 4, GL_UNSIGNED_BYTE, sizeof(Instance), offsetof(Instance, tint), 1);
  copy.indexCount = int(indices.size());
  // With 65536 vertices the highest index is 65535, which still fits into 16 bits.
  if (vertices.size() <= 65536) {
    copy.indices.Upload(GL_ELEMENT_ARRAY_BUFFER,
                        std::vector<uint16_t>(indices.begin(), indices.end()));
  } else {
    copy.indices.Upload(GL_ELEMENT_ARRAY_BUFFER, indices);
    copy.indexType = GL_UNSIGNED_INT;
  }
  return copy;
}

void GpuMeshes::Draw(GpuMesh& mesh, std::span<const Instance> instances) {
  mesh.instances.Upload(GL_ARRAY_BUFFER, instances.data(), instances.size_bytes(), GL_STREAM_DRAW);
  mesh.array.Bind();
  glDrawElementsInstanced(GL_TRIANGLES, mesh.indexCount, mesh.indexType, nullptr,
                          GLsizei(instances.size()));
}

}  // namespace engine
