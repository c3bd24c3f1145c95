// Builds the window that opens after a race that the player has won, or lost by very little.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace templates {

class Opening;

void EndGameWindow(engine::SceneObject& object);
/// Shows how many cups the player's card won or lost, in the upper left corner.
void DrawTrophies(engine::Rectangle& page, Opening& opening);

}  // namespace templates
