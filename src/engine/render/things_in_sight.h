// Decides which objects are drawn in which pass. Chooses the simplest model that looks right at its
// distance. Keeps the number of triangles and draw calls within the limits.
#pragma once
#include <vector>

#include "engine/render/clear_view.h"
#include "engine/render/distant_meshes.h"
#include "engine/render/quality.h"

namespace engine {

class RoadMirror;
class ShadowMap;

/// An object that may cast a shadow or be reflected by the road.
struct Candidate {
  const DrawnMesh& thing;
  Material::Kind kind;
  Bounds bounds;
  float distance;  // m
  float size;      // size of the object, m
  float detail;    // 1 is full detail; the lower it is, the more small objects are left out
};

/// An object to draw, and how to draw it.
struct Chosen {
  const DrawnMesh* thing;
  const Mesh* mesh;
  float distance;            // m
  float share = 1;           // 1: fully visible, 0: hidden, see ClearView
  bool isSurelyLit = false;  // true if no shadow can reach the object, see ShadowMap
};

class ThingsInSight {
 public:
  std::vector<Chosen> solid, ground, sharp, seeThrough, fading, mirrored, casters;

  /// `quality` may change later.
  explicit ThingsInSight(const Quality& quality) : _quality(quality) {}

  /// Chooses the objects. `aspect` is width / height. `lastCalls` is the number of draw calls in
  /// the last frame.
  void Choose(const Shot& shot, float aspect, int lastCalls, const ClearView& clearView,
              const ShadowMap& shadows, const RoadMirror& mirror);

 private:
  void Sort(const Shot& shot, float aspect, const ClearView& clearView, const ShadowMap& shadows,
            const RoadMirror& mirror);
  const Mesh* MeshFor(const DrawnMesh& thing, const Bounds& bounds, float distance);
  int Triangles() const;

  const Quality& _quality;
  DistantMeshes _distant;
  float _detail = 1;  // 1 is full detail; at 0.5, simple models are used from half the distance on
};

Material::Kind KindOf(const DrawnMesh& thing);

}  // namespace engine
