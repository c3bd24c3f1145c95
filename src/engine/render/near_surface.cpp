#include "engine/render/near_surface.h"

#include <algorithm>

#include "engine/render/clear_view.h"
#include "engine/render/graphics.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/scene_renderer.h"
#include "engine/scene/world.h"

namespace engine {

namespace {

Vector3 OnSegment(Vector3 eye, Vector3 a, Vector3 b) {
  const Vector3 way = b - a;
  const float length2 = glm::dot(way, way);
  return a + way * (length2 > 0 ? Clamp01(glm::dot(eye - a, way) / length2) : 0);
}

Vector3 OnTriangle(Vector3 eye, Vector3 a, Vector3 b, Vector3 c) {
  const Vector3 normal = glm::cross(b - a, c - a);
  const auto isWithin = [&](Vector3 from, Vector3 to) {
    return glm::dot(glm::cross(to - from, eye - from), normal) >= 0;
  };
  const float area2 = glm::dot(normal, normal);
  if (area2 > 0 && isWithin(a, b) && isWithin(b, c) && isWithin(c, a))
    return eye - normal * (glm::dot(eye - a, normal) / area2);
  Vector3 nearest = OnSegment(eye, a, b);
  for (const Vector3 other : {OnSegment(eye, b, c), OnSegment(eye, c, a)})
    if (Distance(other, eye) < Distance(nearest, eye)) nearest = other;
  return nearest;
}

Vector3 Place(const DrawnMesh& thing, size_t vertex) {
  const Vector4 resting(thing.mesh->vertices[vertex].position, 1);
  if (thing.bones.empty() || thing.mesh->bones.empty()) return Vector3(thing.pose * resting);
  const VertexBones& carried = thing.mesh->bones[vertex];
  Vector3 place = Zero;
  for (int bone = 0; bone < 4; ++bone)
    if (carried.shares[bone] > 0)
      place += Vector3(thing.bones[carried.bones[bone]] * resting) *
               (static_cast<float>(carried.shares[bone]) / 255);
  return place;
}

Bounds BoundsOf(const DrawnMesh& thing) {
  return thing.reach.IsEmpty() ? thing.mesh->GetBounds().Moved(thing.pose) : thing.reach;
}

void Measure(const DrawnMesh& thing, Vector3 eye, NearSurface& nearest) {
  std::vector<Vector3> places(thing.mesh->vertices.size());
  for (size_t i = 0; i < places.size(); ++i) places[i] = Place(thing, i);
  const auto& indices = thing.mesh->indices;
  for (size_t i = 0; i + 2 < indices.size(); i += 3) {
    const Vector3 point =
        OnTriangle(eye, places[indices[i]], places[indices[i + 1]], places[indices[i + 2]]);
    const float distance = Distance(point, eye);
    if (distance < nearest.distance) nearest = {distance, point};
  }
}

}  // namespace

NearSurface FindNearSurface(World& world, Vector3 eye, float reach, uint32_t layers) {
  const auto isWithin = [&](const Bounds& bounds, float way) {
    return Distance(bounds.ClosestPoint(eye), eye) <= way;
  };
  Shot shot;
  shot.view.eye.position = eye;
  Container* services = world.Services();
  if (services && services->Has<Graphics>()) {
    const auto& graphics = services->Get<Graphics>();
    if (graphics.hero) {
      shot.hero = graphics.hero->transform.Position();
      shot.heroWhole = WholeOf(*graphics.hero);
    }
    shot.isHeroThrown = graphics.isHeroThrown;
  }
  const auto things = world.FindAll<SceneRenderer>();
  const auto gather = [&](float way) {
    shot.meshes.clear();
    for (const auto& thing : things)
      if ((layers & (1u << (thing->object.layer & 31))) && isWithin(thing->WorldBounds(), way))
        thing->Gather(shot);
  };
  const auto isNear = [&](const DrawnMesh& thing) {
    return thing.mesh && isWithin(BoundsOf(thing), reach);
  };
  NearSurface nearest;
  gather(reach);
  if (std::ranges::none_of(shot.meshes, isNear)) return nearest;  // usually, no surface is near
  // A wheel near the camera fades together with its vehicle, whose body can be farther away. So
  // this gathers vehicles within a larger distance.
  constexpr float VehicleSize = 8;  // m
  gather(reach + VehicleSize);
  ClearView clearView;
  clearView.Look(shot);
  for (const DrawnMesh& thing : shot.meshes) {
    if (!isNear(thing) || (thing.material && thing.material->kind == Material::Kind::Light))
      continue;
    if (clearView.Share(thing, BoundsOf(thing)) == 0) continue;
    Measure(thing, eye, nearest);
  }
  return nearest;
}

}  // namespace engine
