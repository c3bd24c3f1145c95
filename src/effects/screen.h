// Tells whether the game draws pictures at all. If not, components skip purely visual effects.
#pragma once
#include "engine/render/graphics.h"

namespace game {

inline bool HasScreen(const engine::World& world) {
  auto* services = world.Services();
  return services && services->Has<engine::Graphics>() &&
         services->Get<engine::Graphics>().CanDraw();
}

}  // namespace game
