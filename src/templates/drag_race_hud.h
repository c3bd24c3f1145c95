// Builds the HUD of the duel at the start: a dial in front of half a sun.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* DragRaceHudAddress = "DragRaceHud";
void DrawDragRaceHud(engine::SceneObject& object);
/// Shows the word GO at the start of a race without a duel.
void DrawStartSignal(engine::SceneObject& object);

}  // namespace templates
