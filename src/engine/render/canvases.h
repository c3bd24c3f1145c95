// Textures that a frame is drawn into before it reaches the screen. There is one set for each size
// in use: the window and the images of the user interface.
#pragma once
#include <memory>

#include "engine/render/bloom.h"
#include "engine/render/road_mirror.h"

namespace engine {

struct Canvases {
  Canvases(int width, int height, bool isCutOut, const Quality& quality);

  int width, height;
  bool isCutOut;
  gl::Canvas world;
  gl::Canvas resolved;  // copy of `world`, if `world` has several samples per pixel
  // Receives the frame when the speed blur has blurred it. The player is drawn on top afterwards,
  // and so stays sharp. If `world` has several samples per pixel, `world` is used for this instead.
  gl::Canvas sharp;
  bool isSharpUsed = false;  // true if the finished frame is in `sharp`
  RoadMirror::Canvases mirror;
  Bloom::Canvases bloom;
  int64_t lastUsed = 0;

  float Aspect() const { return float(width) / height; }
  /// Returns the frame as drawn so far.
  const gl::Texture& Picture() const {
    return resolved ? resolved.Picture() : isSharpUsed ? sharp.Picture() : world.Picture();
  }
};

class CanvasesBySize {
 public:
  void NextFrame();
  Canvases& Get(int targetWidth, int targetHeight, bool isCutOut, const Quality& quality);

 private:
  std::vector<std::unique_ptr<Canvases>> _all;
  int64_t _frame = 0;
};

}  // namespace engine
