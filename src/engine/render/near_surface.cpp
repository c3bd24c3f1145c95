/*
 * Finds the point nearest to an eye on the meshes that are drawn around it. FindNearSurface
 * gathers a Shot from the renderers within reach and leaves out lights and hidden vehicles.
 * NearestSurface then moves the vertices of each remaining mesh into the world, bones included,
 * and measures every triangle on the processor.
 */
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
  // The clamp keeps the point between the ends. If a and b coincide, the result is a, without a
  // division by zero.
  return a + way * (length2 > 0 ? Clamp01(glm::dot(eye - a, way) / length2) : 0);
}

Vector3 OnTriangle(Vector3 eye, Vector3 a, Vector3 b, Vector3 c) {
  const Vector3 normal = glm::cross(b - a, c - a);
  const auto isWithin = [&](Vector3 from, Vector3 to) {
    return glm::dot(glm::cross(to - from, eye - from), normal) >= 0;
  };
  const float area2 = glm::dot(normal, normal);
  // A triangle without area has no normal to judge by, so it goes on to its edges.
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

}  // namespace

std::vector<Vector3> VerticesInWorld(const DrawnMesh& thing) {
  std::vector<Vector3> places(thing.mesh->vertices.size());
  for (size_t i = 0; i < places.size(); ++i) places[i] = Place(thing, i);
  return places;
}

NearSurface NearestSurface(const DrawnMesh& thing, Vector3 eye) {
  const std::vector<Vector3> places = VerticesInWorld(thing);
  const auto& indices = thing.mesh->indices;
  NearSurface nearest;
  for (size_t i = 0; i + 2 < indices.size(); i += 3) {
    const Vector3 a = places[indices[i]], b = places[indices[i + 1]], c = places[indices[i + 2]];
    const Vector3 point = OnTriangle(eye, a, b, c);
    const float distance = Distance(point, eye);
    if (distance < nearest.distance)
      nearest = {distance, point, glm::dot(glm::cross(b - a, c - a), eye - point) < 0};
  }
  return nearest;
}

NearSurface FindNearSurface(World& world, Vector3 eye, float reach, uint32_t layers) {
  const auto isWithin = [&](const Bounds& bounds) {
    return Distance(bounds.ClosestPoint(eye), eye) <= reach;
  };
  Shot shot;
  shot.view.eye.position = eye;
  Container* services = world.Services();
  shot.isCut = true;  // vehicles are hidden at once
  if (services && services->Has<Graphics>()) services->Get<Graphics>().ShowHero(shot);
  for (const auto& thing : world.FindAll<SceneRenderer>())
    if ((layers & (1u << (thing->object.layer & 31))) && isWithin(thing->WorldBounds()))
      thing->Gather(shot);
  ClearView clearView;
  // Needs the complete shot, so it comes after all gathering and before the first call of Share.
  clearView.Look(shot);
  NearSurface nearest;
  for (const DrawnMesh& thing : shot.meshes) {
    const bool isLight = thing.material && thing.material->kind == Material::Kind::Light;
    // Tests the box of each mesh first, because going through all its triangles costs far more.
    if (!thing.mesh || isLight || !isWithin(thing.WorldBounds())) continue;
    if (clearView.Share(thing.whole) == 0) continue;
    const NearSurface surface = NearestSurface(thing, eye);
    if (surface.distance < nearest.distance) nearest = surface;
  }
  return nearest;
}

}  // namespace engine
