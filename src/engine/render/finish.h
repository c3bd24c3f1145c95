// Finishes a frame: smooths edges, adds the glow, adjusts colours and darkens the corners. Draws
// the result into the target.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class Finish {
 public:
  /// `quality` may change later.
  explicit Finish(const Quality& quality) : _quality(quality) {}

  /// Smooths the edges of an image before Draw enlarges it. Usually also adds the glow and adjusts
  /// the colours, because this is faster before the image is enlarged. If there is nothing to
  /// smooth or to enlarge, returns the image unchanged, and Draw does the rest.
  const gl::Texture& Smooth(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot);
  /// Draws the finished frame into the current framebuffer.
  void Draw(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot);
  /// Draws an image with a transparent background.
  void DrawCutOut(const gl::Texture& source, const gl::Texture& depth, const gl::Texture& bloom,
                  const Shot& shot);

 private:
  bool IsSmoothing() const { return _quality.samples <= 1; }
  bool IsEnlarging() const { return _quality.scale < 1; }

  // Each program with the defines it was compiled with.
  using Programs = std::vector<std::pair<std::string, gl::Program>>;
  static gl::Program& Find(Programs& programs, const char* name, const std::string& fragment,
                           const std::string& defines);
  gl::Program& SmoothPass(const std::string& defines);
  gl::Program& LastPass(const std::string& defines);
  void SetGrading(gl::Program& program, const gl::Texture& source, const gl::Texture& bloom,
                  const Shot& shot);
  void FollowCurves(const ColorCurves& curves);

  Programs _smooths, _lastPasses;
  gl::Canvas _smoothed;
  gl::Texture _curves;
  ColorCurves _followed;
  const Quality& _quality;
  bool _isGraded = false;  // true if Smooth has already applied glow and colours
};

}  // namespace engine
