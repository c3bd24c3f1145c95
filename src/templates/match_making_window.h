// Builds the window that looks for an opponent before a race.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void MatchMakingWindow(engine::SceneObject& object);

}  // namespace templates
