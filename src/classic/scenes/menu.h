// The menu's scene. Its pages are listed there: see classic/menu/menu_pages.h.
#pragma once

namespace engine {
class Container;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawMenu(engine::SceneObject& scene);

/// All that stands around a run: splash, menu, loading screens, results.
void InstallMenu(engine::Container& services);

}  // namespace classic
