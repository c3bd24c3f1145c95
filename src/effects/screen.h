// Tells if the game draws at all. Effects that only look good are left out if it does not.
#pragma once
#include "engine/render/graphics.h"

namespace game {

inline bool HasScreen(const engine::World& world) {
  auto* services = world.Services();
  return services && services->Has<engine::Graphics>() &&
         services->Get<engine::Graphics>().CanDraw();
}

}  // namespace game
