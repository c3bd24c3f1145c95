/*
 * Overwrites the colours of the suns and horizons inside a window that already exists.
 */
#include "classic/widgets/night_windows.h"

#include "ui/kit/kit.h"

namespace classic {

using engine::Color;

void RecolourForNight(engine::SceneObject& drawn) {
  for (const auto& sun : drawn.GetAllInChildren<game::Sun>())
    sun->shades = {Color::Hex(0x9A63F0), Color::Hex(0x7A68E0), Color::Hex(0x4C5AB4),
                   Color::Hex(0x2A3878)};
  for (const auto& line : drawn.GetAllInChildren<game::Horizon>()) {
    line->glow = Color::Hex(0xA45CFF);
    line->core = Color::Hex(0xF0DCFF);
  }
}

game::IWindowService::Opening NightWindows::OpenWindow(game::WindowTypeId type) {
  // The base class must finish first, because the suns and horizons can only be found once the
  // window is there.
  const auto window = co_await WindowService::OpenWindow(type);
  RecolourForNight(*window);
  co_return window;
}

}  // namespace classic
