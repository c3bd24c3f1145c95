// A ribbon of light behind something that moves: tail lights, nitro. Where the thing was `time`
// seconds ago, the ribbon ends. It is as broad for every eye.
#pragma once
#include <deque>

#include "engine/animation/gradient.h"
#include "engine/render/scene_renderer.h"

namespace engine {

class TrailRenderer : public SceneRenderer {
 public:
  float time = 0.4f;    // s
  float width = 0.12f;  // m, times the object's scale
  /// From the thing to the end of its trail.
  Gradient gradient{{{0, Color{}}}, {{0, 1}, {1, 0}}};
  float glow = 1.5f;  // 0: covers instead of shining

  /// Forgets the way so far: call it after a jump.
  void Clear() { _way.clear(); }
  /// The world is moved this far, and its object with it.
  void Shift(Vector3 way) {
    for (Step& step : _way) step.place += way;
  }

  Bounds WorldBounds() const override;
  void Gather(Shot& shot) override;

 protected:
  void OnEnabled() override { Clear(); }
  void OnLateUpdate() override;

 private:
  struct Step {
    Vector3 place;
    double when;
  };
  std::deque<Step> _way;  // the newest first
};

}  // namespace engine
