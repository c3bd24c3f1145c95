// What shines in a picture lights the air around it, and a low sun sends out rays.
#pragma once
#include <array>
#include <optional>

#include "engine/render/gl.h"

namespace engine {

class Bloom {
 public:
  explicit Bloom(int sizes);

  /// `sun`: where it stands on the screen, 0 to 1; from there rays go out. The result is a quarter
  /// as wide and high, and good until the next one is made.
  const gl::Texture& Make(const gl::Texture& source, std::optional<Vector2> sun = std::nullopt);

 private:
  /// For one size of picture, from the largest down.
  struct Canvases {
    std::vector<gl::Canvas> down, up;
    std::array<gl::Canvas, 2> rays;  // in turn; the first holds the result
  };
  Canvases& CanvasesFor(int width, int height);
  void MakeRays(Canvases& canvases, Vector2 sun);

  int _sizes;
  gl::Program _bright, _shrink, _grow, _growWithRays, _firstRays, _rays;
  std::vector<std::unique_ptr<Canvases>> _canvases;
};

}  // namespace engine
