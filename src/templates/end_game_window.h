// The window at the end of a race that was won, or lost by a nose.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void EndGameWindow(engine::SceneObject& object);

}  // namespace templates
