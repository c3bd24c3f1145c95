// The shadow map shows vehicles and bikes near the camera as seen from the sun. It covers the road
// ahead, or a small area around standing bikes. A second, smaller map shows roughly where there are
// objects that cast shadows. Shaders search for shadows only there, which saves time.
#pragma once
#include <vector>

#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Batches;
struct Batch;
struct Candidate;

class ShadowMap {
 public:
  /// Shader code with the function Sunlit. It returns how much sunlight reaches a point.
  static const char* const Lookup;

  /// Creates the map. If `isWanted` is false, there are no shadows, but Place and the other
  /// functions still work.
  explicit ShadowMap(bool isWanted);

  void Fit(const Shot& shot);
  /// Returns the matrix that converts positions relative to the camera to positions in the map, -1
  /// to 1.
  const Matrix4& Place() const { return _place; }
  /// Returns how many times finer the map is than in a race, horizontally and vertically. Around
  /// standing bikes, the map is finer, because it covers a smaller area. Shaders need this value to
  /// draw all shadow edges equally soft.
  Vector2 Finer() const;

  bool Takes(const Candidate& candidate) const;
  /// Returns the distance in metres from which simplified meshes cast the shadows.
  float OutlineFrom() const;
  /// True if no shadow can reach the object. Its shader then need not check for shadows.
  bool IsSurelyLit(const Bounds& bounds) const;
  /// Returns how much shadows have faded at this distance, 0 to 1.
  static float Faded(float distance);

  void Draw(const std::vector<Batch>& casters, Batches& batches);
  /// Returns the OpenGL texture of the shadow map, or 0 if there are no shadows.
  GLuint Depths() const { return _depths.DepthPicture().Id(); }
  /// Returns the OpenGL texture of the second map, which shows roughly where objects cast shadows.
  /// Returns 0 if there are no shadows.
  GLuint NearestCasters() const { return _nearest.DepthPicture().Id(); }

 private:
  bool Holds(const Bounds& bounds) const;
  void FindNearest();

  gl::Canvas _depths, _groups, _nearest;
  gl::Program _findNearest;
  Matrix4 _place;
  Vector2 _box;  // width and height of the map, m
  Vector3 _eye;
};

}  // namespace engine
