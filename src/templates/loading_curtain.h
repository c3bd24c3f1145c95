// What covers the screen while a level loads.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* LoadingCurtainAddress = "LoadingCurtain";

void LoadingCurtain(engine::SceneObject& object);

}  // namespace templates
