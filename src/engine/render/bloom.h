// Makes bright parts of a frame glow into their surroundings. A low sun also gets rays.
#pragma once
#include <array>
#include <optional>

#include "engine/render/gl.h"

namespace engine {

class Bloom {
 public:
  explicit Bloom(int sizes);

  /// Returns the glow of a frame, at a quarter of its width and height. The result is valid until
  /// the next call. `sun` is the position of the sun on the screen, 0 to 1. If given, the sun gets
  /// rays.
  const gl::Texture& Make(const gl::Texture& source, std::optional<Vector2> sun = std::nullopt);

 private:
  /// Textures for one size of frame, largest first.
  struct Canvases {
    std::vector<gl::Canvas> down, up;
    // The sun's rays. Each step of drawing them reads one canvas and writes the other. The finished
    // rays are in the first.
    std::array<gl::Canvas, 2> rays;
  };
  Canvases& CanvasesFor(int width, int height);
  void MakeRays(Canvases& canvases, Vector2 sun);

  int _sizes;
  gl::Program _bright, _shrink, _grow, _growWithRays, _firstRays, _rays;
  std::vector<std::unique_ptr<Canvases>> _canvases;
};

}  // namespace engine
