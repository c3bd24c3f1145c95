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
  /// Creates the blur. With 0 samples there is no blur, and only the stretched grit on the road
  /// shows speed.
  explicit SpeedBlur(int samples);

  /// True if the blur is visible. False if the camera stands still or looks sideways, because there
  /// is no vanishing point then.
  bool IsSeen(const Frame& frame, const View& view) const;
  /// Blurs the frame. Everything that is drawn afterwards stays sharp.
  void Draw(Canvases& canvases, const Frame& frame, const View& view);

 private:
  struct Speed {
    Vector2 vanishing, up;  // vanishing point and upward direction on the screen
    float travel;           // m that the camera moves while a frame is exposed
  };
  static void DrawAway(gl::Program& program, const gl::Texture& source, const Speed& speed);
  void BlurHalf(const gl::Texture& source, const Speed& speed);
  void DrawVehicles(const gl::Texture& source, Speed speed);

  int _samples;
  gl::Program _speed, _halfSpeed, _enlarge;
  gl::Canvas _blurred;
};

}  // namespace engine
