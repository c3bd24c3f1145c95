// Sorts out what of a shot is drawn in which pass, each thing with as simple a model as its
// distance and the budget of the picture allow.
#pragma once
#include "engine/render/clear_view.h"
#include "engine/render/distant_meshes.h"
#include "engine/render/quality.h"

namespace engine {

class RoadMirror;
class ShadowMap;

/// A thing that may cast a shadow or be seen in the wet road.
struct Candidate {
  const DrawnMesh& thing;
  Material::Kind kind;
  Bounds bounds;
  float distance;  // m
  float size;      // m
  float detail;    // below 1: leave out more of what is small
};

/// A thing that is drawn, and how.
struct Chosen {
  const DrawnMesh* thing;
  const Mesh* mesh;
  float distance;            // m
  float share = 1;           // of it that is drawn, see ClearView
  bool isSurelyLit = false;  // see ShadowMap
};

class ThingsInSight {
 public:
  std::vector<Chosen> solid, ground, sharp, seeThrough, fading, mirrored, casters;

  explicit ThingsInSight(const Quality& quality) : _quality(quality) {}

  /// `aspect`: width / height. `lastCalls`: that the last picture took.
  void Choose(const Shot& shot, float aspect, int lastCalls, const ClearView& clearView,
              const ShadowMap& shadows, const RoadMirror& mirror);

 private:
  void Sort(const Shot& shot, float aspect, const ClearView& clearView, const ShadowMap& shadows,
            const RoadMirror& mirror);
  const Mesh* MeshFor(const DrawnMesh& thing, const Bounds& bounds, float distance);
  int Triangles() const;

  const Quality _quality;
  DistantMeshes _distant;
  float _detail = 1;  // of the distances from which simple models do
};

Material::Kind KindOf(const DrawnMesh& thing);

}  // namespace engine
