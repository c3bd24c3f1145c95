// Draws a loading screen for each mode, and the layer that holds them.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

void DrawLevelLoader(engine::SceneObject& object);

}  // namespace classic
