// The glow round a signal lamp, so that the lamp can be seen from far away. The glow has the colour
// and brightness of the lamp, and never gets too small on the screen.
#pragma once
#include "engine/render/material.h"
#include "engine/render/scene_renderer.h"

namespace game {

class SignalGlow : public engine::SceneRenderer {
 public:
  // Set by the template that builds this object.
  std::shared_ptr<engine::Material> lamp;
  engine::PaintSlot slot = engine::PaintSlot::LeftIndicator;
  float size = 0.5f;  // half the width of the glow, m

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;
};

}  // namespace game
