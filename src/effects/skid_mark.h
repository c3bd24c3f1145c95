// The black line that a sliding tyre leaves on the road. It stays where it is and fades.
#pragma once
#include <deque>

#include "engine/render/scene_renderer.h"

namespace game {

class SkidMark : public engine::SceneRenderer {
 public:
  float width = 0.15f;  // m
  float lasts = 4;      // s
  engine::Color color = engine::Color::Hex(0x0A0810);

  /// The tyre is here now and rubs so hard, 0 to 1. Once a frame.
  void Rub(engine::Vector3 place, float strength);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  struct Step {
    engine::Vector3 place;
    float strength;
    double when;
  };
  std::deque<Step> _way;  // the newest last
};

}  // namespace game
