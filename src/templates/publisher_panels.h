// Builds the publisher's own windows, such as ads. They cover all windows of the game.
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
