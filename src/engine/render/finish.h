// What happens to the picture as a whole: speed blur, bloom, and the last pass into the target.
#pragma once
#include <array>
#include <optional>

#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class Finish {
 public:
  explicit Finish(const Quality& quality);

  struct Speed {
    Vector2 vanishing, up;  // on the screen
    float travel;           // m
  };
  /// The road flies by below the vanishing point: blurred at half the size, that is a quarter of
  /// the work. Comes before DrawRoadSpeed, which enlarges it.
  void BlurRoad(const gl::Texture& source, const Speed& speed);
  /// These draw `source` into the canvas in use, drawn out away from the vanishing point: what lies
  /// below that, what lies above, or all of it.
  void DrawRoadSpeed(const gl::Texture& source, const Speed& speed);
  void DrawSkySpeed(const gl::Texture& source, const Speed& speed);
  void DrawSpeed(const gl::Texture& source, const Speed& speed);

  /// `sun`: where it stands on the screen, 0 to 1; from there rays go out.
  void MakeBloom(const gl::Texture& source, std::optional<Vector2> sun = std::nullopt);
  /// Where the quality leaves soft edges to be done here: the same picture with them. Comes before
  /// the last pass: once enlarged, stairs are too broad. Glow and colours are laid on at once,
  /// while there are fewer pixels, unless the last pass draws the colours apart first. If nothing
  /// is enlarged, the last pass does it all, and the picture stays as it is.
  const gl::Texture& Smooth(const gl::Texture& source, const Shot& shot);
  /// Into the framebuffer in use.
  void Draw(const gl::Texture& source, const Shot& shot);
  /// The same, with what nothing was drawn on left clear.
  void DrawCutOut(const gl::Texture& source, const gl::Texture& depth, const Shot& shot);

 private:
  struct Bloom;
  Bloom& BloomFor(int width, int height);
  void MakeRays(Vector2 sun);
  using Programs = std::vector<std::pair<std::string, gl::Program>>;  // by their defines
  static gl::Program& Find(Programs& programs, const char* name, const std::string& fragment,
                           const std::string& defines);
  gl::Program& SmoothPass(const std::string& defines);
  gl::Program& LastPass(const std::string& defines);
  bool HasSoftEdges(const View& view) const;
  void SetGrading(gl::Program& program, const gl::Texture& source, const Shot& shot);
  void FollowCurves(const ColorCurves& curves);

  int _bloomSizes;
  static void DrawSpeed(gl::Program& program, const gl::Texture& source, const Speed& speed);

  gl::Program _speed, _roadSpeed, _enlarge, _bright, _shrink, _grow, _growWithRays;
  gl::Program _firstRays, _rays;
  Programs _smooths, _lastPasses;
  /// For one size of picture, from the largest down.
  struct Bloom {
    std::vector<gl::Canvas> down, up;
    std::array<gl::Canvas, 2> rays;  // in turn; the first holds the result
    const gl::Texture& Result() const { return (up.empty() ? down[0] : up[0]).Picture(); }
  };
  std::vector<std::unique_ptr<Bloom>> _blooms;
  Bloom* _bloom = nullptr;  // the one made last
  gl::Canvas _smoothed, _blurred;
  gl::Texture _curves;
  ColorCurves _followed;
  int _speedSamples;
  bool _isSmoothing, _isEnlarging;
  bool _isGraded = false;  // what Smooth has given out
};

}  // namespace engine
