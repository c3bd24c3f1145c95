#include "engine/render/things_in_sight.h"

#include <algorithm>

#include "engine/render/road_mirror.h"
#include "engine/render/shadow_map.h"

namespace engine {
namespace {

/// Returns the size that decides whether an object has a shadow and a reflection, m. Small
/// garments, such as gloves, have neither, so their size is 0. Garments are measured by their
/// own mesh, because `bounds` covers the whole rider.
float SizeInShadows(const DrawnMesh& thing, const Bounds& bounds) {
  if (thing.bones.empty()) return Length(bounds.Size());
  constexpr float LeastGarmentSize = 0.7f;  // m
  const float garment = Length(thing.mesh->GetBounds().Size());
  return garment < LeastGarmentSize ? 0 : garment;
}

}  // namespace

Material::Kind KindOf(const DrawnMesh& thing) {
  return thing.material ? thing.material->kind : Material::Kind::Solid;
}

/// Chooses the objects of a frame and their level of detail. If there is too much to draw, reduces
/// the detail at once. Raises it again slowly, so that models do not flicker between two versions.
void ThingsInSight::Choose(const Shot& shot, float aspect, int lastCalls,
                           const ClearView& clearView, const ShadowMap& shadows,
                           const RoadMirror& mirror) {
  constexpr float DropFactor = 0.9f, RiseFactor = 1.002f, LeastDetail = 0.3f;
  // Lowest detail if there are too many draw calls. Less detail would not help, because most calls
  // come from near objects.
  constexpr float LeastDetailForCalls = 0.6f;
  // The detail rises again if the frame needs less than this share of the allowed triangles and
  // draw calls.
  constexpr float SpareLoad = 0.93f;
  _distant.NextFrame();
  const auto sort = [&] { Sort(shot, aspect, clearView, shadows, mirror); };
  if (lastCalls > _quality.mostCalls && _detail > LeastDetailForCalls) _detail *= DropFactor;
  sort();
  if (Triangles() < SpareLoad * float(_quality.mostTriangles) &&
      float(lastCalls) < SpareLoad * float(_quality.mostCalls))
    _detail = std::min(_detail * RiseFactor, 1.f);
  while (Triangles() > _quality.mostTriangles && _detail > LeastDetail) {
    _detail *= DropFactor;
    sort();
  }
}

int ThingsInSight::Triangles() const {
  size_t indices = 0;
  for (const auto* things : {&solid, &ground, &sharp, &seeThrough, &fading})
    for (const Chosen& chosen : *things) indices += chosen.mesh->indices.size();
  return int(indices / 3);
}

void ThingsInSight::Sort(const Shot& shot, float aspect, const ClearView& clearView,
                         const ShadowMap& shadows, const RoadMirror& mirror) {
  for (auto* things : {&solid, &ground, &sharp, &seeThrough, &fading, &mirrored, &casters})
    things->clear();
  const Frustum frustum(shot.view, aspect);
  const Vector3 eye = shot.view.eye.position;
  for (const DrawnMesh& thing : shot.meshes) {
    if (!thing.mesh || thing.mesh->indices.empty()) continue;
    const Bounds bounds = thing.WorldBounds();
    const float distance =
        Length(glm::max(glm::abs(bounds.Center() - eye) - bounds.Size() * 0.5f, 0.f));
    const Mesh* simple = thing.simple ? thing.simple : thing.mesh;
    const Material::Kind kind = KindOf(thing);
    const Candidate candidate{thing, kind, bounds, distance, SizeInShadows(thing, bounds), _detail};
    // Skips the shadow and reflection of a rider who is almost invisible. Otherwise they would seem
    // to belong to another rider.
    constexpr float LeastVisibleShare = 0.5f;
    const float share = thing.share * clearView.Share(thing.whole);
    const bool casts = !thing.isSharp || share >= LeastVisibleShare;
    if (casts && shadows.Takes(candidate))
      casters.push_back(
          {&thing, distance > shadows.OutlineFrom() ? &_distant.Get(*simple) : simple, distance});
    if (casts && mirror.Takes(candidate, shot, frustum))
      mirrored.push_back({&thing, &_distant.Get(*simple), distance});

    const Mesh* mesh =
        frustum.MaySee(bounds) ? MeshFor(thing, bounds, distance / shot.view.lens) : nullptr;
    if (!mesh || share <= 0) continue;
    const bool isSurelyLit = kind == Material::Kind::Solid && !thing.isSharp &&
                             thing.bones.empty() && share >= 1 && shadows.IsSurelyLit(bounds);
    auto& things = kind == Material::Kind::SeeThrough || kind == Material::Kind::Light ? seeThrough
                   : kind != Material::Kind::Solid                                     ? ground
                   : share < 1                                                         ? fading
                   : thing.isSharp                                                     ? sharp
                                                                                       : solid;
    things.push_back({&thing, mesh, distance, share, isSurelyLit});
  }
  // Sorts transparent objects by the order in their material, then from far to near.
  std::sort(seeThrough.begin(), seeThrough.end(), [](const Chosen& a, const Chosen& b) {
    const int first = a.thing->material->order, second = b.thing->material->order;
    return first != second ? first < second : a.distance > b.distance;
  });
}

/// Returns the mesh for this distance: the full one, the simple one, a rough outline, or null if
/// the object is too small to see.
const Mesh* ThingsInSight::MeshFor(const DrawnMesh& thing, const Bounds& bounds, float distance) {
  constexpr float FullSize = 4;  // m; smaller objects use their simple mesh at a shorter distance
  // The smallest objects use their simple mesh from this share of the usual distance on.
  constexpr float LeastDistanceShare = 0.1f;
  // Small parts of a bike keep as much detail as if they were this large, m.
  constexpr float LeastBikePart = 2;
  // Size below which an object is not drawn, as a share of the distance.
  constexpr float LeastDrawnSize = 1 / 330.f;
  const float size = Length(bounds.Size());
  const float share = Clamp(size * size / (FullSize * FullSize), LeastDistanceShare, 1);
  // There are many vehicles. They use their simple mesh at the latest from this distance on, as a
  // multiple of their size.
  constexpr float VehiclesSimpleFrom = 4;
  float simpleFrom = thing.isSharp ? _quality.sharpSimpleFrom : _quality.simpleFrom * share;
  if (!thing.isSharp && thing.shade >= Shade::Cast)
    simpleFrom = std::min(simpleFrom, VehiclesSimpleFrom * size);
  if (distance < simpleFrom * _detail) return thing.mesh;
  const Mesh* simple = thing.simple ? thing.simple : thing.mesh;
  const Material::Kind kind = KindOf(thing);
  const bool isGround = kind == Material::Kind::Road || kind == Material::Kind::Water;
  // Keeps small parts of a bike in better detail. With rough outlines, wheels and sleeves would
  // fall apart.
  const float whole = thing.isSharp ? std::max(size, LeastBikePart) : size;
  if (isGround || distance < _quality.outlineFrom * _detail * whole) return simple;
  const Vector3 sides = bounds.Size();
  const float middle =
      std::max(std::min(sides.x, sides.y), std::min(std::max(sides.x, sides.y), sides.z));
  return middle < distance * LeastDrawnSize / _detail ? nullptr : &_distant.Get(*simple);
}

}  // namespace engine
