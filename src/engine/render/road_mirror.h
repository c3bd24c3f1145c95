// What the wet road mirrors. At the full step the world is drawn once more, upside down, small and
// smeared. At the lightest one the road shows the last picture turned over; bikes that stand close
// by are not right in that, and get upside-down copies.
#pragma once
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
  /// What it is drawn into, for one size of picture.
  struct Canvases {
    Canvases() = default;
    Canvases(Quality::Mirror kind, int width, int height);
    gl::Canvas world;    // at the full step only
    gl::Canvas smeared;  // what the road shows
  };

  explicit RoadMirror(Quality::Mirror kind);

  bool Takes(const Candidate& candidate, const View& view, const Frustum& frustum) const;

  void DrawWorld(const Canvases& canvases, const std::vector<Batch>& things, Batches& batches,
                 Sky& sky, const Atmosphere& air);
  void Smear(const Canvases& canvases);

  void DrawBikes(const Canvases& canvases, const std::vector<Batch>& bikes, Batches& batches);
  /// What the road of the next picture will show: this one, mirrored at the horizon. Sky, lamps,
  /// palms and bridges are right.
  void TurnOver(const gl::Texture& picture, const Canvases& canvases, const Frame& frame,
                const View& view);

 private:
  Quality::Mirror _kind;
  gl::Program _smear, _turnOver;
};

}  // namespace engine
