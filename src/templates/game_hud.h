// What is seen over a race, after its board.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* GameHudAddress = "GameHud";
void DrawGameHud(engine::SceneObject& object);

}  // namespace templates
