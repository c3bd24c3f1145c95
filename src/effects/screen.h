// Whether anybody looks. What is only there to be seen stays away from a run without a screen.
#pragma once
#include "engine/render/graphics.h"

namespace game {

inline bool HasScreen(const engine::World& world) {
  auto* services = world.Services();
  return services && services->Has<engine::Graphics>() &&
         services->Get<engine::Graphics>().CanDraw();
}

}  // namespace game
