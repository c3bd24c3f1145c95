// The last passes of a picture: soft edges, glow, colours and the rim, into the target.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class Finish {
 public:
  explicit Finish(const Quality& quality);

  /// Where the quality leaves soft edges to be done here: the same picture with them. Comes before
  /// the last pass: once enlarged, stairs are too broad. Glow and colours are laid on at once,
  /// while there are fewer pixels, unless the last pass draws the colours apart first. If nothing
  /// is enlarged, the last pass does it all, and the picture stays as it is.
  const gl::Texture& Smooth(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot);
  /// Into the framebuffer in use.
  void Draw(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot);
  /// The same, with what nothing was drawn on left clear.
  void DrawCutOut(const gl::Texture& source, const gl::Texture& depth, const gl::Texture& bloom,
                  const Shot& shot);

 private:
  using Programs = std::vector<std::pair<std::string, gl::Program>>;  // by their defines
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
  bool _isGraded = false;  // what Smooth has given out
};

}  // namespace engine
