// The publisher's windows. They cover all other windows.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void AdPanel(engine::SceneObject& object);
void RatingQuestion(engine::SceneObject& object);
void SupportPage(engine::SceneObject& object);
void Banner(engine::SceneObject& object);

}  // namespace templates
