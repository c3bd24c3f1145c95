// The window at the end of a race that was won, or lost by a nose.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace templates {

class Opening;

void EndGameWindow(engine::SceneObject& object);
/// What the race was worth to the player's card, in the upper left corner.
void DrawTrophies(engine::Rectangle& page, Opening& opening);

}  // namespace templates
