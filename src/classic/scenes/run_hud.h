// What is seen over a run: a part of it.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

void DrawRunHud(engine::SceneObject& run);

}  // namespace classic
