// Draws the sky of an Atmosphere. The sky is stored as a texture. The texture is only drawn again
// if the Atmosphere changes.
#pragma once
#include <array>
#include <vector>

#include "engine/render/atmosphere.h"
#include "engine/render/gl.h"

namespace engine {

/// A small texture of the clear sky, used for reflections.
/// x: 0 at the horizon, 1 at the top of the sky. y: 0 opposite the sun, 1 on the side of the sun.
class SkyRamp {
 public:
  void Follow(const Atmosphere& air);
  GLuint Id() const { return _picture.Id(); }

 private:
  gl::Texture _picture;
  std::vector<float> _followed;
};

class Sky {
 public:
  Sky();

  /// Updates the sky if the atmosphere has changed. After a cut, draws the part that the camera
  /// sees at once. `ahead` is the direction in which it looks. Otherwise each frame draws only a
  /// strip of the sky, to stay fast. Changes the current framebuffer.
  void Follow(const Atmosphere& air, GLuint grain, Vector3 ahead, bool isCut);

  void Draw(const Atmosphere& air, bool isMirrored);
  /// Draws the stars. `size` is the size of a star in pixels.
  void DrawStars(const Atmosphere& air, float size);

  /// Checks how much of the sun is hidden behind objects. Call it after the objects are drawn. A
  /// sun outside the screen counts as not hidden. After a cut, waits for the result. Otherwise the
  /// light follows it gradually.
  void LookForSun(const Atmosphere& air, bool isOnScreen, bool isCut);
  /// Returns how much sunlight the road reflects. 0 means that hills or walls hide the sun, 1 that
  /// they do not.
  float SunShare() const { return _sunShare; }

  GLuint Ramp() const { return _ramp.Id(); }

 private:
  void MakeDome();
  void MakeStars();
  void DrawDisc(const Atmosphere& air, float side);
  void TestSunSpots(const Atmosphere& air, size_t count);
  void Bake(const Atmosphere& air, GLuint grain, int strip);

  gl::Program _bake, _below, _above, _sun, _moon, _spot, _drawStars;
  gl::Canvas _picture;
  GLuint _grain = 0;
  SkyRamp _ramp;
  gl::VertexArray _dome, _stars;
  gl::Buffer _domeVertices, _domeIndices, _starVertices;
  int _belowCount = 0, _aboveCount = 0;  // numbers of indices below and above the horizon
  std::vector<float> _followed;          // values of the atmosphere that the sky now shows
  int _strip = 0;                        // number of the strip of sky that is drawn next
  int _strips = 0;                       // number of strips that are still to be drawn
  std::array<gl::Query, 4> _sunSpots;    // parts of the sun, to check if they are visible
  size_t _sunSpot = 0;                   // number of the part that was checked last
  float _sunShare = 1;
  double _lookedAt = 0;  // time when LookForSun was last called, s
};

}  // namespace engine
