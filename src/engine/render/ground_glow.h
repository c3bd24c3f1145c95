// A light without a model. It glows and is reflected by the wet road. Lamps that are part of a
// model do not need this.
#pragma once
#include "engine/render/scene_renderer.h"

namespace engine {

class GroundGlow : public SceneRenderer {
 public:
  Color color = Color::Hex(0xFFF3DC);
  float strength = 1;
  float size = 0.1f;  // m, size of the glow; with 0, only the reflection is visible

  Bounds WorldBounds() const override {
    return {transform.Position() - size, transform.Position() + size};
  }
  void Gather(Shot& shot) override {
    const void* whole = WholeOf(object);
    shot.lights.push_back({transform.Position(), color, strength, whole});
    if (size > 0)
      shot.specks.push_back({.place = transform.Position(),
                             .size = size,
                             .color = color,
                             .glow = strength * 3,
                             .whole = whole});
  }
};

}  // namespace engine
