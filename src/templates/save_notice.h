// Builds the warning that progress is not being saved.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void SaveNotice(engine::SceneObject& object);

}  // namespace templates
