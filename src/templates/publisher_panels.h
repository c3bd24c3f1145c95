// What the publisher's kit shows over everything else; both outlive the scenes.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void AdPanel(engine::SceneObject& object);
void RatingQuestion(engine::SceneObject& object);
void SupportPage(engine::SceneObject& object);

}  // namespace templates
