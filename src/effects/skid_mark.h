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

  /// Adds the tyre's position to the line. `strength` is 0 to 1, and 0 ends the line. Call this
  /// every frame.
  void Rub(engine::Vector3 place, float strength);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  struct Step {
    engine::Vector3 place;
    float strength;
    double when;
  };
  std::deque<Step> _way;  // the oldest point comes first
};

}  // namespace game
