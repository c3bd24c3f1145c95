// A ribbon of light behind a moving object, such as tail lights or nitro. The ribbon reaches back
// to the position of the object `time` seconds ago. Its broad side always faces the camera.
#pragma once
#include <deque>

#include "engine/animation/gradient.h"
#include "engine/render/scene_renderer.h"

namespace engine {

class TrailRenderer : public SceneRenderer {
 public:
  float time = 0.4f;    // s for which each point of the trail stays visible
  float width = 0.12f;  // m, times the object's scale
  /// Colours of the trail, from the object to the trail's end.
  Gradient gradient{{{0, Color{}}}, {{0, 1}, {1, 0}}};
  float glow = 1.5f;  // brightness; with 0, the trail covers like smoke instead of shining

  /// Removes the trail. Call this after moving the object to another place.
  void Clear() { _way.clear(); }
  /// Moves the trail. Call this when the game moves the whole world, as after each lap of a ring
  /// road.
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
  std::deque<Step> _way;  // points of the trail, newest first
};

}  // namespace engine
