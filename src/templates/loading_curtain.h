// What covers the screen while a level loads.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace game {
class LoadingWarning;
}

namespace templates {

inline constexpr const char* LoadingCurtainAddress = "LoadingCurtain";

void LoadingCurtain(engine::SceneObject& object);

/// For any curtain: what may go wrong, over the button to try again. Not seen at first.
game::LoadingWarning& AddLoadingWarning(engine::Rectangle& place);

}  // namespace templates
