// Reflections on the wet road. In full quality the world is drawn a second time, upside down, small
// and blurred. In the lightest quality, the road shows the last frame upside down. This looks wrong
// for standing bikes close to the camera, so their reflections are drawn separately.
#pragma once
#include <vector>

#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

class Batches;
class Frame;
class Sky;
struct Batch;
struct Candidate;

class RoadMirror {
 public:
  /// Textures for one size of frame.
  struct Canvases {
    Canvases() = default;
    Canvases(Quality::Mirror kind, int width, int height);
    gl::Canvas world;  // the reflection before it is blurred; only in full quality
    // The blurred reflection that the road shows. Alpha tells how much of it is vehicles and
    // riders.
    gl::Canvas smeared;
  };

  explicit RoadMirror(Quality::Mirror kind);

  bool Takes(const Candidate& candidate, const Shot& shot, const Frustum& frustum) const;

  void DrawWorld(const Canvases& canvases, const std::vector<Batch>& things, Batches& batches,
                 Sky& sky, const Atmosphere& air);
  void Smear(const Canvases& canvases, const Frame& frame, const View& view);

  void DrawBikes(const Canvases& canvases, const std::vector<Batch>& bikes, Batches& batches);
  /// Draws `picture`, the finished frame, upside down. The road shows this as its reflection in the
  /// next frame. It looks right for everything far away: sky, lamps, palms and bridges.
  void TurnOver(const gl::Texture& picture, const Canvases& canvases, const Frame& frame,
                const View& view);

 private:
  Quality::Mirror _kind;
  gl::Program _smear, _turnOver;
};

}  // namespace engine
