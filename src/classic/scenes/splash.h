// Draws the splash screen with the game's name.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

void DrawSplash(engine::SceneObject& scene);

}  // namespace classic
