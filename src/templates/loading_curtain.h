// Builds the loading screen.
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

/// Builds a screen that only shows a message, because the game cannot go on.
void Message(engine::SceneObject& object, const char* title, const char* text);

/// Adds the message about a failed download, and the button to try again. Both are hidden at first.
game::LoadingWarning& AddLoadingWarning(engine::Rectangle& place);

}  // namespace templates
