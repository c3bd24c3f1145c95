// The black line that a sliding tyre leaves on the road. It fades after some seconds.
#pragma once
#include <deque>

#include "engine/render/scene_renderer.h"

namespace game {

class SkidMark : public engine::SceneRenderer {
 public:
  float width = 0.15f;  // width of the line, m
  float lasts = 4;      // seconds until the line has faded
  engine::Color color = engine::Color::Hex(0x0A0810);

  /// Call this every frame with the tyre's position. `strength` is how black the line is, 0 to 1. A
  /// strength of 0 ends the line.
  void Rub(engine::Vector3 place, float strength);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  struct Step {
    engine::Vector3 place;
    float strength;
    double when;
  };
  std::deque<Step> _way;  // points of the line, the oldest first
};

}  // namespace game
