// The last steps of a frame: smooth edges, glow, colours and dark corners. Draws the result into
// the target.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class Finish {
 public:
  explicit Finish(const Quality& quality);

  /// Smooths edges before the image is enlarged, because enlarged steps could no longer be
  /// smoothed. Usually applies glow and colours as well, which is cheaper on fewer pixels. If
  /// nothing is enlarged, returns the source unchanged, and Draw does all the work.
  const gl::Texture& Smooth(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot);
  /// Draws into the current framebuffer.
  void Draw(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot);
  /// Draws an image with a transparent background.
  void DrawCutOut(const gl::Texture& source, const gl::Texture& depth, const gl::Texture& bloom,
                  const Shot& shot);

 private:
  using Programs = std::vector<std::pair<std::string, gl::Program>>;  // each with its defines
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
  const bool _isSmoothing, _isEnlarging;
  bool _isGraded = false;  // Smooth has already applied glow and colours
};

}  // namespace engine
