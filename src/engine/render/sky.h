// Draws the sky of an Atmosphere. The sky is stored as a texture. The texture is only drawn again
// if the Atmosphere changes.
#pragma once
#include "engine/render/atmosphere.h"
#include "engine/render/gl.h"

namespace engine {

/// A small texture of the clear sky, used for reflections. x is the square root of the height, y
/// the direction relative to the sun.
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

  /// Updates the sky if the atmosphere has changed. If it changes all the time, each frame draws
  /// only a strip of the sky, to stay fast. Changes the current framebuffer.
  void Follow(const Atmosphere& air, GLuint grain);

  void Draw(const Atmosphere& air, bool isMirrored);
  /// Draws the stars. `size` is the size of a star in pixels.
  void DrawStars(const Atmosphere& air, float size);

  GLuint Ramp() const { return _ramp.Id(); }

 private:
  void MakeDome();
  void MakeStars();
  void DrawDisc(const Atmosphere& air, float side);
  void Bake(const Atmosphere& air, GLuint grain, int fromRow, int rows);

  gl::Program _bake, _below, _above, _sun, _moon, _drawStars;
  gl::Canvas _picture;
  GLuint _grain = 0;
  SkyRamp _ramp;
  gl::VertexArray _dome, _stars;
  gl::Buffer _domeVertices, _domeIndices, _starVertices;
  int _belowCount = 0, _aboveCount = 0;  // numbers of indices below and above the horizon
  std::vector<float> _followed;          // values from which the texture was drawn
  int _strip = 0, _strips = 0;           // next strip to draw, and how many are left
};

}  // namespace engine
