// Decides which objects are drawn in which pass. Picks the simplest model that looks right at that
// distance and keeps the frame within its budget.
#pragma once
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
  float size;      // m
  float detail;    // below 1: leave out more small objects
};

/// An object to draw, and how to draw it.
struct Chosen {
  const DrawnMesh* thing;
  const Mesh* mesh;
  float distance;            // m
  float share = 1;           // how much of it is drawn, see ClearView
  bool isSurelyLit = false;  // see ShadowMap
};

class ThingsInSight {
 public:
  std::vector<Chosen> solid, ground, sharp, seeThrough, fading, mirrored, casters;

  explicit ThingsInSight(const Quality& quality) : _quality(quality) {}

  /// `aspect` is width / height. `lastCalls` is the number of draw calls in the last frame.
  void Choose(const Shot& shot, float aspect, int lastCalls, const ClearView& clearView,
              const ShadowMap& shadows, const RoadMirror& mirror);

 private:
  void Sort(const Shot& shot, float aspect, const ClearView& clearView, const ShadowMap& shadows,
            const RoadMirror& mirror);
  const Mesh* MeshFor(const DrawnMesh& thing, const Bounds& bounds, float distance);
  int Triangles() const;

  const Quality _quality;
  DistantMeshes _distant;
  float _detail = 1;  // factor for the distances at which simple models are used
};

Material::Kind KindOf(const DrawnMesh& thing);

}  // namespace engine
