// A light without a model of its own: it mirrors on the wet road and shines as a soft spot. Lamps
// that are faces of a model need none.
#pragma once
#include "engine/render/scene_renderer.h"

namespace engine {

class GroundGlow : public SceneRenderer {
 public:
  Color color = Color::Hex(0xFFF3DC);
  float strength = 1;
  float size = 0.1f;  // m, of the spot in the air; 0: only on the road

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
