// The loading screens, one for each mode, and the curtain in which they hang.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

void DrawLevelLoader(engine::SceneObject& object);

}  // namespace classic
