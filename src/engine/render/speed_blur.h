// Adds motion blur. Everything is blurred away from the point that the player rides toward. The
// road is blurred most. Vehicles are blurred least, because they move in the same direction as the
// player.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Frame;
struct Canvases;

class SpeedBlur {
 public:
  /// Creates the blur. More samples make it smoother. With 0 samples there is no blur.
  explicit SpeedBlur(int samples);

  /// True if the frame needs the blur. This is so if the camera moves roughly in the direction in
  /// which it looks.
  bool IsSeen(const Frame& frame, const View& view) const;
  /// Blurs the frame. Everything that is drawn afterwards stays sharp.
  void Draw(Canvases& canvases, const Frame& frame, const View& view);

 private:
  struct Speed {
    Vector2 vanishing, up;  // vanishing point and upward direction on the screen
    float travel;           // how far the camera moves while a frame is exposed, m
    float share = 1;        // how far the frame is blurred, compared with the road
  };
  static void DrawAway(gl::Program& program, const gl::Texture& source, const Speed& speed);
  void BlurHalf(const gl::Texture& source, const Speed& speed);
  void DrawVehicles(const gl::Texture& source, Speed speed);

  int _samples;
  gl::Program _speed, _halfSpeed, _enlarge;
  gl::Canvas _blurred;
};

}  // namespace engine
