// Builds the publisher's windows, for example ads. They cover all other windows.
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
