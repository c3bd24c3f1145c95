// Builds the window that searches for an opponent.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void MatchMakingWindow(engine::SceneObject& object);

}  // namespace templates
