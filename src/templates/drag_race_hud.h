// The start duel: a dial over a half sun, after its board.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* DragRaceHudAddress = "DragRaceHud";
void DrawDragRaceHud(engine::SceneObject& object);
/// The duel's GO alone, for a race without one.
void DrawStartSignal(engine::SceneObject& object);

}  // namespace templates
