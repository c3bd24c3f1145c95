// A mode has opened: its sign in the moon, and the way into it.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

inline constexpr const char* ModeBannerAddress = "Classic/ModeBanner";
void DrawModeBanner(engine::SceneObject& object);

}  // namespace classic
