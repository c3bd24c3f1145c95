// The shadow map shows vehicles and bikes near the camera as seen from the sun. It covers the road
// ahead, or a small area around standing bikes. A second, smaller map holds the nearest caster
// around each point. Shaders only search for shadows where that map shows one.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Batches;
struct Batch;
struct Candidate;

class ShadowMap {
 public:
  /// Shader code of Sunlit, which returns how much sunlight reaches a point.
  static const char* const Lookup;

  /// If not wanted, there are no shadows, but Place and the other measures still work.
  explicit ShadowMap(bool isWanted);

  void Fit(const Shot& shot);
  /// Converts positions relative to the camera to the map, -1 to 1.
  const Matrix4& Place() const { return _place; }
  /// How much finer the map is than in a race, across and up.
  Vector2 Finer() const;

  bool Takes(const Candidate& candidate) const;
  /// Returns the distance from the camera, in metres, beyond which simplified meshes cast the
  /// shadows.
  float OutlineFrom() const;
  /// True if no shadow can reach the object, so that its shader need not check.
  bool IsSurelyLit(const Bounds& bounds) const;
  /// Returns how much shadows have faded at this distance, 0 to 1.
  static float Faded(float distance);

  void Draw(const std::vector<Batch>& casters, Batches& batches);
  /// OpenGL textures, 0 if there are no shadows.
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
