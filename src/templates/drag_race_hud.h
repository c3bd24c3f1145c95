// Builds the HUD of the start duel: a dial in front of a half sun.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* DragRaceHudAddress = "DragRaceHud";
void DrawDragRaceHud(engine::SceneObject& object);
/// Shows GO at the start of a race without a duel.
void DrawStartSignal(engine::SceneObject& object);

}  // namespace templates
