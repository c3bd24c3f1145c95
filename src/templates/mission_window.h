// What there is to do for a reward: see missions/mission_window.h.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void MissionWindow(engine::SceneObject& object);

}  // namespace templates
