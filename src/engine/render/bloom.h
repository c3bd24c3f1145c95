// Makes bright parts of a frame glow into their surroundings. A low sun also gets rays.
#pragma once
#include <array>
#include <optional>

#include "engine/render/gl.h"

namespace engine {

class Bloom {
 public:
  /// Textures for one size of frame, largest first. The largest is a quarter of the frame's width
  /// and height.
  struct Canvases {
    Canvases() = default;
    Canvases(int sizes, int frameWidth, int frameHeight);

    std::vector<gl::Canvas> down, up;
    // The sun's rays. Each step of drawing them reads one canvas and writes the other. The finished
    // rays are in the first.
    std::array<gl::Canvas, 2> rays;
  };

  Bloom();

  /// Returns the glow of a frame. `sun` is the position of the sun on the screen, 0 to 1. If given,
  /// the sun gets rays, and a soft halo of the colour `halo`.
  const gl::Texture& Make(const gl::Texture& source, const Canvases& canvases,
                          std::optional<Vector2> sun = std::nullopt, Vector3 halo = Zero);

 private:
  void MakeRays(const Canvases& canvases, Vector2 sun);

  gl::Program _bright, _shrink, _grow, _growWithRays, _firstRays, _rays;
};

}  // namespace engine
