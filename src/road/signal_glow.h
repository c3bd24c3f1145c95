// The shine round a lamp that has to be read from far away: it takes the colour and strength that
// the lamp has just now, and never gets smaller than a spark.
#pragma once
#include "engine/render/material.h"
#include "engine/render/scene_renderer.h"

namespace game {

class SignalGlow : public engine::SceneRenderer {
 public:
  // Set by the template.
  std::shared_ptr<engine::Material> lamp;
  engine::PaintSlot slot = engine::PaintSlot::LeftIndicator;
  float size = 0.5f;  // m, half of its width

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;
};

}  // namespace game
