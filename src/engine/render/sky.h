// The sky of an Atmosphere: baked once into a picture of all directions, drawn behind everything.
#pragma once
#include "engine/render/atmosphere.h"
#include "engine/render/gl.h"

namespace engine {

/// The clear sky for reflections: x is the root of the height, y turns away from the sun.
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

  /// Follows the atmosphere. A sky that changes from frame to frame is redrawn strip by strip, so
  /// that no frame pays for all of it. Leaves another framebuffer bound.
  void Follow(const Atmosphere& air, GLuint grain);

  void Draw(const Atmosphere& air, bool isMirrored);
  /// `size`: of a star, in pixels.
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
  int _belowCount = 0, _aboveCount = 0;  // indices of the dome, the lowest first
  std::vector<float> _followed;          // the numbers the picture was made from
  int _strip = 0, _strips = 0;           // still to bake
};

}  // namespace engine
