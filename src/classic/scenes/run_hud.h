// Draws the display during a run.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

void DrawRunHud(engine::SceneObject& run);

}  // namespace classic
