#include "engine/render/mesh.h"

#include <algorithm>
#include <array>

namespace engine {

Vertex Vertex::Make(Vector3 position, Vector3 normal, Color color, Surface surface,
                    PaintSlot paint) {
  const auto share = [](float value) { return int16_t(std::lround(Clamp(value, -1, 1) * 32767)); };
  const auto byte = [](float value) { return uint8_t(std::lround(Clamp01(value) * 255)); };
  return {position,
          {share(normal.x), share(normal.y), share(normal.z), 0},
          {byte(color.r), byte(color.g), byte(color.b), byte(color.a)},
          uint8_t(paint),
          uint8_t(surface),
          {}};
}

Mesh::Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices,
           std::vector<VertexBones> bones)
    : vertices(std::move(vertices)), indices(std::move(indices)), bones(std::move(bones)) {
  Refresh();
}

void Mesh::Refresh() {
  static std::atomic<uint64_t> last = 0;
  _version = ++last;
  _bounds = Bounds::Empty();
  _hasWindows = false;
  for (const Vertex& vertex : vertices) {
    _bounds.Add(vertex.position);
    _hasWindows |= Surface(vertex.surface) == Surface::Windows;
  }
  FindLamps();
}

/// Finds the lamps of a model from its glowing faces. The faces of each kind of light form up to
/// three lamps: left, middle and right. Indicators are also divided into front and rear.
void Mesh::FindLamps() {
  // Metres to each side of the model's centre that count as its middle.
  constexpr float MiddleWidth = 0.2f;
  struct Group {
    Vector3 sum = Zero, facing = Zero;
    float area = 0;
    Bounds bounds = Bounds::Empty();
    Color color;
  };
  std::array<Group, PaintSlots * 6> groups;
  _lamps.clear();
  const Vector3 centre = _bounds.Center();
  for (size_t i = 0; i + 2 < indices.size(); i += 3) {
    const Vertex& a = vertices[indices[i]];
    if (Surface(a.surface) != Surface::Glowing || a.paint < uint8_t(PaintSlot::TailLight)) continue;
    const Vector3 b = vertices[indices[i + 1]].position, c = vertices[indices[i + 2]].position;
    const Vector3 middle = (a.position + b + c) / 3.f;
    const Vector3 across = glm::cross(b - a.position, c - a.position) / 2.f;
    const float area = Length(across);
    const int side = middle.x < -MiddleWidth ? 0 : middle.x > MiddleWidth ? 2 : 1;
    const auto slot = PaintSlot(a.paint);
    const bool isIndicator = slot == PaintSlot::LeftIndicator || slot == PaintSlot::RightIndicator;
    const int end = isIndicator && middle.z < centre.z ? 1 : 0;
    Group& group = groups[a.paint * 6 + side * 2 + end];
    group.sum += middle * area;
    group.facing += across;
    group.area += area;
    group.bounds.Add(a.position);
    group.bounds.Add(b);
    group.bounds.Add(c);
    group.color = {a.color[0] / 255.f, a.color[1] / 255.f, a.color[2] / 255.f};
  }
  for (size_t i = 0; i < groups.size(); ++i) {
    const Group& group = groups[i];
    if (group.area <= 0) continue;
    const Vector3 place = group.sum / group.area;
    Vector3 facing = group.facing / group.area;
    // A lamp with faces on all sides shines forward if it is in the front half of the vehicle, and
    // backward if it is in the rear half.
    if (Length(facing) < 0.5f) facing = {0, 0, place.z - centre.z};
    _lamps.push_back({place, Normalized(facing), PaintSlot(i / 6), group.color,
                      std::max(group.bounds.Size().x / 2, 0.02f)});
  }
}

}  // namespace engine
