// Builds the strip that warns the player when progress cannot be saved.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void SaveNotice(engine::SceneObject& object);

}  // namespace templates
