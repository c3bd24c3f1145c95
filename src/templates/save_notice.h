// The strip that says that nothing is saved.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void SaveNotice(engine::SceneObject& object);

}  // namespace templates
