// Draws the menu. The list of its pages is in menu.cpp. See also classic/menu/menu_pages.h.
#pragma once

namespace engine {
class Container;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawMenu(engine::SceneObject& scene);

/// Adds the scenes around a run: splash, menu, loading screens and results.
void InstallMenu(engine::Container& services);

}  // namespace classic
