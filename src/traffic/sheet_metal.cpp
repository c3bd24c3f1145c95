#include "traffic/sheet_metal.h"

#include <algorithm>
#include <vector>

namespace game {

using engine::Bounds;
using engine::Mesh;
using engine::Vector2;
using engine::Vector3;
using engine::Vertex;

namespace {

// Around the hit, the sheet is cut into a grid of triangles. The blow moves the corners of the
// grid, and everything inside a triangle moves with its corners. So nothing tears, and lamps stay
// on top of the sheet.
constexpr float CellWidth = 0.24f;  // m
constexpr int DentCells = 5;        // cells from the hit to the edge of the dent
constexpr float DentRadius = DentCells * CellWidth;
// Parts up to this far below the surface of a dented car move as far as the surface, m.
constexpr float SkinDepth = 0.3f;
constexpr float Deepest = 1;  // parts farther below the surface do not move, m

using Face = std::vector<Vertex>;

Vertex Between(const Vertex& a, const Vertex& b, float share) {
  const auto mixed = [&](float from, float to) {
    return std::lround(engine::Lerp(from, to, share));
  };
  Vertex made = a;
  made.position = engine::Lerp(a.position, b.position, share);
  for (int i = 0; i < 3; ++i) made.normal[i] = int16_t(mixed(a.normal[i], b.normal[i]));
  for (int i = 0; i < 4; ++i) made.color[i] = uint8_t(mixed(a.color[i], b.color[i]));
  return made;
}

/// Cuts a face of the mesh in two along a plane. Keeps one part in `face` and returns the other, or
/// nothing if the plane does not cut the face.
Face Cut(Face& face, Vector3 across, float at) {
  constexpr float Tolerance = 0.001f;  // corners this close to the plane count as on it, m
  const auto side = [&](const Vertex& corner) {
    const float distance = glm::dot(corner.position, across) - at;
    return std::abs(distance) < Tolerance ? 0 : distance;
  };
  if (std::ranges::none_of(face, [&](auto& corner) { return side(corner) < 0; }) ||
      std::ranges::none_of(face, [&](auto& corner) { return side(corner) > 0; }))
    return {};
  Face before, behind;
  for (size_t i = 0; i < face.size(); ++i) {
    const Vertex &a = face[i], &b = face[(i + 1) % face.size()];
    const float from = side(a), to = side(b);
    if (from <= 0) before.push_back(a);
    if (from >= 0) behind.push_back(a);
    if (from * to >= 0) continue;
    before.push_back(Between(a, b, from / (from - to)));
    behind.push_back(before.back());
  }
  face = std::move(before);
  return behind;
}

/// Returns how far a hit moves a point of the sheet, as a share of the full push. `away` leads from
/// the hit to the point, in cells of the grid (see `CellWidth`).
float PushShare(Vector2 away) {
  const auto at = [](Vector2 corner) {
    const float inside = std::max(1 - glm::dot(corner, corner) / (DentCells * DentCells), 0.f);
    return inside * inside;
  };
  const Vector2 corner = glm::floor(away), inside = away - corner;
  const Vector2 next = inside.x > inside.y ? Vector2(1, 0) : Vector2(0, 1);
  const float more = std::max(inside.x, inside.y), less = std::min(inside.x, inside.y);
  return at(corner) * (1 - more) + at(corner + next) * (more - less) +
         at(corner + Vector2(1, 1)) * less;
}

/// Removes and returns the triangles that touch these bounds.
std::vector<Face> TakeOut(Mesh& sheet, const Bounds& near) {
  std::vector<Face> taken;
  std::vector<uint32_t> others;
  for (size_t i = 0; i < sheet.indices.size(); i += 3) {
    Face face;
    Bounds bounds = Bounds::Empty();
    for (size_t corner = i; corner < i + 3; ++corner) {
      face.push_back(sheet.vertices[sheet.indices[corner]]);
      bounds.Add(face.back().position);
    }
    if (bounds.Touches(near))
      taken.push_back(std::move(face));
    else
      for (size_t corner = i; corner < i + 3; ++corner) others.push_back(sheet.indices[corner]);
  }
  sheet.indices = std::move(others);
  return taken;
}

void PutBack(Mesh& sheet, const Face& face) {
  const auto first = uint32_t(sheet.vertices.size());
  for (const Vertex& corner : face) sheet.vertices.push_back(corner);
  for (uint32_t i = 2; i < face.size(); ++i)
    for (const uint32_t corner : {first, first + i - 1, first + i}) sheet.indices.push_back(corner);
}

}  // namespace

Blow::Blow(const Bounds& body, Vector3 place, Vector3 push)
    : _place(body.ClosestPoint(place)), _push(push) {
  for (const int axis : {0, 1})
    if (std::abs(push[axis]) > std::abs(push[_in])) _in = axis;
  _right = (_in + 1) % 3;
  _up = (_in + 2) % 3;
  _inward[_in] = push[_in] < 0 ? -1.f : 1.f;
}

Vector3 Blow::PushAt(Vector3 place) const {
  const Vector3 away = place - _place;
  return _push * (PushShare(Vector2(away[_right], away[_up]) / CellWidth) *
                  engine::InverseLerp(Deepest, SkinDepth, glm::dot(away, _inward)));
}

/// Turns the normal of a point as the dent turns the sheet there. So the dent looks smooth,
/// although it consists of flat triangles.
void Blow::Turn(Vertex& corner) const {
  const Vector3 away = corner.position - _place;
  const Vector2 along = Vector2(away[_right], away[_up]) / DentRadius;
  const float inside = std::max(1 - glm::dot(along, along), 0.f);
  const float share = engine::InverseLerp(Deepest, SkinDepth, glm::dot(away, _inward));
  Vector3 slope = engine::Zero;  // how fast the push grows to the right and upward, per metre
  slope[_right] = -4 * inside * along.x / DentRadius * share;
  slope[_up] = -4 * inside * along.y / DentRadius * share;
  const Vector3 normal(corner.normal[0], corner.normal[1], corner.normal[2]);
  const Vector3 turned = engine::Normalized(
      normal - slope * (glm::dot(_push, normal) / std::max(1 + glm::dot(_push, slope), 0.2f)));
  for (int axis = 0; axis < 3; ++axis) corner.normal[axis] = int16_t(turned[axis] * 32767);
}

void Blow::Bend(Mesh& sheet) const {
  Vector3 reach = engine::One * DentRadius;
  reach[_in] = Deepest;
  std::vector<Face> faces = TakeOut(sheet, {_place - reach, _place + reach});
  const auto cut = [&](Vector3 across, float from) {
    for (size_t i = 0, count = faces.size(); i < count; ++i)
      if (Face rest = Cut(faces[i], across, glm::dot(_place, across) + from); !rest.empty())
        faces.push_back(std::move(rest));
  };
  Vector3 right = engine::Zero, up = engine::Zero;
  right[_right] = up[_up] = 1;
  cut(_inward, Deepest);
  cut(_inward, SkinDepth);
  for (const Vector3 across : {right, up, right - up})
    for (int i = -DentCells; i <= DentCells; ++i) cut(across, float(i) * CellWidth);

  for (Face& face : faces) {
    for (Vertex& corner : face) {
      Turn(corner);
      corner.position += PushAt(corner.position);
    }
    PutBack(sheet, face);
  }
  sheet.Refresh();
}

}  // namespace game
