// The black line that a sliding tyre leaves on the road. It fades after some seconds.
#pragma once
#include <deque>

#include "engine/render/scene_renderer.h"

namespace game {

class SkidMark : public engine::SceneRenderer {
 public:
  float width = 0.15f;  // width of the skid mark, m
  float lasts = 4;      // seconds until the skid mark has faded
  engine::Color color = engine::Color::Hex(0x0A0810);

  /// Draws a skid mark. Call this every frame with the tyre's position. `strength` is how black the
  /// mark is, 0 to 1. A strength of 0 ends the mark.
  void Rub(engine::Vector3 place, float strength);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  struct Step {
    engine::Vector3 place;
    float strength;
    double when;
  };
  std::deque<Step> _way;  // points of the skid mark, the oldest first
};

}  // namespace game
