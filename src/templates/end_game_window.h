// Builds the window after a race that the player has won or narrowly lost.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace templates {

class Opening;

void EndGameWindow(engine::SceneObject& object);
/// Shows in the upper left corner how many trophies the player has won or lost.
void DrawTrophies(engine::Rectangle& page, Opening& opening);

}  // namespace templates
