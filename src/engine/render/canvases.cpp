/*
 * Keeps sets of textures for reuse between frames. Get looks for a set with the scaled size and
 * kind, creates one if none fits, and stamps it with the current frame number. NextFrame advances
 * that number and deletes sets with an old stamp.
 */
#include "engine/render/canvases.h"

#include <algorithm>

namespace engine {

Canvases::Canvases(int width, int height, bool isCutOut, const Quality& quality)
    : width(width), height(height), isCutOut(isCutOut), bloom(quality.bloomSizes, width, height) {
  using Depth = gl::Canvas::Depth;
  // Cut-out images leave `resolved`, `sharp` and `mirror` empty, but `bloom` is already created
  // above.
  if (isCutOut) {
    world = gl::Canvas(width, height, {}, Depth::Readable);
    return;
  }
  world = gl::Canvas(width, height, {}, Depth::Own, quality.samples);
  if (quality.samples > 1) resolved = gl::Canvas(width, height, {});
  if (quality.blurSamples > 0 && quality.samples == 1) sharp = gl::Canvas(world, {});
  mirror = RoadMirror::Canvases(quality.mirror, width, height);
}

void CanvasesBySize::NextFrame() {
  constexpr int64_t KeptFrames = 300;  // frames after which unused canvases are deleted
  ++_frame;
  // A set last used in frame 100 survives frame 400 and goes in frame 401.
  std::erase_if(_all,
                [&](const auto& canvases) { return canvases->lastUsed < _frame - KeptFrames; });
}

Canvases& CanvasesBySize::Get(int targetWidth, int targetHeight, bool isCutOut,
                              const Quality& quality) {
  // Draws images for the user interface at twice their size, to get smooth edges. This costs
  // little, because these images are small.
  const float scale = isCutOut ? 2 : quality.scale;
  // At least 1 pixel, so that Aspect does not divide by 0.
  const int width = std::max(int(std::lround(targetWidth * scale)), 1);
  const int height = std::max(int(std::lround(targetHeight * scale)), 1);
  auto found = std::find_if(_all.begin(), _all.end(), [&](const auto& canvases) {
    return canvases->width == width && canvases->height == height && canvases->isCutOut == isCutOut;
  });
  if (found == _all.end())
    found = _all.insert(_all.end(), std::make_unique<Canvases>(width, height, isCutOut, quality));
  (*found)->lastUsed = _frame;
  (*found)->isSharpUsed = false;
  // Stays valid when `_all` grows, because the list holds pointers, but not after NextFrame
  // deletes the set.
  return **found;
}

}  // namespace engine
