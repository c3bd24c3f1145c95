// Tells whether the game draws to a screen. If it does not, purely visual effects are left out.
#pragma once
#include "engine/render/graphics.h"

namespace game {

inline bool HasScreen(const engine::World& world) {
  auto* services = world.Services();
  return services && services->Has<engine::Graphics>() &&
         services->Get<engine::Graphics>().CanDraw();
}

}  // namespace game
