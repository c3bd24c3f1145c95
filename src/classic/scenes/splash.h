// The first scene: the game's name, while everything gets ready.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

void DrawSplash(engine::SceneObject& scene);

}  // namespace classic
