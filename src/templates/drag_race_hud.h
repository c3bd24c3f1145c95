// The HUD of the start duel: a dial over a half sun.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* DragRaceHudAddress = "DragRaceHud";
void DrawDragRaceHud(engine::SceneObject& object);
/// Shows the duel's GO in races without a duel.
void DrawStartSignal(engine::SceneObject& object);

}  // namespace templates
