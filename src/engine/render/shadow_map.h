// The shadow map: vehicles and bikes near the eye as the sun sees them. It lies along the road
// ahead, or closely around bikes that stand. A small picture beside it holds the nearest caster
// around each place, so that shaders look for a shadow only where there may be one.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Batches;
struct Batch;
struct Candidate;

class ShadowMap {
 public:
  /// How shaders look into it: the text of Sunlit, which tells how much of the sun a place sees.
  static const char* const Lookup;

  /// Not wanted: it is only measured, and nothing casts.
  explicit ShadowMap(bool isWanted);

  void Fit(const Shot& shot);
  /// From places counted from the eye to the map, -1 to 1.
  const Matrix4& Place() const { return _place; }
  /// How many times finer it is than in a race, across and up.
  Vector2 Finer() const;

  bool Takes(const Candidate& candidate) const;
  /// m from the eye; from there on a shadow is that of an outline.
  float OutlineFrom() const;
  /// No shadow can fall there: nobody needs to look.
  bool IsSurelyLit(const Bounds& bounds) const;
  /// How much of a shadow is missing so far from the eye, 0 to 1.
  static float Faded(float distance);

  void Draw(const std::vector<Batch>& casters, Batches& batches);
  /// 0 where none is wanted.
  GLuint Depths() const { return _depths.DepthPicture().Id(); }
  GLuint NearestCasters() const { return _nearest.DepthPicture().Id(); }

 private:
  bool Holds(const Bounds& bounds) const;
  void FindNearest();

  gl::Canvas _depths, _groups, _nearest;
  gl::Program _findNearest;
  Matrix4 _place;
  Vector2 _box;  // m
  Vector3 _eye;
};

}  // namespace engine
