// Draws the window that announces a new mode, with a button to start it.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

inline constexpr const char* ModeBannerAddress = "Classic/ModeBanner";
void DrawModeBanner(engine::SceneObject& object);

}  // namespace classic
