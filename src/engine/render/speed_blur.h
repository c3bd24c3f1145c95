// Speed blurs the picture: everything flies away from the point to which one rides. The road flies
// most and vehicles, which ride along, least.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Frame;
struct Canvases;

class SpeedBlur {
 public:
  /// With 0 samples only stretched grit shows speed.
  explicit SpeedBlur(int samples);

  /// Sideways there is no point to fly away from.
  bool IsSeen(const Frame& frame, const View& view) const;
  /// Afterwards the picture goes on in the canvas in use, over the depth it had.
  void Draw(Canvases& canvases, const Frame& frame, const View& view);

 private:
  struct Speed {
    Vector2 vanishing, up;  // on the screen
    float travel;           // m
  };
  static void DrawAway(gl::Program& program, const gl::Texture& source, const Speed& speed);
  void BlurHalf(const gl::Texture& source, const Speed& speed);
  void DrawVehicles(const gl::Texture& source, Speed speed);

  int _samples;
  gl::Program _speed, _halfSpeed, _enlarge;
  gl::Canvas _blurred;
};

}  // namespace engine
