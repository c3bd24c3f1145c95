// How near an eye is to what is drawn. For cameras that fly between things, and for tests of them.
#pragma once
#include "engine/render/scene_renderer.h"

namespace engine {

class World;

struct NearSurface {
  float distance = INFINITY;  // m
  Vector3 point{0, 0, 0};
};

/// The nearest face of everything within `reach` metres that is drawn: vehicles that come too near
/// are not, see ClearView. Light and smoke do not count.
NearSurface FindNearSurface(World& world, Vector3 eye, float reach);

}  // namespace engine
