// What a picture is drawn into before it reaches its target. There is a set for each size in use:
// the window and the pictures of the interface.
#pragma once
#include "engine/render/road_mirror.h"

namespace engine {

struct Canvases {
  Canvases(int width, int height, bool isCutOut, const Quality& quality);

  int width, height;
  bool isCutOut;
  gl::Canvas world;
  gl::Canvas resolved;       // where `world` has several samples for each pixel
  gl::Canvas sharp;          // else speed is drawn from `world` into this one, over the same depth
  bool isSharpUsed = false;  // the picture ended there and not in `world`
  RoadMirror::Canvases mirror;
  int64_t lastUsed = 0;

  float Aspect() const { return float(width) / height; }
  /// The picture so far.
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
