// Measures the distance from a camera to the nearest visible surface. Used for cameras that move
// between objects, and for their tests.
#pragma once
#include "engine/render/scene_renderer.h"

namespace engine {

class World;

struct NearSurface {
  float distance = INFINITY;  // distance from the camera, m
  Vector3 point{0, 0, 0};
  bool isBack = false;  // true if the camera is behind this surface, and so inside the object
};

/// Returns where the vertices of a mesh are in the world. For a figure, the bones move them.
std::vector<Vector3> VerticesInWorld(const DrawnMesh& thing);

/// Returns the surface of an object that is nearest to `eye`.
NearSurface NearestSurface(const DrawnMesh& thing, Vector3 eye);

/// Finds the nearest visible surface within `reach` metres. Ignores light, smoke, and vehicles that
/// ClearView hides. `layers` are those that the camera shows (see Camera::layers).
NearSurface FindNearSurface(World& world, Vector3 eye, float reach, uint32_t layers = ~0u);

}  // namespace engine
